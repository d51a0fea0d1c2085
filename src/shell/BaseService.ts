/** A service of the player's state. `ServiceManager` makes each once and runs these. */
export abstract class BaseService {
  /** once, right after it is made */
  onInit(): void {}
  /** after a batch of services has been made */
  onStart(): void {}
  /**
   * on logout: every field begins anew, with the value that its declaration gives it. Functions stay, as they may know
   * this very object.
   */
  onClearData(): void {
    const fresh: BaseService = new (this.constructor as new () => BaseService)();
    const fields = Object.entries(fresh).filter(([, value]) => typeof value !== 'function');
    Object.assign(this, Object.fromEntries(fields));
  }
}

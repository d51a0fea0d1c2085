/** A service of the player's state. `ServiceManager` makes each once and runs these. */
export abstract class BaseService {
  /** once, right after it is made */
  onInit(): void {}
  /** after a batch of services has been made */
  onStart(): void {}
  /** on logout: drops what belongs to the player */
  onClearData(): void {}
}

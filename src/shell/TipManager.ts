/** Short texts that need no answer. */
export class TipManager {
  static readonly Instance = new TipManager();

  /** One text in the middle, for two seconds. */
  ShowFixTip(text: string, color = 0xffffff): void {}
}

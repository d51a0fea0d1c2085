import { BaseMediator } from '../../shell/BaseMediator.ts';
import { WindowEnumType } from '../../shell/WindowType.ts';

interface Body {
  name: string;
  max: number;
}

export class PanelTrialCountMediator extends BaseMediator<'Com_Trial_Win_Count', Body> {
  static readonly NAME = 'PanelTrialCountMediator';
  settings = {
    resGroupName: 'Panel_Trial',
    window: 'Com_Trial_Win_Count',
    type: WindowEnumType.POP,
    hasPanelAnimation: true,
  } as const;
  on = { OPENCOUNT: (body: Body) => this.open(body) };
  private count = 1;

  InitUI(): void {
    super.InitUI();
    this.ui.btn_add.onclick = () => this.set(this.count + 1);
    this.ui.btn_sub.onclick = () => this.set(this.count - 1);
    this.ui.input.onchange = () => this.set(Number(this.ui.input.value));
    this.ui.btn_ok.onclick = () => this.Show(false);
  }

  OnEnable(): void {
    this.ui.lab_text.text = `使用[color=#ff6600]${this.body.name}[/color]`;
    this.set(1);
  }

  private set(count: number): void {
    this.count = Math.max(1, Math.min(this.body.max, Math.floor(count) || 1));
    this.ui.input.value = String(this.count);
  }
}

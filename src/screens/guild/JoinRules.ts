import type { GuildInfo } from '../../../generated/protocol/Guild_pb.ts';
import { BASE, baseText } from '../../state/guild.ts';

/** The controls, as both windows call them that have them. */
interface Controls {
  m_n14: HTMLElement;
  m_n15: HTMLElement;
  m_n16: HTMLElement;
  m_n17: HTMLInputElement;
  m_n18: HTMLElement;
  m_n32: HTMLElement;
  m_n33: HTMLElement;
}

const HIGHEST_LEVEL = 200;

/** Chooses who may join a guild: anybody or only who is accepted, from which level and which power on. */
export class JoinRules {
  isAutoJoin = false;
  joinLv = 0;
  joinCombat = 0;

  constructor(private readonly ui: Controls) {
    const { m_n14, m_n15, m_n17: level, m_n32, m_n33 } = ui;
    for (const button of [m_n14, m_n15])
      button.onclick = () => {
        this.isAutoJoin = !this.isAutoJoin;
        this.draw();
      };
    m_n32.onclick = () => this.step(-1);
    m_n33.onclick = () => this.step(1);
    level.onfocus = () => {
      level.value = String(this.joinLv);
    };
    level.oninput = () => {
      this.joinLv = Math.max(0, Math.min(HIGHEST_LEVEL, Number.parseInt(level.value, 10) || 0));
    };
    level.onblur = () => this.draw();
  }

  set({ isAutoJoin, joinLv, joinCombat }: Pick<GuildInfo, 'isAutoJoin' | 'joinLv' | 'joinCombat'>): void {
    Object.assign(this, { isAutoJoin: isAutoJoin === 1, joinLv, joinCombat });
    this.draw();
  }

  private draw(): void {
    const { ui, isAutoJoin, joinLv, joinCombat } = this;
    ui.m_n16.textContent = isAutoJoin ? '不需要验证' : '需要验证';
    ui.m_n17.value = `${joinLv}级`;
    ui.m_n18.textContent = String(joinCombat);
  }

  /** A power that is no choice stands before the first. */
  private step(by: number): void {
    const powers = baseText(BASE.POWERS).split(',').map(Number);
    const at = powers.indexOf(this.joinCombat) + by;
    this.joinCombat = powers[at < 0 ? powers.length - 1 : at % powers.length];
    this.draw();
  }
}

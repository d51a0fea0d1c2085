import { textOf } from '../../config/texts.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { SoundManager } from '../../shell/SoundManager.ts';
import { ownGuildName } from '../../state/guild.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { showOwnPlayer } from './ownPlayer.ts';

/** The switches of the sound. */
const SWITCHES = {
  m_btn_music: { name: '音乐', setting: 'bgOn' },
  m_btn_sound: { name: '音效', setting: 'effectOn' },
} as const;
type Switch = keyof typeof SWITCHES;

/** The player's own card, with the switches of the sound. */
export class PanelUserInfoMediator extends BaseMediator<'Com_User_Win_Info'> {
  static readonly NAME = 'PanelUserInfoMediator';
  settings = { resGroupName: 'Panel_User', window: 'Com_User_Win_Info' } as const;
  on = { [NotificationIDs.ID_OpenPanelUserInfo]: () => this.open() };

  InitUI(): void {
    super.InitUI();
    for (const name of Object.keys(SWITCHES) as Switch[]) {
      const { setting } = SWITCHES[name];
      this.ui[name].onclick = () => {
        SoundManager.Instance[setting] = !SoundManager.Instance[setting];
        this.showSwitch(name);
      };
    }
  }

  draw(): void {
    showOwnPlayer(this.ui.m_n46);
    this.ui.m_lab_id.textContent = `UID：${MainPlayerData.PlayerId}`;
    this.ui.m_lab_guild.textContent = `${textOf('@Guild')}：${ownGuildName() || '无'}`;
    for (const name of Object.keys(SWITCHES) as Switch[]) this.showSwitch(name);
  }

  private showSwitch(button: Switch): void {
    const { name, setting } = SWITCHES[button];
    const isOn = SoundManager.Instance[setting];
    this.ui[button].m_color.selectedIndex = isOn ? 1 : 2;
    this.ui[button].title.textContent = `${name}：${isOn ? '开' : '关'}`;
  }
}

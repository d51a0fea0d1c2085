import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { getRestrict, toName } from '../../config/restrict.ts';
import { code } from '../../net/code.ts';
import { SQCreatePlayer } from '../../net/requests/login.ts';
import { SocketManager } from '../../net/SocketManager.ts';
import { portraitOf } from '../../parts/portrait.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { TimerManager } from '../../shell/TimerManager.ts';
import { showWaitPanel } from '../../shell/WaitPanel.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { refuse } from './refuse.ts';

const LADY = 2;
const ROLES = [
  { id: 1, face: '君', title: '少年英主' },
  { id: LADY, face: '姬', title: '巾帼豪杰' },
];
/** the name table has so many rows, without a gap */
const NAMES = 100;
/** milliseconds that the server may take to make the role; a second later the wait would end by itself */
const PATIENCE = 9000;

const oneTo = (count: number) => Math.floor(Math.random() * count) + 1;

/** Where an account without a role on this server gets one, and a name. */
export class DZhiYeMediator extends BaseMediator<'Com_xuanzezhiye'> {
  static readonly NAME = 'DZhiYeMediator';
  settings = {
    resGroupName: 'xuanzezhiye',
    window: 'Com_xuanzezhiye',
    // it covers the stage: a fade, not a leap
    winOpenType: 2,
    winCloseType: 2,
  } as const;
  on = {
    [NotificationIDs.ID_OpenZhiYePanel]: () => {
      // after a lost connection the player goes on where he was
      if (!this.isOpen) this.open();
    },
    [NotificationIDs.ID_CloseZhiYePanel]: () => this.Show(false),
  };
  whileShown = {
    // not for the name, which the reply itself refuses: he may have a role by now, and a new login finds it
    [NotificationIDs.ID_Refused]: (request: number) => {
      if (request === code.ROLE_CREATE_C) SocketManager.ReConnectFunc();
    },
    [NotificationIDs.ID_LoadNexPreResource]: () => this.Show(false),
  };

  selectID = 1;
  /** the player has written a name himself, which another role must not replace */
  isChanged = false;

  InitUI(): void {
    super.InitUI();
    // nothing would bring it back
    this.ui.maskClose = false;
    // it covers its mask, which would only darken the stage before it
    this.ui.maskAlpha = 0;
    for (const { id, face, title } of ROLES) {
      const card = this.card(id);
      card.face.url = portraitOf(face, 'large');
      card.title.textContent = title;
      card.onclick = () => this.select(id);
    }
    this.ui.m_n36.onclick = () => this.drawName();
    this.ui.m_n37.oninput = () => {
      if (this.ui.m_n37.value) this.isChanged = true;
    };
    this.ui.form.onsubmit = event => {
      event.preventDefault();
      this.confirm();
    };
  }

  OnEnable(): void {
    this.isChanged = false;
    this.select(oneTo(ROLES.length));
  }

  OnDisable(): void {
    TimerManager.getInstance().remove(this.giveUp, this);
  }

  private card(id: number) {
    return id === LADY ? this.ui.role2 : this.ui.role1;
  }

  private select(role: number): void {
    this.selectID = role;
    for (const { id } of ROLES) this.card(id).el.toggleAttribute('data-selected', id === role);
    if (!this.isChanged) this.drawName();
  }

  private drawName(): void {
    const [family, given] = [oneTo(NAMES), oneTo(NAMES)].map(id => ConfigProxy.instance.getRandomData(id));
    const [first, last] =
      this.selectID === LADY ? [family?.FtitleCN, given?.FnameCN] : [family?.MtitleCN, given?.MnameCN];
    this.ui.m_n37.value = `${first ?? ''}${last ?? ''}`;
  }

  private confirm(): void {
    const name = toName(this.ui.m_n37.value);
    if (getRestrict(name)) return refuse('角色名字含敏感字汇，请重新输入');
    if (!name) return refuse('名字不能为空！');
    SQCreatePlayer.SendInfo(this.selectID, name);
    // the server tells it at the next login; his portrait shows at once
    MainPlayerData.RoleItemId = this.selectID;
    showWaitPanel();
    TimerManager.getInstance().doTimer(PATIENCE, 1, this.giveUp, this);
  }

  /** The line may be dead, or the role made and only the answer lost. A new login goes on from either; nothing here does. */
  private giveUp(): void {
    if (GlobalVas.isWaiting && !SocketManager.IsReconnect) SocketManager.giveUpLine();
  }
}

import { beforeEach, expect, test, vi } from 'vitest';
import { code } from '../../net/code.ts';
import { type PlayParams, setPlayParams } from '../../net/publisher.ts';
import { SocketManager } from '../../net/SocketManager.ts';
import { clock } from '../../platform/clock.ts';
import { native } from '../../platform/native.ts';
import { resources } from '../../platform/resources.ts';
import { GlobalVas, PlatformType } from '../../shell/GlobalVas.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { startup } from '../../shell/startup.ts';
import { NativeService } from '../../state/app/NativeService.ts';
import { loginState } from '../../state/loginState.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { prepare } from '../testing.ts';
import { PanelLoadingMediator } from './PanelLoadingMediator.ts';
import { PanelLoginAgreeMediator } from './PanelLoginAgreeMediator.ts';
import { PanelLoginMainMediator } from './PanelLoginMainMediator.ts';
import { PanelLoginServerMediator } from './PanelLoginServerMediator.ts';
import { resManager } from './resManager.ts';

const sent = prepare({ layouts: ['Info', 'Panel_Loading', 'Panel_Login'] });
let connect: ReturnType<typeof vi.spyOn>;

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  localStorage.clear();
  loginState.forgetServers();
  const place = { address: 'game.test', port: 80, state: 'clear', order: 1 };
  MainPlayerData.SerVerList = {
    1: { id: 1, name: '一区', servers: [{ id: 1001, name: '桃园结义', ...place }] },
    2: { id: 2, name: '二区', servers: [{ id: 2001, name: '赤壁东风', ...place }] },
  };
  connect = vi.spyOn(SocketManager, 'connectServer').mockImplementation(() => {});
});

function inApp(uid?: string): void {
  const service = NativeService.instance;
  service.curPlatform = PlatformType.Zezar;
  service.quickUID = uid;
  GlobalVas.fnx_uid = uid ?? '';
  setPlayParams(uid ? ({ uid } as PlayParams) : undefined);
}

async function openLogin(): Promise<PanelLoginMainMediator> {
  const screen = new PanelLoginMainMediator();
  await screen.open();
  return screen;
}

test('a new player is shown a server and the notice, once, and comes in only when he has agreed', async () => {
  const login = await openLogin();
  const { btn_start, btn_agree, comp_input_account, comp_server_state } = login.ui;
  expect(comp_server_state.lab_server_name.textContent).toBe('桃园结义');
  login.OnEnable();
  expect(sent).toEqual(['ID_OpenFirstNotice']);

  comp_input_account.input_box.value = 'abc';
  btn_start.click();
  expect(connect).not.toHaveBeenCalled();
  btn_agree.click();
  btn_start.click();
  expect(connect).toHaveBeenCalledWith('game.test', 80);
  const hear = (name: string) => login.handleNotification({ name, body: undefined });
  hear(NotificationIDs.ID_CONNECT_SERVER_SUCCESS);
  // a server that never answers must not leave him without a screen
  expect(login.isOpen).toBe(true);
  // nor one that doesn't go on when he has made a role
  hear(NotificationIDs.ID_OpenZhiYePanel);
  hear(NotificationIDs.ID_CloseZhiYePanel);
  expect(login.isOpen).toBe(true);
  hear(NotificationIDs.ID_LoadNexPreResource);
  // a connection that comes back later is none of its business
  hear(NotificationIDs.ID_CONNECT_SERVER_SUCCESS);
  expect(sent.flat().filter(word => word === 'LOGIN_C')).toHaveLength(1);
  expect([loginState.currentName, localStorage.Account]).toEqual(['108_1_abc', 'abc']);
});

test('whose last server is gone gets another one', async () => {
  localStorage.RecentlyID = '3001';
  await openLogin();
  expect([loginState.currentSelectID, localStorage.RecentlyID]).toEqual([1001, '1001']);
});

test('in the app a stranger is asked to log in, and a server under maintenance lets only some players in', async () => {
  const ask = vi.spyOn(native, 'call').mockImplementation(() => {});
  inApp();
  const login = await openLogin();
  const { btn_start, btn_agree, comp_input_account, comp_server_state } = login.ui;
  btn_agree.click();
  btn_start.click();
  expect(ask).toHaveBeenCalledTimes(1);
  inApp('u9');
  // the platform has not told his servers
  btn_start.click();
  comp_server_state.el.click();
  expect(ask.mock.calls).toEqual(Array(3).fill(['sendToNativeLogin', '1']));

  const answer = (whitelist: number) => {
    const recent = [{ id: '2001', name: '赤壁', address: 'game.test', port: '80', status: '4', time: 1 }];
    login.handleNotification({
      name: NotificationIDs.ID_OpenSdkGetPlayerSerList,
      body: { recent, whitelist },
    });
    btn_start.click();
  };
  answer(0);
  expect(comp_input_account.input_box.value).toBe('108_2001_u9');
  expect(sent).toContainEqual(['ID_ErrorCode', '服务器正在维护中!']);
  expect(connect).not.toHaveBeenCalled();
  answer(1);
  expect(connect).toHaveBeenCalled();
});

test('whom his server keeps out asks the platform each time, and reads the same notice once', async () => {
  const ask = vi.spyOn(native, 'call').mockImplementation(() => {});
  inApp('u9');
  const login = await openLogin();
  login.ui.btn_agree.click();
  const answer = (status: number) => {
    const recent = [{ id: 7, name: '虎牢', address: 'game.test', port: 80, status }];
    const notice = { content: { version: 1, desc: '维护至十点' } };
    const body = { recent, whitelist: 0, notice };
    sent.length = 0;
    login.handleNotification({ name: NotificationIDs.ID_OpenSdkGetPlayerSerList, body });
    login.ui.btn_start.click();
    return [sent.flat().includes('ID_OpenHelpPanel'), ask.mock.calls.length, connect.mock.calls.length];
  };
  expect([4, 4, 1].map(answer)).toEqual([
    [true, 1, 0],
    [false, 2, 0],
    [false, 2, 1],
  ]);
  // refused, he logs in with the next tap, whether the platform has answered, even twice, or not
  login.handleNotification({ name: NotificationIDs.ID_Refused, body: code.LOGIN_C });
  login.ui.btn_start.click();
  expect([1, 1].map(answer)).toEqual([
    [false, 3, 3],
    [false, 3, 4],
  ]);
});

test('agreeing to one text is not agreeing to both; a text that is missing leaves an empty page', async () => {
  const login = await openLogin();
  const agreement = new PanelLoginAgreeMediator();
  for (const [type, both] of [
    [1, false],
    [2, true],
  ] as const) {
    await agreement.open({ type });
    expect(agreement.ui.list.count).toBe(0);
    agreement.ui.btn_comfirm.click();
    login.handleNotification({ name: NotificationIDs.ID_QuickLoginAgree, body: undefined });
    expect(login.ui.btn_agree.checked).toBe(both);
  }
});

test("a server's choice is told and closes the list, but not when the server is closed", async () => {
  inApp('u9');
  const place = { address: 'game.test', port: 80 };
  loginState.isWhite = 0;
  loginState.recentIDArr = [
    { id: 7, name: '虎牢', ...place, status: 4 },
    { id: 8, name: '100%胜率', ...place, status: 1 },
  ];
  const list = new PanelLoginServerMediator();
  await list.open();
  clock.step(1000);
  // a login on another server is on its way
  SocketManager.connected = true;
  const tap = (index: number) => {
    list.ui.list_name.row(index)!.el.click();
    return [list.isOpen, loginState.currentSelectName, localStorage.RecentlyID, SocketManager.connected];
  };
  expect(tap(0)).toEqual([true, '虎牢', '7', false]);
  expect(tap(1)).toEqual([false, '100%胜率', '8', false]);
});

test('a player who logs out while the city is being loaded stays logged out', async () => {
  vi.spyOn(resources, 'loadGroup').mockResolvedValue(true);
  vi.spyOn(resources, 'has').mockReturnValue(true);
  const loading = new PanelLoadingMediator();
  await loading.open();
  const load = async () => {
    sent.length = 0;
    loading.handleNotification({ name: NotificationIDs.ID_LoadNexPreResource, body: undefined });
    await vi.waitFor(() => expect(sent).toEqual(['ID_InitFightPanel']));
    clock.step(3900);
  };
  await load();
  loading.handleNotification({ name: NotificationIDs.ID_OpenPanelLogin, body: undefined });
  clock.step(200);
  expect([loading.isOpen, sent.length]).toEqual([false, 1]);
  await load();
  clock.step(200);
  expect(sent.slice(1)).toEqual([
    'ID_OpenPanelMainTogglePage',
    'ID_OpenPanelMainUserInfo',
    'ID_OpenPanelLiaoTian',
  ]);
});

test.each([
  ['start', NotificationIDs.ID_OpenPanelLoading, ['ID_OpenPanelLogin', 'isInit']],
  ['city', NotificationIDs.ID_LoadNexPreResource, 'ID_OpenPanelMainTogglePage'],
])('a %s without its data can be tried again', async (_, phase, next) => {
  const has = vi.spyOn(resources, 'has').mockReturnValue(false);
  vi.spyOn(resources, 'loadGroup').mockResolvedValue(false);
  vi.spyOn(resManager, 'initPreRes').mockReturnValue();
  vi.spyOn(resManager, 'getResJsonTxt').mockImplementation(() => {});
  const loading = new PanelLoadingMediator();
  loading.InitUI();
  loading.handleNotification({ name: phase, body: undefined });
  await vi.waitFor(() => expect(loading.ui.btn_retry.checkVisibility()).toBe(true));
  clock.step(5000);
  expect(sent).not.toContainEqual(next);
  has.mockReturnValue(true);
  loading.ui.btn_retry.click();
  await vi.waitFor(() => {
    clock.step(1000);
    expect(sent).toContainEqual(next);
  });
  expect(loading.isOpen).toBe(false);
});

test.each([
  ['comes late', true],
  ['is lost', false],
])('the login waits for the game behind it, which %s', async (_, comes) => {
  vi.spyOn(resources, 'loadGroup').mockResolvedValue(true);
  vi.spyOn(resources, 'has').mockReturnValue(true);
  vi.spyOn(resManager, 'initPreRes').mockReturnValue();
  vi.spyOn(resManager, 'getResJsonTxt').mockImplementation(() => {});
  vi.spyOn(console, 'error').mockImplementation(() => {});
  let end = () => {};
  startup.game = new Promise((resolve, reject) => {
    end = comes ? resolve : reject;
  });
  const loading = new PanelLoadingMediator();
  loading.InitUI();
  loading.handleNotification({ name: NotificationIDs.ID_OpenPanelLoading, body: undefined });
  await vi.waitFor(() => expect(loading.ui.showNotice.selectedIndex).toBe(1));
  clock.step(5000);
  await Promise.resolve();
  expect(sent).toEqual([]);
  end();
  await vi.waitFor(() => {
    expect(loading.ui.btn_retry.checkVisibility()).toBe(!comes);
    expect(sent).toEqual(comes ? [['ID_OpenPanelLogin', 'isInit']] : []);
  });
  startup.game = undefined;
});

import { SQHPSendChat } from '../../net/requests/social.ts';
import { onEnter } from '../../platform/ui/enter.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { type Result, search } from './commands.ts';

/** The units in which things are counted. */
const UNITS = { 个: '1', 百: '100', 万: '10000', 百万: '1000000', 亿: '100000000' };

/** For testers: asks the server for anything, by a text that it takes from the world's chat. */
export class PanelGMToolsMediator extends BaseMediator<'GMTools_Win_Main'> {
  static readonly NAME = 'PanelGMToolsMediator';
  settings = { resGroupName: 'Panel_GMTools', window: 'GMTools_Win_Main' } as const;
  on = {
    [NotificationIDs.ID_OpenGMToolsView]: () => this.open(),
    // the next account must not send what was meant for this one
    [NotificationIDs.ID_OpenPanelLogin]: () => {
      if (this.ui) this.ui.input_code.value = '';
    },
  };
  results: Result[] = [];

  InitUI(): void {
    super.InitUI();
    const { input_code, input_item, comboBox, list_result, btn_send, btn_specialCard, btn_rune } = this.ui;
    comboBox.replaceChildren(...Object.entries(UNITS).map(([name, count]) => new Option(name, count)));
    comboBox.onchange = input_item.oninput = () => this.search();
    list_result.onChoose = (_, index) => {
      input_code.value = this.results[index].gm;
    };
    // testers replace the braces by hand
    btn_specialCard.onclick = () => {
      input_code.value = 's_addCard_{id}_{count}_{lv}_{star}';
    };
    btn_rune.onclick = () => {
      input_code.value = 's_add_70000_{id}_{count}';
    };
    const send = () => SQHPSendChat.SendInfo(input_code.value, GlobalVas.chatType.CHAT_WORLD);
    btn_send.onclick = send;
    onEnter(input_code, send);
  }

  private search(): void {
    this.results = search(this.ui.input_item.value, this.ui.comboBox.value);
    this.ui.list_result.clear();
    this.ui.list_result.fill(this.results, (row, { label }) => {
      row.title.textContent = label;
    });
  }
}

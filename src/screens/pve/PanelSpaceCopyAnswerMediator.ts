import type { BraidAnswerRes } from '../../../generated/protocol/Braid_pb.ts';
import { type ItemEntry, itemsOf } from '../../config/parse.ts';
import { code } from '../../net/code.ts';
import { fillRewards } from '../../parts/rewards.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { SpaceCopyService } from '../../state/SpaceCopyService.ts';

interface Asked {
  questionId: number;
  monsterId: number;
}

const [QUESTION, RESULT] = [0, 1];

declare module '../../shell/brings.ts' {
  interface Brings {
    [IDs.ID_OpenPanelSpaceCopyAnswerView]: Asked;
    [IDs.ID_SpaceCopyDataAnswerRes]: BraidAnswerRes;
  }
}

/** A question that a guard has left behind. There is one answer to it. */
export class PanelSpaceCopyAnswerMediator extends BaseMediator<'Com_SpaceCopy_Win_Answer', Asked> {
  static readonly NAME = 'PanelSpaceCopyAnswerMediator';
  settings = { resGroupName: 'Panel_SpaceCopy', window: 'Com_SpaceCopy_Win_Answer' } as const;
  on = {
    [IDs.ID_OpenPanelSpaceCopyAnswerView]: (asked: Asked) => {
      this.answer = 0;
      if (this.rowOf(asked)) this.open(asked);
    },
    [IDs.ID_SpaceCopyDataAnswerRes]: ({ rewardInfo }: BraidAnswerRes) => {
      const won = itemsOf(rewardInfo?.ShowItems);
      if (this.isOpen) this.judge(won);
      else if (won.length) sendNotification(IDs.ID_OpenPanelGetRewards, won);
    },
  };
  whileShown = {
    [IDs.ID_Refused]: (request: number) => {
      if (request === code.BRAID_ANSWER_C) this.answer = 0;
    },
  };
  /** the one that the player gave, from 1; 0 before */
  private answer = 0;

  private rowOf({ questionId }: Asked) {
    return SpaceCopyService.instance.getAnswerConfigById(questionId);
  }

  OnEnable(): void {
    this.ui.m_page.selectedIndex = QUESTION;
  }

  draw(): void {
    const { ui, body } = this;
    const { question, answer } = this.rowOf(body)!;
    ui.m_question.textContent = question;
    ui.m_answers.fill(answer, ({ m_btn }, text, place) => {
      m_btn.textContent = text;
      m_btn.classList.toggle('primary', this.answer === place + 1);
      m_btn.onclick = () => this.give(place + 1);
    });
  }

  private give(answer: number): void {
    if (this.answer) return;
    this.answer = answer;
    SpaceCopyService.instance.net_answer(this.body.monsterId, answer);
    this.draw();
  }

  private judge(won: ItemEntry[]): void {
    const { ui } = this;
    const isRight = this.rowOf(this.body)!.collection === this.answer;
    ui.m_page.selectedIndex = RESULT;
    ui.m_right.selectedIndex = isRight ? 1 : 0;
    ui.m_result.textContent = isRight ? '恭喜你，答对了！' : '很遗憾，答错了...';
    fillRewards(ui.m_rewards, won);
  }
}

import { fillAttrs } from '../../parts/attributes.ts';
import { setBloodEquipFrame } from '../../parts/itemBox.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { showHelp } from '../../shell/help.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import { PLAIN } from '../../state/attributes.ts';
import { BloodEquipService } from '../../state/BloodEquipService.ts';
import { bloodlineOf } from '../../state/bonuses.ts';
import type { CardData } from '../../state/CardData.ts';
import { asc, by } from '../../state/order.ts';

const PARTS = [1, 2, 3, 4];
/** of what a hero could wear */
const BLOODLINE = 2;

/** What a hero's bloodline pieces add up to: plain values first, then rates. */
function sums(hero: CardData) {
  const all: ReturnType<typeof bloodlineOf> = [];
  for (const entry of bloodlineOf(hero)) {
    const known = all.find(
      ({ attrType, attrAbs }) => attrType === entry.attrType && attrAbs === entry.attrAbs,
    );
    if (known) known.attrValue += entry.attrValue;
    else all.push({ ...entry });
  }
  return all.sort(
    by(
      asc(({ attrAbs }) => Number(attrAbs !== PLAIN)),
      asc(({ attrType }) => attrType),
    ),
  );
}

/** A hero's bloodline equipment: the pieces, the suits that they make, and what they add. */
export class CompRoleBlood extends WindowComponent<'Com_Role_Blood', CardData> {
  onShow(): void {
    this.ui.m_btn_help.onclick = () => showHelp('HelpBloodEquip');
    this.ui.m_list_equip.onTap = (_, i) => this.openPlace(PARTS[i]);
    super.onShow();
  }

  draw(): void {
    const { ui, data: hero } = this;
    const service = BloodEquipService.instance;
    ui.m_list_equip.fill(PARTS, (box, part) => setBloodEquipFrame(box, this.wornAt(part) ?? { part }));
    ui.m_list_suit.fill(Object.entries(service.GetCardSuitData(hero.id) ?? {}), (line, [suit, count]) => {
      line.title.textContent = `${service.getSuitConfigById(Number(suit))?.name ?? ''}x${count}`;
    });
    fillAttrs(ui.m_list_attr, sums(hero));
  }

  private wornAt(part: number) {
    return BloodEquipService.instance.getEquipById(this.data.bloodEquips[part]?.id ?? '');
  }

  private openPlace(part: number): void {
    const { id: cardId } = this.data;
    const worn = this.wornAt(part);
    if (worn) sendNotification(IDs.ID_OpenPanelBloodEquipInfo, { id: worn.id, cardId });
    else {
      const typeC1 = GlobalVas.equipChangeType.EMPTY_EQUIP;
      sendNotification(IDs.ID_OpenPanelEquipChange, {
        typeC1,
        typeC2: BLOODLINE,
        part,
        cardId,
        bloodId: null,
      });
    }
  }
}

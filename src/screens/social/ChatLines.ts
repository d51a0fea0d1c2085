import { faceOf, openPlayerCard } from '../../parts/users.ts';
import type { Ui } from '../../platform/ui/component.ts';
import type { List } from '../../platform/ui/list.ts';
import { emojiParser, type Line } from './chatText.ts';

/** so many lines show; while somebody reads further up, none is taken from under his eyes */
const SHOWN = 30;
const SHOWN_TO_A_READER = 300;
/** a finger that rests on the newest line has not left it */
const NEAR_PX = 40;

function draw(row: Ui<'Com_line'>, { label, speaker, isOwn, vip, text }: Line): void {
  row.m_c1.selectedIndex = Number(isOwn);
  row.m_n1.textContent = label;
  row.m_n5.hidden = !vip;
  row.m_n4.textContent = String(vip);
  row.el.classList.toggle('notice', !speaker);
  if (speaker) {
    row.m_face.url = faceOf(speaker);
    row.m_face.onclick = () => openPlayerCard(speaker);
  }
  row.m_n6.replaceChildren(
    ...emojiParser(text, !speaker).map(({ text = '', color = '', emoji }) => {
      const piece = document.createElement(emoji ? 'ui-pic' : 'span');
      if (emoji) piece.setAttribute('src', `ui://Panel_Chat/${emoji}`);
      piece.textContent = text;
      piece.style.color = color;
      return piece;
    }),
  );
}

type Lines = readonly (Line | undefined)[];

/** The lines of a chat. The newest shows, unless the player reads further up: he is told that there is more below. */
export class ChatLines {
  constructor(
    private readonly list: List<Ui<'Com_line'>>,
    private readonly news: HTMLElement,
  ) {
    list.el.addEventListener('scroll', () => {
      if (!this.isAway) news.hidden = true;
    });
  }

  private get isAway(): boolean {
    return this.list.el.scrollTop < -NEAR_PX;
  }

  show(lines: Lines): void {
    this.list.clear();
    this.news.hidden = true;
    this.append(lines, SHOWN);
  }

  add(lines: Lines): void {
    // asked once: the browser lays the page out to answer
    const { isAway } = this;
    const isNew = this.append(lines, isAway ? SHOWN_TO_A_READER : SHOWN);
    if (isNew && isAway) this.news.hidden = false;
  }

  /** Answers whether there was any. */
  private append(lines: Lines, most: number): boolean {
    const { list } = this;
    const latest = lines.flatMap(line => line ?? []).slice(-most);
    for (const line of latest) list.add(row => draw(row, line));
    while (list.count > most) list.takeFirst();
    return latest.length > 0;
  }
}

import { expect, test } from 'vitest';
import { giveTables } from '../config/testing.ts';
import { openStage } from '../platform/testing.ts';
import { create } from '../platform/ui/component.ts';
import { SetHeroFrameComponentStyle } from './heroCards.ts';

test('a frame shows each hero anew: his grade, his own or a lent level, the mark of a line-up', async () => {
  await openStage('Comp_Common');
  giveTables({
    card: [
      { id: 20503, name: '关羽' },
      { id: 40503, name: '华佗' },
    ],
  });
  const frame = create('Comp_Hero_Head');
  document.body.append(frame.el);
  const seen = () => {
    const { m_BG, m_zhongzu_2, m_zhiye_2, face, m_name, m_star, m_lv } = frame;
    const pictures = [m_BG, m_zhongzu_2, m_zhiye_2, face].map(({ url }) =>
      url.replace(/ui:..Res_Common.|[?]v=.*/, ''),
    );
    const edge = getComputedStyle(m_name).webkitTextStrokeColor;
    const colors = [m_name.style.color, edge, m_lv.style.color];
    const mark = frame.el.querySelector<HTMLElement>('.mark')!.offsetParent ? '阵' : '';
    const texts = [m_name, m_star.m_lab_star, m_lv].map(el => el.textContent);
    return [pictures.join(' '), colors.join(' '), [...texts, mark].join(' ')];
  };

  const hero = { name: '关羽', camp: 2, type: 2, star: 9, level: 57, resonancelevel: 160 };
  SetHeroFrameComponentStyle(frame, hero, true);
  expect(seen()).toEqual([
    'Hero_BG_5 roleCamp_single_deep_2 zhiye_2 resource/hero/small/20503.webp',
    'rgb(254, 214, 214) rgb(116, 49, 4) rgb(0, 153, 255)',
    '关羽 9 Lv.160 阵',
  ]);
  SetHeroFrameComponentStyle(frame, { name: '华佗', camp: 4, type: 5, star: 3, level: 8 });
  expect(seen()).toEqual([
    'Hero_BG_2 roleCamp_single_deep_4 zhiye_5 resource/hero/small/40503.webp',
    'rgb(171, 252, 236) rgb(7, 66, 131) rgb(0, 0, 0)',
    '华佗 3 Lv.8 ',
  ]);
});

/*
 * Runs privilegesOf on small tables with two VIP levels and compares the finished lines, their
 * order included.
 */
import { expect, test } from 'vitest';
import { giveTables, giveTexts } from '../../config/testing.ts';
import { privilegesOf } from './privileges.ts';

test('a level tells what is new, what things cost, and what idle battles bring', () => {
  giveTexts();
  giveTables({
    UserProperty: [{ id: 1002, name: '铜钱' }],
    vipRight: [
      { id: 3, right: '开启积分召唤' },
      { id: 102, right: '可扩充武将空间：个' },
      { id: 105, right: '免费次数：次' },
      { id: 115, right: '挂机时长：小时' },
      { id: 120, right: '加成：' },
      { id: 504, right: '扩充武将空间：元宝起' },
    ],
    vipPrivilege: [
      { vipLevel: 0, vipRights: '3_0,102_25,105_2,115_0,120_0,504_50' },
      { vipLevel: 1, vipRights: '3_1,102_30,105_2,115_86400,120_1500,504_50' },
    ],
    vipWelfare: [0, 1].map(id => ({ id, ratioCoin: 1 + id * 0.15, ratioExp: 1, ratioExp2: 1.1 })),
  });
  const plain = (level: number) => privilegesOf(level).map(line => line.replace(/\[.*?\]/g, ''));
  const idle = (coin: number) => [
    `战场挂机铜钱获得率：${coin}%`,
    '战场挂机玩家经验获得率：100%',
    '战场挂机武将经验获得率：110%',
  ];
  // Level 0 is compared with itself, so nothing is new and just the price, right 504, is told.
  expect(plain(0)).toEqual(['扩充武将空间：50元宝起', ...idle(100)]);
  // Right 105 stays at 2 and drops out. 86400 seconds become 24 hours, 1500 becomes 150, and a
  // ratio of 1.15 must not be floored to 114.
  expect(plain(1)).toEqual([
    '开启积分召唤',
    '可扩充武将空间：30个',
    '挂机时长：24小时',
    '加成：150',
    '扩充武将空间：50元宝起',
    ...idle(115),
  ]);
});

/**
 * What `npm run bench` measures in the running client: a benchmark is a row of `benches`. Each is set against
 * the plainest way to the same end, so that machines can be compared. Not part of the built client.
 */
import { create } from '@bufbuild/protobuf';
import { CardInfoSchema } from '../../../generated/protocol/Card_pb.ts';
import { LineUpInfoSchema } from '../../../generated/protocol/Player_pb.ts';
import { rowsOf } from '../../config/store.ts';
import { portraitOf } from '../../parts/portrait.ts';
import { clock } from '../../platform/clock.ts';
import { stage } from '../../platform/stage.ts';
import { stopTweens, tween } from '../../platform/tween.ts';
import { addPackage, type Ui } from '../../platform/ui/component.ts';
import type { List } from '../../platform/ui/list.ts';
import { Pose } from '../../platform/ui/pose.ts';
import { decodeMessage } from '../../protocol/message.ts';
import { ReceiveMsg, replies } from '../../replies/ReceiveMsg.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { myFacade } from '../../shell/myFacade.ts';
import { forgetPlayer } from '../../shell/ofPlayer.ts';
import { TimerManager } from '../../shell/TimerManager.ts';
import { WindowEnumType } from '../../shell/WindowType.ts';
import { CardService } from '../../state/CardService.ts';
import { ItemService } from '../../state/ItemService.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { battle, type Frame, heroes, login } from './frames.ts';
import { grow, load, parse, readAll, shrink } from './tables.ts';

interface Task {
  /** once, before all runs */
  prepare?(): void | Promise<void>;
  /**
   * Has to do its work before it returns: `time` doesn't await it, so anything left for a promise
   * would fall outside the sample.
   */
  run(): void;
  /** after each run, not measured */
  after?(): void;
}

/**
 * The client's task and the bare one both run `times` times under the same way of measuring, so
 * that their samples can be set side by side.
 */
interface Bench {
  /**
   * `measure` finds a row by this text and takes the first match, so it must be unique.
   */
  name: string;
  times: number;
  /** measured until the browser has drawn it, not only until the script ends */
  drawn?: boolean;
  client: Task;
  /** what `bare` does */
  against: string;
  bare: Task;
}

/**
 * Gives `this.ui.m_list` its type. The windows register under numbered ids such as `Bench_Win_0`,
 * which are cast to this one name.
 */
declare module '../../platform/ui/layouts.ts' {
  interface Layouts {
    Bench_Win: { m_list: List<Ui<'Comp_Frame_Item_Box'>> };
  }
}

/** A window full of items, with a layout package of its own as every screen has one. */
class PanelBenchMediator extends BaseMediator<'Bench_Win'> {
  static readonly NAME = 'PanelBenchMediator';
  static made = 0;
  settings;
  private readonly items: { i: number }[];

  /**
   * The running number in the id gives each instance a package of its own, so a new panel can't
   * profit from a layout that an earlier one has registered. Only lists of more than 200 cells get
   * `data-virtual`: those of 300 and 5,000 do, that of 200 doesn't.
   */
  constructor(count: number) {
    super();
    const id = `Bench_Win_${PanelBenchMediator.made++}` as 'Bench_Win';
    const long = count > 200 ? 'data-virtual' : '';
    addPackage(
      id,
      `<template id="${id}"><section>
        <div name="frame" data-com="Comp_Frame" data-title="背包"></div>
        <ul name="m_list" class="grid scroll" data-row="Comp_Frame_Item_Box" ${long}></ul>
      </section></template>`,
    );
    this.settings = { resGroupName: id, window: id, type: WindowEnumType.POP, hasPanelAnimation: true };
    this.items = Array.from({ length: count }, (_, i) => ({ i }));
  }

  OnEnable(): void {
    const heroes = rowsOf('card');
    // Odd cells show portraits, going round the hero table when it is shorter than the list; even
    // cells show item pictures. For even `i` the remainder `i % 10` is 0, 2, 4, 6 or 8, so just
    // five pictures occur, from item1001 to item1009.
    this.ui.m_list.fillChanged(this.items, (box, { i }) => {
      box.loader_type.url =
        i % 2 ? portraitOf(heroes[i % heroes.length].id) : `ui://Res_Common/item${1001 + (i % 10)}`;
      box.lab_name.textContent = `信物${i}`;
      box.lab_count.textContent = String(i * 7);
      box.cQuality.selectedIndex = i % 6;
      box.cIsStar.selectedIndex = i % 3;
      box.comp_star.lab_star.textContent = String(i % 9);
    });
  }
}

/**
 * The window that `open` and `close` act on. `openNew` or `reopen` must have set it before either
 * is called.
 */
let panel: PanelBenchMediator;
const open = () => void panel.open();
const close = () => {
  panel.Show(false);
  // its closing movement
  clock.step(500);
};
const openNew = (count: number) => {
  panel = new PanelBenchMediator(count);
  open();
};

let reopened: PanelBenchMediator | undefined;

/** Opens and closes a window, always the same one, so many times. */
export async function reopen(times: number): Promise<void> {
  // Kept between calls, so that later calls go on with the same window instead of registering
  // another package.
  reopened ??= new PanelBenchMediator(200);
  panel = reopened;
  for (let i = 0; i < times; i++) {
    open();
    clock.step(500);
    close();
    // let the browser do what it puts off
    if (i % 20 === 0) await drawn();
  }
}

/** Where the bare tasks work. */
const desk = document.createElement('div');
let markup = '';
/**
 * Its markup is taken from a real window after the cells are filled, so the bare task parses the
 * same elements that the client shows. Emptying the desk after each run lets the next one start
 * without old nodes to remove.
 */
const parseMarkup: Task = {
  prepare() {
    openNew(200);
    markup = panel.ui.el.outerHTML;
    close();
  },
  run() {
    desk.innerHTML = markup;
  },
  after: () => desk.replaceChildren(),
};

/**
 * Shared by the scrolling tasks and the timer benchmark and never set back, so a task may start at
 * any count. The users therefore take a remainder of it or scale it down.
 */
let frame = 0;
/** After a list was scrolled through, which is still open. */
const scrollPlainCells: Task = {
  // The client's scrolling tasks leave their window open. It must be closed first, because
  // preparing the markup puts a new window into `panel` and the old one could no longer be
  // reached.
  prepare() {
    close();
    parseMarkup.prepare!();
    parseMarkup.run();
  },
  run() {
    // Goes through 20 positions, from 0 to 3800 in steps of 200, then starts again at the top.
    desk.querySelector('ul')!.scrollTop = (frame++ * 200) % 4000;
  },
};
const cards = Array.from({ length: 200 }, () => new Pose(document.createElement('i')));
const cardsOnDesk = () => desk.replaceChildren(...cards.map(card => card.el));
/** The browser's part of a frame; it must not pile up. */
const layOut = () => void desk.offsetHeight;

/** Takes in what the server sends. The screens don't hear of it: a battle would begin. */
function receive(name: string, make: () => Frame[]): Bench {
  // Filled when the client's task is prepared and read again by the bare one, so the client has to
  // be measured first.
  let frames: Frame[] = [];
  return {
    name,
    times: 50,
    client: {
      prepare() {
        frames = make();
        // `tools/bench.ts` listens to this page, and with a listener every line costs more than what it tells of
        console.log = () => {};
        // A message without a taker would cost next to nothing and make the client look faster
        // than it is, so it is reported as an error, which is not silenced.
        for (const { opcode } of frames) if (!replies.has(opcode)) console.error(`nobody takes ${opcode}`);
        myFacade.instance.sendNotification = () => {};
      },
      run() {
        for (const { opcode, body } of frames) ReceiveMsg.receive(opcode, body);
      },
      after() {
        forgetPlayer();
      },
    },
    against: 'decode the same bytes',
    bare: {
      prepare() {
        // Puts the real method back in place of the empty one that the client's task set, before
        // later benchmarks need it.
        myFacade.instance.sendNotification = myFacade.prototype.sendNotification;
      },
      run() {
        for (const { schema, body } of frames) decodeMessage(schema, body);
      },
    },
  };
}

/** Ten pushes of 2,000 counts; the page's clock is too coarse for one. */
function updateItems(update: (info: { ItemId: number; Count: number }) => void): void {
  // The ids go round while the counts run from 0 to 4, so zero counts are among the updates.
  // `itemIds` must be filled before this, which the client's `prepare` does for both tasks.
  for (let i = 0; i < 20_000; i++) update({ ItemId: itemIds[i % itemIds.length], Count: i % 5 });
}
let itemIds: number[] = [];
const itemMap = new Map<number, unknown>();

/** Does something so many times for a player with so many heroes, some of them in line-ups. */
const withHeroes = (count: number, times: number, run: () => void): Task => ({
  // Fills 11 line-ups with five places each. The role ids run from 12 (line-up 1, place 1) to 66
  // (line-up 11, place 5), and none occurs twice, since the line-up number never exceeds the
  // factor 11.
  prepare() {
    const service = CardService.instance;
    forgetPlayer();
    for (let Index = 1; Index <= 11; Index++) {
      const Roles = [1, 2, 3, 4, 5].map(Pos => ({ Pos, RoleId: String(Index + 11 * Pos) }));
      MainPlayerData.LineUpInfo[Index] = create(LineUpInfoSchema, { Index, Roles });
    }
    for (const record of heroes(count)) service.updateCardServer(create(CardInfoSchema, record));
  },
  run() {
    for (let i = 0; i < times; i++) run();
  },
});
/**
 * Works out each hero's attributes anew and weighs a copy that carries them, so the `attrs` of the
 * stored hero are not replaced.
 */
const weighAll = () => {
  const service = CardService.instance;
  for (const hero of service.getAllCards())
    service.getPowerCount({ ...hero, attrs: service.GetCardAttr(hero) });
};
const copyAll = () => {
  for (const hero of CardService.instance.getAllCards()) Object.values({ ...hero.attrs });
};
/**
 * Plans for the first hero each time, so that runs differ only in how many heroes there are to
 * search.
 */
const planStarUp = () => {
  const { defId, starId, id } = CardService.instance.getAllCards()[0];
  CardService.instance.getComposeData(defId, starId, id);
};
const findMaterial = () => {
  CardService.instance.getAllCards().filter(hero => hero.star === 4);
};

/**
 * Where both tasks do the same with other numbers, such as 1,000 heroes once against 100 ten
 * times, similar times mean that the cost grows in step with the heroes. The last two rows belong
 * together in this order: `grow` is called in the first of them, `shrink` in the second.
 */
export const benches: Bench[] = [
  {
    name: 'open a window of 200 cells, first time',
    times: 15,
    drawn: true,
    client: { run: () => openNew(200), after: close },
    against: 'parse its markup',
    bare: parseMarkup,
  },
  {
    name: 'open it for the 100th time',
    times: 15,
    drawn: true,
    client: {
      // One opening here and 98 in the loop make 99, so the first measured run is the 100th and
      // the last of the 15 is the 114th.
      prepare() {
        openNew(200);
        close();
        for (let i = 2; i < 100; i++) {
          open();
          close();
        }
      },
      run: open,
      after: close,
    },
    against: 'parse its markup',
    bare: parseMarkup,
  },
  {
    name: 'open a list of 5,000 cells',
    times: 15,
    drawn: true,
    client: { run: () => openNew(5000), after: close },
    against: 'parse 200 cells',
    bare: parseMarkup,
  },
  {
    name: 'scroll on in it, a frame',
    times: 150,
    drawn: true,
    client: {
      prepare: () => openNew(5000),
      run() {
        // Moves on from where the last run stopped and never returns, so the runs keep reaching
        // cells further down.
        panel.ui.m_list.scrollTop += 200;
      },
    },
    against: 'scroll 200 plain cells',
    bare: scrollPlainCells,
  },
  {
    name: 'scroll through 300 cells after a rest, a frame',
    times: 150,
    drawn: true,
    client: {
      // Ends the opening movement and scrolls by one pixel, then looks every 50 ms whether all 300
      // rows exist. Only then does the measuring start, so the runs scroll through finished cells.
      async prepare() {
        openNew(300);
        clock.step(500);
        const list = panel.ui.m_list;
        list.scrollTop = 1;
        // they are drawn while the browser has nothing else to do
        while (list.rows.length < 300) await new Promise(resolve => setTimeout(resolve, 50));
      },
      run() {
        panel.ui.m_list.scrollTop = (frame++ * 200) % 6000;
      },
    },
    against: 'scroll 200 plain cells',
    bare: scrollPlainCells,
  },
  {
    name: 'script of a frame: 12 timers, 200 tweens',
    times: 1000,
    client: {
      prepare() {
        cardsOnDesk();
        // A million milliseconds is far longer than a thousand frames take, so no tween ends while
        // it is being measured.
        for (const card of cards) tween(card, { x: 500, y: 900, alpha: 0.5 }, { ms: 1e6 });
        for (const card of cards.slice(0, 12)) TimerManager.getInstance().doFrame(1, 0, () => frame++, card);
      },
      run: () => clock.step(),
      after: layOut,
    },
    against: 'set the same styles',
    bare: {
      prepare() {
        // The client's tweens and timers hang on the same cards and would go on with every later
        // step of the clock, so they are stopped here.
        for (const card of cards) {
          stopTweens(card);
          TimerManager.getInstance().removeAll(card);
        }
      },
      run() {
        frame++;
        for (const { el } of cards) {
          // The values change with each run, so the styles are really set anew: at frame 1,000 a
          // card stands at 10px and 20px with an opacity of 0.99.
          el.style.translate = `${frame * 0.01}px ${frame * 0.02}px`;
          el.style.opacity = String(1 - frame * 1e-5);
        }
      },
      after: layOut,
    },
  },
  receive('take in a login: 300 heroes, 2,000 items, 900 equipment, 500 tasks', login),
  receive('take in a battle', battle),
  {
    name: '2,000 item updates, ten times',
    times: 100,
    client: {
      prepare() {
        itemIds = rowsOf('item').map(row => row.id);
      },
      run: () => updateItems(info => ItemService.instance.UpdateItemData(info)),
      after: forgetPlayer,
    },
    against: 'put them into a Map',
    bare: { run: () => updateItems(info => itemMap.set(info.ItemId, info)) },
  },
  {
    name: 'attributes and power of 300 heroes',
    times: 100,
    client: withHeroes(300, 1, weighAll),
    against: 'copy them',
    bare: withHeroes(300, 1, copyAll),
  },
  {
    name: 'attributes and power of 1,000 heroes',
    times: 100,
    client: withHeroes(1000, 1, weighAll),
    against: 'of 100, ten times',
    bare: withHeroes(100, 10, weighAll),
  },
  {
    name: 'plan a star-up over 300 heroes, 100 times',
    times: 50,
    client: withHeroes(300, 100, planStarUp),
    against: 'find those with a star',
    bare: withHeroes(300, 100, findMaterial),
  },
  {
    name: 'plan a star-up over 1,000 heroes, 100 times',
    times: 50,
    client: withHeroes(1000, 100, planStarUp),
    against: 'over 100, 1,000 times',
    bare: withHeroes(100, 1000, planStarUp),
  },
  {
    name: 'load tables of ten times the size',
    times: 15,
    client: { prepare: grow, run: load },
    against: 'parse their JSON',
    bare: { run: parse },
  },
  {
    name: 'load them and read every row',
    times: 15,
    client: { run: readAll },
    against: 'parse their JSON',
    bare: { prepare: shrink, run: parse },
  },
];

/** Answers when the frame that is being made is done: a message waits until then. */
function drawn(): Promise<void> {
  return new Promise(resolve => {
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = () => resolve();
    port2.postMessage(0);
  });
}

/**
 * Without `drawn` the sample covers just the script, and the runs follow each other without a
 * pause. With it, each run starts inside a frame's callback and the sample ends after that frame
 * is drawn; the wait for the frame comes before the clock is read, so it doesn't count.
 */
async function time({ prepare, run, after }: Task, { times, drawn: whole }: Bench): Promise<number[]> {
  const samples: number[] = [];
  await prepare?.();
  for (let i = 0; i < times; i++) {
    if (whole) await new Promise(requestAnimationFrame);
    const start = performance.now();
    run();
    if (whole) await drawn();
    samples.push(performance.now() - start);
    after?.();
  }
  return samples;
}

/**
 * The desk has to be in the page while the tasks run, as detached elements are neither laid out
 * nor drawn. The client goes before the bare task, which may use what the client prepared or clear
 * up after it. An unknown name makes the call fail.
 */
export async function measure(name: string) {
  const bench = benches.find(bench => bench.name === name)!;
  stage.el.append(desk);
  const client = await time(bench.client, bench);
  const bare = await time(bench.bare, bench);
  desk.remove();
  forgetPlayer();
  return { client, against: bench.against, bare };
}

/** The publishing platform's services, which the client asks when it runs inside an app. */
import { readFileSync } from 'node:fs';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { text } from 'node:stream/consumers';
import { accountsOf } from './accounts.ts';

const NAMES = '桃园结义 虎牢雄关 官渡烽火 千里走单骑 卧龙出山 赤壁东风 长坂雄风 定军山下'.split(' ');
const COUNT = 23;
/** one is under maintenance, some are busy */
const STATUS = [1, 2, 1, 1, 2, 1, 1, 4];
const NOTICE = 'resource/assets/data/notice.json';

/** All of them are this server, by whatever address the page was asked from. */
function servers({ headers }: IncomingMessage) {
  const { hostname: address, port } = new URL(`http://${headers.host}`);
  return Array.from({ length: COUNT }, (_, i) => {
    const name = encodeURIComponent(`${i + 1}服 ${NAMES[i % NAMES.length]}`);
    return { id: i + 1, name, address, port: port || '80', status: STATUS[i % STATUS.length] };
  });
}

type Answer = (form: URLSearchParams, request: IncomingMessage) => unknown;

/** By method. The token tells who asks: nothing is secret here. */
const ANSWERS: Record<string, Answer> = {
  channelLogin(form) {
    const uid = form.get('uid')!;
    const seconds = Math.floor(Date.now() / 1000);
    const account = { pid: 50, puid: uid, uid, channelid: 1, token: uid, time: seconds };
    return { ...account, is_new: accountsOf(uid).length ? 0 : 1, flogintime: seconds, llogintime: seconds };
  },
  getPlayServerList(form, request) {
    const all = servers(request);
    // an account is "108_server_uid"
    const recent = accountsOf(form.get('token')!).map(({ account, since }) => {
      return { ...all[Number(account.split('_')[1]) - 1], time: since };
    });
    const notice = { content: { version: 1, desc: JSON.parse(readFileSync(NOTICE, 'utf8')) } };
    return { recent, lpage: all, maxid: COUNT, whitelist: 0, notice };
  },
  getServerList(form, request) {
    const size = Number(form.get('page_size'));
    const start = (Number(form.get('page')) - 1) * size;
    return servers(request).slice(start, start + size);
  },
};

/** Also takes every report, which it forgets. */
export async function platform(request: IncomingMessage, response: ServerResponse): Promise<void> {
  const form = new URLSearchParams(await text(request));
  const { searchParams } = new URL(request.url!, 'http://here');
  const method = searchParams.get('method') ?? form.get('method') ?? '';
  const data = Object.hasOwn(ANSWERS, method) ? ANSWERS[method](form, request) : undefined;
  response.end(JSON.stringify({ code: 0, msg: '', data }));
}

/** The publishing platform's services, which the client asks when it runs inside an app. */
import { readFileSync } from 'node:fs';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { text } from 'node:stream/consumers';
import { accountsOf } from './accounts.ts';
import { now } from './now.ts';
import { platformServers } from './servers.ts';

const NOTICE = 'resource/assets/data/notice.json';

type Answer = (form: URLSearchParams, request: IncomingMessage) => unknown;

/** By method. The token tells who asks: nothing is secret here. */
const ANSWERS: Record<string, Answer> = {
  channelLogin(form) {
    const uid = form.get('uid')!;
    const account = { pid: 50, puid: uid, uid, channelid: 1, token: uid, time: now() };
    return { ...account, is_new: accountsOf(uid).length ? 0 : 1, flogintime: now(), llogintime: now() };
  },
  getPlayServerList(form, request) {
    const all = platformServers(request);
    // an account is "108_server_uid"
    const recent = accountsOf(form.get('token')!).map(({ account, since }) => {
      return { ...all[Number(account.split('_')[1]) - 1], time: since };
    });
    const notice = { content: { version: 1, desc: JSON.parse(readFileSync(NOTICE, 'utf8')) } };
    return { recent, lpage: all, maxid: all.length, whitelist: 0, notice };
  },
  getServerList(form, request) {
    const size = Number(form.get('page_size'));
    const start = (Number(form.get('page')) - 1) * size;
    return platformServers(request).slice(start, start + size);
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

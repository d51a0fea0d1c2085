/**
 * The port of `npm start`. If it is taken, whoever asks for it ends; so this runs before the watcher, which would wait for
 * a change instead.
 */
import { once } from 'node:events';
import { createServer } from 'node:net';

export const port = Number(process.env.PORT ?? 8080);

const trial = createServer().listen(port);
await once(trial, 'listening').catch(error => {
  if (error.code !== 'EADDRINUSE') throw error;
  console.error(`Port ${port} is taken. Another one: PORT=${port + 1} npm start`);
  process.exit(1);
});
await once(trial.close(), 'close');

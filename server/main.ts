/** `npm start`: the client and a game server for it, on one port. `--built` serves what `npm run build` wrote. */
import { startServer } from './server.ts';

const built = process.argv.includes('--built');
const { port } = await startServer({
  port: Number(process.env.PORT ?? 8080),
  client: built ? 'built' : 'source',
  watch: true,
});
console.log(`\n  Corvane: http://localhost:${port}\n`);

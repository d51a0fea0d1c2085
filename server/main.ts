/** `npm start`: the client and a game server for it, on one port. `--built` serves what `npm run build` wrote. */
import { port } from './port.ts';
import { startServer } from './server.ts';

const built = process.argv.includes('--built');
await startServer({ port, client: built ? 'built' : 'source', watch: true });
console.log(`\n  Corvane: http://localhost:${port}\n`);

/** `npm start`: the client and a game server for it, on one port. `--built` serves what `npm run build` wrote. */
import { startServer } from './server.ts';

const built = process.argv.includes('--built');
const wanted = Number(process.env.PORT ?? 8080);
const client = built ? 'built' : 'source';
const { port } = await startServer({ port: wanted, client, watch: true }).catch(error => {
  if (error.code !== 'EADDRINUSE') throw error;
  console.error(`Port ${wanted} is taken. Another one: PORT=${wanted + 1} npm start`);
  process.exit(1);
});
console.log(`\n  Corvane: http://localhost:${port}\n`);

/** Before the roads: the client as players get it. */
import { execFileSync } from 'node:child_process';

export default () => void execFileSync('npx', ['vite', 'build', '--logLevel', 'warn'], { stdio: 'inherit' });

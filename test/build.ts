/** Before the roads: the client as players get it. */
import { execSync } from 'node:child_process';

export default () => void execSync('npx vite build --logLevel warn', { stdio: 'inherit' });

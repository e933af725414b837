// Starts Quillmoor as a player would have it: set-up, build, the local service unless another one is named in
// VITE_SERVER_URL, then the application in a window of its own.
import { spawn } from 'node:child_process';
import { join } from 'node:path';
import { root, setUp } from './setup.mjs';

const browser = await setUp();
const { buildStale } = await import('./build.mjs');
const { startLocalService } = await import('./local-service.mjs');
await buildStale();

const origin = process.env.VITE_SERVER_URL || (await startLocalService());
const { setPageOrigin } = await import('./page-origin.mjs');
setPageOrigin(join(root, 'dist/page/index.html'), origin);

const app = spawn(process.execPath, [join(root, 'dist/desktop/main.js'), ...process.argv.slice(2)], {
  stdio: 'inherit',
  env: { ...process.env, QUILLMOOR_BROWSER: browser, VITE_SERVER_URL: origin },
});
app.on('exit', (code) => process.exit(code ?? 1));
for (const signal of /** @type {const} */ (['SIGINT', 'SIGTERM'])) process.on(signal, () => app.kill(signal));

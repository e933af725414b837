// The development build: the page comes from a development server and reloads on every change.
import { spawn } from 'node:child_process';
import { join } from 'node:path';
import { root, setUp } from './setup.mjs';

const browser = await setUp();
const { createServer } = await import('vite');
const { startLocalService } = await import('./local-service.mjs');

const origin = process.env.VITE_SERVER_URL || (await startLocalService());
process.env.VITE_SERVER_URL = origin;
const server = await createServer({
  configFile: join(root, 'vite.config.ts'),
  server: { host: '127.0.0.1' },
});
await server.listen();
const [devOrigin = ''] = server.resolvedUrls?.local ?? [];
process.env.QUILLMOOR_DEV_ORIGIN = devOrigin.replace(/\/$/, '');
console.log(`The page: ${process.env.QUILLMOOR_DEV_ORIGIN}`);

const { buildStale } = await import('./build.mjs');
await buildStale({ only: ['desktop', 'page-script'] });
const app = spawn(process.execPath, [join(root, 'dist/desktop/main.js'), ...process.argv.slice(2)], {
  stdio: 'inherit',
  env: { ...process.env, QUILLMOOR_BROWSER: browser },
});
app.on('exit', (code) => process.exit(code ?? 1));

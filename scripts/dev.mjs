// Starts a development build: its page comes from a development server, and is updated on every change.
import { join } from 'node:path';
import { buildStale } from './build.mjs';
import { chooseService } from './local-service.mjs';
import { root, setUp } from './setup.mjs';
import { startApplication } from './start-application.mjs';

setUp();
await chooseService();
const { createServer } = await import('vite');
const server = await createServer({
  configFile: join(root, 'vite.config.ts'),
  server: { host: '127.0.0.1' },
});
await server.listen();
const [address = ''] = server.resolvedUrls?.local ?? [];
process.env.QUILLMOOR_DEV_ORIGIN = address.replace(/\/$/, '');
console.log(`The page: ${process.env.QUILLMOOR_DEV_ORIGIN}`);
await buildStale('desktop');
startApplication(join(root, 'dist'));

// Installs and builds what is missing, starts the local service unless VITE_SERVER_URL names another one, and then
// starts the application.
import { cpSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { buildStale } from './build.mjs';
import { chooseService } from './local-service.mjs';
import { setPageOrigin } from './page-origin.mjs';
import { root, setUp } from './setup.mjs';
import { startApplication } from './start-application.mjs';

setUp();
await buildStale();
const origin = await chooseService();

// Run a copy, because a new build or a second start with another service would change the files that the open window
// uses.
const copy = mkdtempSync(join(tmpdir(), 'quillmoor-'));
process.on('exit', () => rmSync(copy, { recursive: true, force: true, maxRetries: 5 }));
for (const part of ['desktop', 'page'])
  cpSync(join(root, 'dist', part), join(copy, part), { recursive: true });
setPageOrigin(join(copy, 'page/index.html'), origin, process.env.QUILLMOOR_LOCAL_SERVICE ?? '');
startApplication(copy);

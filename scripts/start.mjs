// Starts Quillmoor as a player would have it: set-up, build, the local service unless another one is named in
// VITE_SERVER_URL, then the application in a window of its own.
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

// The application runs from a copy: the next build, or a second start with a service of its own, would otherwise change
// the page under the open window.
const copy = mkdtempSync(join(tmpdir(), 'quillmoor-'));
process.on('exit', () => rmSync(copy, { recursive: true, force: true, maxRetries: 5 }));
for (const part of ['desktop', 'page'])
  cpSync(join(root, 'dist', part), join(copy, part), { recursive: true });
setPageOrigin(join(copy, 'page/index.html'), origin, process.env.QUILLMOOR_LOCAL_SERVICE ?? '');
startApplication(copy);

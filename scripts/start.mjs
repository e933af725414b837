// Starts Quillmoor as a player would have it: set-up, build, the local service unless another one is named in
// VITE_SERVER_URL, then the application in a window of its own.
import { join } from 'node:path';
import { buildStale } from './build.mjs';
import { startLocalService } from './local-service.mjs';
import { setPageOrigin } from './page-origin.mjs';
import { root, setUp } from './setup.mjs';
import { startApplication } from './start-application.mjs';

setUp();
await buildStale();
const origin = process.env.VITE_SERVER_URL || (await startLocalService());
process.env.VITE_SERVER_URL = origin;
setPageOrigin(join(root, 'dist/page/index.html'), origin, process.env.QUILLMOOR_LOCAL_SERVICE ?? '');
startApplication();

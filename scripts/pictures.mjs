// Takes the screenshots of the README again.
import { buildStale } from './build.mjs';
import { root, setUp } from './setup.mjs';

setUp();
await buildStale();

/**
 * Imported only now, because setUp may have just installed Vitest; a static import would be
 * resolved before setUp runs.
 */
const { startVitest } = await import('vitest/node');
const vitest = await startVitest('test', [], {
  config: false,
  root,
  watch: false,
  include: ['e2e/draw-pictures.ts'],
  css: true,
  testTimeout: 0,
  reporters: ['minimal'],
});
await vitest.close();

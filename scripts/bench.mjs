// What should be fast, as ratios within one run or beside its aim: all of it, or what has the argument in its name.
import { buildStale } from './build.mjs';
import { root, setUp } from './setup.mjs';

setUp();
await buildStale();

process.env.QUILLMOOR_BENCH = process.argv[2] ?? '';

// The built application is started as tests start it, and they can do that only within their own runner.
const { startVitest } = await import('vitest/node');
const vitest = await startVitest('test', [], {
  config: false,
  root,
  watch: false,
  include: ['bench/run.ts'],
  disableConsoleIntercept: true,
  reporters: ['minimal'],
});
await vitest.close();

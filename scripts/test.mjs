// Runs all checks and tests that must pass before a change lands, including those of the built application.
import { root, run, setUp } from './setup.mjs';

setUp();
const { startVitest } = await import('vitest/node');
const total = { passed: 0, failed: 0 };
/** @type {string[]} */
const unstable = [];

/** @param {string[]} projects @param {import('vitest/node').CliOptions} [options] */
async function runTests(projects, options) {
  const vitest = await startVitest('test', [], {
    root,
    watch: false,
    project: projects,
    reporters: ['minimal'],
    ...options,
  });
  const modules = vitest.state.getTestModules();
  for (const module of modules) {
    for (const test of module.children.allTests()) {
      const { state, errors } = test.result();
      if (state === 'passed') total.passed++;
      if (state === 'failed') total.failed++;
      if (test.diagnostic()?.flaky) {
        unstable.push(`${module.relativeModuleId}: ${test.fullName}\n  ${errors?.[0]?.message}`);
      }
    }
  }
  const ok = modules.every((module) => module.ok()) && vitest.state.getUnhandledErrors().length === 0;
  await vitest.close();
  return ok;
}

// Go on after a failed step, so that one run shows all errors.
const results = [
  run('node', 'scripts/check.mjs'),
  await runTests(['unit', 'page']),
  run('node', 'scripts/build.mjs'),
  // Try failed tests again: an unstable test shouldn't block an unrelated change. It is listed at the end.
  await runTests(['e2e'], { retry: 1 }),
];

if (unstable.length > 0)
  console.log(`\nUnstable tests, which passed only when they were repeated:\n${unstable.join('\n')}`);
console.log(`\n${total.passed} passed, ${total.failed} failed`);
process.exitCode = results.every(Boolean) ? 0 : 1;

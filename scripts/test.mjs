// Everything that must hold before a change lands: types, lint and format, the tests of the code, the build, and
// the built application driven for real.
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { run, setUp } from './setup.mjs';

setUp();
const reports = mkdtempSync(join(tmpdir(), 'quillmoor-tests-'));
const total = { passed: 0, failed: 0 };

/** @param {string} name @param {string[]} projects */
function runTests(name, ...projects) {
  const report = join(reports, `${name}.json`);
  const ok = run(
    'vitest',
    'run',
    ...projects.map((project) => `--project=${project}`),
    '--reporter=minimal',
    '--reporter=json',
    `--outputFile.json=${report}`,
  );
  const { numPassedTests, numFailedTests } = JSON.parse(readFileSync(report, 'utf8'));
  total.passed += numPassedTests;
  total.failed += numFailedTests;
  return ok;
}

// Later steps still run after a failed one: one run shows all there is to mend.
const results = [
  run('node', 'scripts/check.mjs'),
  runTests('code', 'unit', 'page'),
  run('node', 'scripts/build.mjs'),
  runTests('application', 'e2e'),
];

rmSync(reports, { recursive: true });
console.log(`\n${total.passed} passed, ${total.failed} failed`);
process.exitCode = results.every(Boolean) ? 0 : 1;

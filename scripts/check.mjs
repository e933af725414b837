// Checks types, lint rules, formatting, import order and class names. Exits with 1 if anything fails.
import { run } from './setup.mjs';

const results = [
  ...['shared', 'desktop', 'app', 'service', '.'].map((project) => run('tsc', '-p', project)),
  run('biome', 'check', '--error-on-warnings', '.'),
  run('node', 'scripts/check-areas.mjs'),
  run('node', 'scripts/check-class-names.mjs'),
];
process.exitCode = results.every(Boolean) ? 0 : 1;

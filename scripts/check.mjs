// Types of every folder against the platform it runs on, then lint and format. Ends with 1 if anything fails.
import { spawnSync } from 'node:child_process';

const checks = [
  ['tsc', '-p', 'shared'],
  ['tsc', '-p', 'desktop'],
  ['tsc', '-p', 'app'],
  ['tsc', '-p', '.'],
  ['biome', 'check', '--error-on-warnings', '.'],
];

let failed = false;
for (const [command = '', ...args] of checks) {
  const { status } = spawnSync(command, args, {
    stdio: 'inherit',
    shell: process.platform === 'win32',
    env: { ...process.env, PATH: `node_modules/.bin:${process.env.PATH}` },
  });
  failed ||= status !== 0;
}
process.exitCode = failed ? 1 : 0;

// What must be on a machine before anything else runs. Uses nothing that has to be installed first.
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';

// Our configuration imports its neighbours as the rest of the code does, which Vite bundles and would rather not.
process.env.VITE_CONFIG_NATIVE_IGNORE_WARNING = 'true';

export const root = fileURLToPath(new URL('..', import.meta.url));

/**
 * @param {string} command
 * @param {string[]} args
 */
export function run(command, args) {
  const { status } = spawnSync(command, args, {
    cwd: root,
    stdio: 'inherit',
    shell: process.platform === 'win32',
  });
  return status === 0;
}

/** Ends the command with one sentence a person can act on. @param {string} message @returns {never} */
export function giveUp(message) {
  console.error(`\n${message}`);
  process.exit(1);
}

function installDependencies() {
  const lock = createHash('sha256')
    .update(readFileSync(join(root, 'package-lock.json')))
    .digest('hex');
  const stamp = join(root, 'node_modules/.installed-lock');
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === lock) return;
  console.log('Installing what Quillmoor is built with …');
  if (!run('npm', ['ci', '--no-audit', '--no-fund'])) {
    giveUp('The packages could not be installed: see the lines above, then try again.');
  }
  writeFileSync(stamp, lock);
}

/** Installs what is missing and answers the path of the browser that the application drives. */
export async function setUp() {
  installDependencies();
  const { findBrowser } = await import('../desktop/platform/chromium/find-browser.mjs');
  const found = findBrowser();
  if (found) return found;
  if (process.getuid?.() === 0 && existsSync('/etc/debian_version')) {
    console.log('Installing Chromium …');
    run('apt-get', ['update', '-qq']);
    run('apt-get', ['install', '-y', '-qq', '--no-install-recommends', 'chromium']);
  }
  return (
    findBrowser() ??
    giveUp('Quillmoor needs Chromium, Chrome or Edge: install one of them, or name it in QUILLMOOR_BROWSER.')
  );
}

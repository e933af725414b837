// Installs the packages and the browser if they are missing. Must not import any package itself.
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { findBrowser } from '../desktop/platform/chromium/find-browser.mjs';

// Turns off Vite's warning that its configuration files import others without a file extension.
process.env.VITE_CONFIG_NATIVE_IGNORE_WARNING = 'true';

export const root = join(import.meta.dirname, '..');

/**
 * Runs a command of the system or of an installed package. Returns whether it succeeded.
 *
 * @param {string} command
 * @param {string[]} args
 */
export function run(command, ...args) {
  const { status } = spawnSync(command, args, {
    cwd: root,
    stdio: 'inherit',
    shell: process.platform === 'win32',
    env: { ...process.env, PATH: join(root, 'node_modules/.bin') + delimiter + process.env.PATH },
  });
  return status === 0;
}

/** Exits with a message that tells the user what to do. @param {string} message @returns {never} */
function giveUp(message) {
  console.error(`\n${message}`);
  process.exit(1);
}

function installDependencies() {
  const lock = createHash('sha256')
    .update(readFileSync(join(root, 'package-lock.json')))
    .digest('hex');
  const stamp = join(root, 'node_modules/.installed-lock');
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === lock) return;
  console.log('Installing the packages …');
  if (!run('npm', 'ci')) {
    giveUp('The packages could not be installed: see the lines above, then try again.');
  }
  writeFileSync(stamp, lock);
}

function installBrowser() {
  if (process.getuid?.() !== 0 || !existsSync('/etc/debian_version')) return;
  console.log('Installing Chromium …');
  run('apt-get', 'update', '-qq');
  run('apt-get', 'install', '-y', '-qq', '--no-install-recommends', 'chromium');
}

/** Installs what is missing, and sets QUILLMOOR_BROWSER for all later steps. */
export function setUp() {
  installDependencies();
  if (!findBrowser()) installBrowser();
  process.env.QUILLMOOR_BROWSER =
    findBrowser() ??
    giveUp('Quillmoor needs Chromium, Chrome or Edge: install one of them, or name it in QUILLMOOR_BROWSER.');
}

import { spawn } from 'node:child_process';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { startChromiumPlatform } from '../platform/chromium/chromium-platform';
import { findBrowser } from '../platform/chromium/find-browser.mjs';
import { claimDataDir } from '../platform/single-instance';
import { installedVersions } from '../platform/updates/installed-versions';
import { readSettings } from '../settings';
import { startApplication } from './application';
import { showStartFailure } from './start-failure';
import { dataDirFailure, migrateUserData } from './user-data';

/** Arguments with which the installer only notifies the application of an event. It has to exit at once. */
const INSTALLER_HOOKS = [
  '--squirrel-install',
  '--squirrel-updated',
  '--squirrel-uninstall',
  '--squirrel-obsolete',
];

/** Argument that starts the version of the original installation, because a downloaded one failed to start. */
const AS_INSTALLED = '--as-installed';

const args = process.argv.slice(2);
const settings = readSettings(process.env, args);
migrateUserData(settings.dataDir);
if (!settings.isDevelopment && INSTALLER_HOOKS.includes(args[0] ?? '')) process.exit();

let startAnew: (() => Promise<void>) | null = null;
const releaseDataDir = await claimDataDir(settings.dataDir, args, async () => startAnew?.()).catch(
  (error: Error) => giveUp(error.message),
);
if (releaseDataDir !== null) await start(releaseDataDir);

async function giveUp(reason: string): Promise<never> {
  console.error(reason);
  await showStartFailure(reason, startChromiumPlatform, settings.browser).catch(console.error);
  process.exit(1);
}

async function start(release: () => void): Promise<void> {
  const failure = dataDirFailure(settings.dataDir);
  // On a full or read-only disk the browser would exit without a message, or lose the player's stored data.
  if (failure !== undefined) await giveUp(failure);
  if (findBrowser() === null) {
    // Check this before `tryNewer`: without a browser, a newer version would be counted as broken.
    await giveUp('Quillmoor needs Chromium, Chrome or Edge: install one of them, then start it again.');
  }
  const versions = installedVersions(join(settings.dataDir, 'versions'));
  const isOwnVersionWanted = settings.isDevelopment || args.includes(AS_INSTALLED);
  const newerVersion = isOwnVersionWanted ? null : versions.tryNewer(settings.version);
  if (newerVersion !== null) {
    // The newer version's main script runs in this process, too, and claims the data directory itself.
    release();
    return startVersion(newerVersion);
  }
  startAnew = await startApplication({
    settings,
    versions,
    buildDir: join(import.meta.dirname, '..'),
    startPlatform: startChromiumPlatform,
    exit: () => {
      release();
      process.exit();
    },
    startAgain: () => {
      release();
      startNextProcess();
    },
  });
}

async function startVersion(dir: string): Promise<void> {
  try {
    await import(pathToFileURL(join(dir, 'desktop/main.js')).href);
  } catch (error) {
    console.error(`[updater] ${dir} did not start:`, error);
    startNextProcess(AS_INSTALLED);
  }
}

/** Restarts the application. The new process chooses the version to run, unless `AS_INSTALLED` is passed. */
function startNextProcess(...more: string[]): never {
  const same = process.argv.slice(1).filter((arg) => arg !== AS_INSTALLED);
  spawn(process.execPath, [...same, ...more], { detached: true, stdio: 'ignore' }).unref();
  process.exit();
}

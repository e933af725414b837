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

/** With these the installer starts the application only to let it know. */
const INSTALLER_HOOKS = [
  '--squirrel-install',
  '--squirrel-updated',
  '--squirrel-uninstall',
  '--squirrel-obsolete',
];

/** Starts the version that was installed first: a newer one has just failed. */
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
  // The browser would end at once and say nothing, or lose what the player has stored.
  if (failure !== undefined) await giveUp(failure);
  if (findBrowser() === null) {
    // Tried without a browser, a newer version would count as one that doesn't work.
    await giveUp('Quillmoor needs Chromium, Chrome or Edge: install one of them, then start it again.');
  }
  const versions = installedVersions(join(settings.dataDir, 'versions'));
  const isOwnVersionWanted = settings.isDevelopment || args.includes(AS_INSTALLED);
  const newerVersion = isOwnVersionWanted ? null : versions.tryNewer(settings.version);
  if (newerVersion !== null) {
    // Its own main process claims the data directory for itself.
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

/** The next process chooses its version anew, unless it is told which. */
function startNextProcess(...more: string[]): never {
  const same = process.argv.slice(1).filter((arg) => arg !== AS_INSTALLED);
  spawn(process.execPath, [...same, ...more], { detached: true, stdio: 'ignore' }).unref();
  process.exit();
}

import { spawn } from 'node:child_process';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { startChromiumPlatform } from '../platform/chromium/chromium-platform';
import { claimDataDir } from '../platform/single-instance';
import { installedVersions } from '../platform/updates/installed-versions';
import { readSettings } from '../settings';
import { startApplication } from './application';
import { showStartFailure } from './start-failure';
import { migrateUserData } from './user-data';

/** With these the installer starts the application only to let it know. */
const INSTALLER_HOOKS = [
  '--squirrel-install',
  '--squirrel-updated',
  '--squirrel-uninstall',
  '--squirrel-obsolete',
];

const args = process.argv.slice(2);
const settings = readSettings(process.env, args);
if (!settings.isDevelopment && INSTALLER_HOOKS.includes(args[0] ?? '')) process.exit();

let showMainWindow: (() => Promise<void>) | null = null;
const releaseDataDir = await claimDataDir(settings.dataDir, args, async () => showMainWindow?.()).catch(
  async (error: Error) => {
    console.error(error.message);
    await showStartFailure(error.message, startChromiumPlatform, settings.browser).catch(console.error);
    process.exit(1);
  },
);
if (releaseDataDir !== null) await start(releaseDataDir);

async function start(release: () => void): Promise<void> {
  migrateUserData(settings.dataDir);
  const versions = installedVersions(join(settings.dataDir, 'versions'));
  const newerVersion = settings.isDevelopment ? null : versions.tryNewer(settings.version);
  if (newerVersion !== null) {
    // Its own main process claims the data directory for itself.
    release();
    return startVersion(newerVersion);
  }
  showMainWindow = await startApplication({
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
    startNextProcess();
  }
}

/** The next process chooses its version anew. */
function startNextProcess(): never {
  spawn(process.execPath, process.argv.slice(1), { detached: true, stdio: 'ignore' }).unref();
  process.exit();
}

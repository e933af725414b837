import { homedir } from 'node:os';
import { join } from 'node:path';
import type { PlatformOptions } from './platform/platform';
import type { UpdateSource } from './platform/updates/update-service';

declare const __APP_VERSION__: string;
declare const __SERVER_ORIGIN__: string;
declare const __DEV_ORIGIN__: string | null;

export interface Settings {
  version: string;
  isDevelopment: boolean;
  /** The origin of the development server; null in released builds. */
  devOrigin: string | null;
  /** The route that a development build opens first. It is appended to `devOrigin`. */
  devRoute: string;
  /** The service's origin for the main process. The page has its own setting. */
  serverOrigin: string;
  dataDir: string;
  updates: UpdateSource | null;
  /** Public key in base64 with which captures are encrypted, instead of that of the production service. */
  evidenceKey: string | null;
  browser: Pick<PlatformOptions, 'disableVideoOverlays' | 'remoteDebugging' | 'headless'>;
}

type Environment = Readonly<Record<string, string | undefined>>;

const DATA_ROOTS: Partial<Record<NodeJS.Platform, (env: Environment) => string>> = {
  darwin: () => join(homedir(), 'Library/Application Support'),
  win32: (env) => env.APPDATA || join(homedir(), 'AppData/Roaming'),
};

function userDataDir(env: Environment): string {
  if (env.QUILLMOOR_DATA_DIR) return env.QUILLMOOR_DATA_DIR;
  const root = DATA_ROOTS[process.platform]?.(env) ?? (env.XDG_CONFIG_HOME || join(homedir(), '.config'));
  return join(root, 'Quillmoor');
}

export function readSettings(env: Environment, args: readonly string[]): Settings {
  const serverOrigin = env.VITE_SERVER_URL || env.QUAVERN_SERVER_URL || __SERVER_ORIGIN__;
  const { QUILLMOOR_UPDATE_FEED: feed, QUILLMOOR_UPDATE_KEY: publicKey } = env;
  return {
    version: __APP_VERSION__,
    isDevelopment: __DEV_ORIGIN__ !== null,
    devOrigin: __DEV_ORIGIN__,
    devRoute: args.find((argument) => argument.startsWith('--route='))?.split('=')[1] ?? '',
    serverOrigin: serverOrigin.replace(/\/$/, ''),
    dataDir: userDataDir(env),
    updates: feed && publicKey ? { feed, publicKey } : null,
    evidenceKey: env.QUILLMOOR_EVIDENCE_KEY || null,
    browser: {
      disableVideoOverlays: env.QLMR_CAPTURE_DISABLE_DCOMP_OVERLAYS === '1',
      remoteDebugging: env.QUILLMOOR_REMOTE_DEBUGGING === '1',
      headless: env.QUILLMOOR_HEADLESS === '1',
    },
  };
}

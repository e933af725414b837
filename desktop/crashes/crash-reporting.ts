import { homedir, release, userInfo } from 'node:os';
import type { CrashSettings } from '#shared/bridge/protocol';
import { loadCrashReporterConfig, saveCrashReporterConfig } from './crash-config';
import { type CrashReporter, createCrashReporter } from './crash-reporter';
import { sendWith } from './send-report';

interface CrashReportingOptions {
  dataDir: string;
  serverOrigin: string;
  isDevelopment: boolean;
  version: string;
  /** Name and version of the browser; "" until it has started. */
  browserVersion(): string;
  fetch: typeof fetch;
}

export interface CrashReporting {
  reporter: CrashReporter;
  configure(settings: CrashSettings): void;
}

/**
 * Creates the crash reporter. `configure` turns it on or off, and in development sets the origin that receives the
 * reports.
 */
export function startCrashReporting(options: CrashReportingOptions): CrashReporting {
  const config = loadCrashReporterConfig(options.dataDir);
  let crashOrigin: string | null = null;

  const reporter = createCrashReporter({
    isEnabled: () => config.enabled,
    installId: config.installId,
    origin: () => crashOrigin ?? options.serverOrigin,
    environment: () => ({
      appVersion: options.version,
      platform: process.platform,
      osRelease: release(),
      browserVersion: options.browserVersion(),
      home: homedir(),
      userName: userName(),
    }),
    send: sendWith(options.fetch),
  });

  function configure({ enabled, serverOrigin }: CrashSettings): void {
    if (enabled !== config.enabled) {
      config.enabled = enabled;
      saveCrashReporterConfig(options.dataDir, config);
    }
    // In released builds the page must not redirect reports to another server.
    if (!options.isDevelopment || crashOrigin !== null || !serverOrigin) return;
    const { origin } = new URL(serverOrigin);
    if (origin !== options.serverOrigin) crashOrigin = origin;
  }

  return { reporter, configure };
}

/** Returns "" if the system has no entry for the user, as in some containers. */
function userName(): string {
  try {
    return userInfo().username;
  } catch {
    return '';
  }
}

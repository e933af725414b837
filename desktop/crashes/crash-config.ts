import { randomUUID } from 'node:crypto';
import { mkdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { isUuid } from '#shared/lib/ids';
import { isRecord } from '#shared/lib/records';
import { replaceFileSync } from '../files/write-file';

export interface CrashReporterConfig {
  /** A random id that groups the reports of one installation, without identifying the user. */
  installId: string;
  enabled: boolean;
}

const configFile = (dir: string) => join(dir, 'crash-reporter.json');

export function loadCrashReporterConfig(dir: string): CrashReporterConfig {
  const stored = readStoredConfig(dir);
  if (stored) return stored;
  const config = { installId: randomUUID(), enabled: true };
  saveCrashReporterConfig(dir, config);
  return config;
}

function readStoredConfig(dir: string): CrashReporterConfig | null {
  try {
    const config: unknown = JSON.parse(readFileSync(configFile(dir), 'utf8'));
    if (!isRecord(config) || !isUuid(config.installId)) return null;
    return { installId: config.installId, enabled: config.enabled !== false };
  } catch {
    return null;
  }
}

export function saveCrashReporterConfig(dir: string, config: CrashReporterConfig): void {
  try {
    mkdirSync(dir, { recursive: true });
    replaceFileSync(configFile(dir), JSON.stringify(config));
  } catch {
    // Ignored: reports work without the file, and the next start creates a new one.
  }
}

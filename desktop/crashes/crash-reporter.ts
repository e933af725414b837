/*
 * Turns a crash payload into a request and hands it to a send function, up to a maximum number per
 * reporter. The settings, origin and environment are read through functions at each report, so
 * later changes take effect without a new reporter. A caller can pass another send function for a
 * single report.
 */
import type { CrashPayload } from '#shared/bridge/protocol';
import { buildCrashRecord, type CrashEnvironment } from './crash-record';
import type { SendReport } from './send-report';

export const CRASH_MAX_SENDS = 10;
export const CRASH_SEND_TIMEOUT_MS = 5000;

export interface CrashReporterOptions {
  isEnabled(): boolean;
  installId: string;
  /** The origin of the service that receives the reports. */
  origin(): string;
  environment(): CrashEnvironment;
  send: SendReport;
  maxSends?: number;
  timeoutMs?: number;
}

export interface CrashReporter {
  /** Returns whether a report is being sent. Never throws, so that reporting can't cause further errors. */
  report(input: CrashPayload, send?: SendReport): boolean;
  sentCount(): number;
}

export function createCrashReporter(options: CrashReporterOptions): CrashReporter {
  const { maxSends = CRASH_MAX_SENDS, timeoutMs = CRASH_SEND_TIMEOUT_MS } = options;
  let sent = 0;

  function report(input: CrashPayload, send = options.send): boolean {
    if (!options.isEnabled() || sent >= maxSends) return false;
    // Counted before the record is built, so a report that fails below also uses up one of the
    // sends.
    sent += 1;
    try {
      const record = buildCrashRecord(options.installId, input, options.environment());
      // Nothing is awaited here: true means that the request was handed over, not that it arrived.
      send({
        url: `${options.origin()}/api/client-errors`,
        request: {
          method: 'POST',
          headers: { 'content-type': 'application/json' },
          credentials: 'omit',
          body: JSON.stringify(record),
        },
        timeoutMs,
      });
      return true;
    } catch {
      return false;
    }
  }

  return { report, sentCount: () => sent };
}

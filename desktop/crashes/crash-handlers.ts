import type { BridgeHandlers, ChannelsOf, CrashPayload, CrashSettings } from '#shared/bridge/protocol';
import { isRecord } from '#shared/lib/records';
import { isHttpUrl } from '#shared/lib/urls';
import type { CrashReporting } from './crash-reporting';

/** The message of errors whose details the browser hides from the page. `reportHiddenErrors` reports them in full. */
const HIDDEN_ERROR = 'Script error.';

const LONGEST_TEXT = 20_000;
const LONGEST_ORIGIN = 200;

export function crashHandlers({ reporter, configure }: CrashReporting): BridgeHandlers<ChannelsOf<'crash'>> {
  return {
    'crash:report': (payload) => {
      const input = validateCrashPayload(payload);
      return input !== null && input.message !== HIDDEN_ERROR && reporter.report(input);
    },
    'crash:configure': (value) => {
      const settings = parseCrashSettings(value);
      if (settings) configure(settings);
      return settings !== null;
    },
  };
}

/** Returns the payload with "" for missing fields, or null if a field is not a string or too long. */
export function validateCrashPayload(payload: unknown): CrashPayload | null {
  if (!isRecord(payload)) return null;
  const { name = '', message = '', stack = '', route = '' } = payload;
  const input = { name, message, stack, route };
  return isCrashPayload(input) ? input : null;
}

function isCrashPayload(input: Record<keyof CrashPayload, unknown>): input is CrashPayload {
  return Object.values(input).every((text) => typeof text === 'string' && text.length <= LONGEST_TEXT);
}

export function parseCrashSettings(settings: unknown): CrashSettings | null {
  if (!isRecord(settings) || typeof settings.enabled !== 'boolean') return null;
  const { enabled, serverOrigin = null } = settings;
  if (serverOrigin === null) return { enabled };
  return isHttpUrl(serverOrigin) && serverOrigin.length <= LONGEST_ORIGIN ? { enabled, serverOrigin } : null;
}

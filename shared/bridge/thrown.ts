import type { CrashPayload } from './protocol';

/** Converts a thrown value, which can be of any type, for a crash report. */
export function describeThrown(thrown: unknown): Omit<CrashPayload, 'route'> {
  if (!(thrown instanceof Error)) return { name: 'NonError', message: thrownText(thrown), stack: '' };
  return { name: thrown.name, message: thrown.message, stack: thrown.stack ?? '' };
}

function thrownText(thrown: unknown): string {
  if (typeof thrown === 'string') return thrown;
  try {
    return JSON.stringify(thrown) ?? String(thrown);
  } catch {
    return String(thrown);
  }
}

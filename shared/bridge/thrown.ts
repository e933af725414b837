import type { CrashPayload } from './protocol';

/** What was thrown, as crash reports tell it. Anything can be. */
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

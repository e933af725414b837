const UUID = /^[0-9a-f]{8}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{12}$/i;
const SAFE_ID = /^[A-Za-z0-9_-]{1,64}$/;

/** Checks the 8-4-4-4-12 form only, not the version and variant digits. */
export function isUuid(value: unknown): value is string {
  return typeof value === 'string' && UUID.test(value);
}

/** Whether the value can be put into a route or URL unescaped. */
export function isSafeId(value: unknown): value is string {
  return typeof value === 'string' && SAFE_ID.test(value);
}

/** An id taken from a deep link, or null if the text can't be an id. */
export function safeRouteId(value: unknown): string | null {
  return isSafeId(value) ? value : null;
}

/** A random id for something that is stored on this device only. */
export function newShortId(): string {
  return crypto.randomUUID().replaceAll('-', '').slice(0, 21);
}

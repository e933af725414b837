const UUID = /^[0-9a-f]{8}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{12}$/i;
const SAFE_ID = /^[A-Za-z0-9_-]{1,64}$/;

/** The 8-4-4-4-12 form in either letter case; version and variant digits are not looked at. */
export function isUuid(value: unknown): value is string {
  return typeof value === 'string' && UUID.test(value);
}

/** Whether the value can stand in a route or an address as it is, and means nothing else there. */
export function isSafeId(value: unknown): value is string {
  return typeof value === 'string' && SAFE_ID.test(value);
}

/** An id out of a deep link, or null for text that can't be one. */
export function safeRouteId(value: unknown): string | null {
  return isSafeId(value) ? value : null;
}

/** For what a player keeps on this device. */
export function newShortId(): string {
  return crypto.randomUUID().replaceAll('-', '').slice(0, 21);
}

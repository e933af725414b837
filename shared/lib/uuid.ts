const UUID = /^[0-9a-f]{8}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{12}$/i;

/** The 8-4-4-4-12 form in either letter case; version and variant digits are not looked at. */
export function isUuid(value: unknown): value is string {
  return typeof value === 'string' && UUID.test(value);
}

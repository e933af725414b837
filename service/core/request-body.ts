import type { Context } from 'hono';
import { isRecord, type UnknownRecord } from '#shared/lib/records';

/** The fields of a JSON body, unchecked; none when it is anything but a record. */
export async function bodyFields(c: Context): Promise<UnknownRecord> {
  const body: unknown = await c.req.json().catch(() => null);
  return isRecord(body) ? body : {};
}

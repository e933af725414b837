import type { Context } from 'hono';
import { epochMsOrNull } from '#shared/lib/dates';
import { type Read, read, type Schema } from '#shared/lib/reading';
import { isRecord, type UnknownRecord } from '#shared/lib/records';
import { Refusal } from './refusal';

/** The fields of a JSON body, unchecked; none when it is anything but a record. */
export async function bodyFields(c: Context): Promise<UnknownRecord> {
  const body: unknown = await c.req.json().catch(() => null);
  return isRecord(body) ? body : {};
}

/** What the schema makes of a JSON body. One that is broken as a whole is refused. */
export async function readBody<S extends Schema>(c: Context, schema: S): Promise<Read<S>> {
  const { success, output } = read(schema, await bodyFields(c));
  if (!success) throw new Refusal(400, 'Something is missing.');
  return output;
}

/** The ISO text of a moment; null when none is given. What is no date, or one of another age, is refused. */
export function readTime(value: unknown): string | null {
  if (value === null || value === undefined) return null;
  const time = epochMsOrNull(value);
  if (time === null) throw new Refusal(400, 'That date is not valid.');
  return new Date(time).toISOString();
}

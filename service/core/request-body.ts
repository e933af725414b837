import type { Context } from 'hono';
import { epochMsOrNull } from '#shared/lib/dates';
import { type Read, read, type Schema } from '#shared/lib/reading';
import { isRecord, type UnknownRecord } from '#shared/lib/records';
import { Refusal } from './refusal';

/** The fields of a JSON body, unchecked; empty when the body isn't a JSON object. */
export async function bodyFields(c: Context): Promise<UnknownRecord> {
  const body: unknown = await c.req.json().catch(() => null);
  return isRecord(body) ? body : {};
}

/** A JSON body as the schema reads it. Refuses a body that the schema can't read at all. */
export async function readBody<S extends Schema>(c: Context, schema: S): Promise<Read<S>> {
  const { success, output } = read(schema, await bodyFields(c));
  if (!success) throw new Refusal(400, 'Something is missing.');
  return output;
}

/** An ISO date-time, or null when none is given. Refuses invalid dates and years far in the past or future. */
export function readTime(value: unknown): string | null {
  if (value === null || value === undefined) return null;
  const time = epochMsOrNull(value);
  if (time === null) throw new Refusal(400, 'That date is not valid.');
  return new Date(time).toISOString();
}

import type { Context } from 'hono';
import { clamp } from '#shared/lib/numbers';
import { type Point, pointOfPostalCode } from './places';

const PAGE_SIZE = 20;
const PAGE_SIZE_MAX = 60;

/** A numeric query parameter, or null when it is missing or not a number. */
export function queryNumber(c: Context, name: string): number | null {
  const value = Number.parseFloat(c.req.query(name) ?? '');
  return Number.isFinite(value) ? value : null;
}

/** The centre of a nearby search: coordinates, else a postal code. */
export function originOf(c: Context): Point | null {
  const [lat, lng] = [queryNumber(c, 'lat'), queryNumber(c, 'lng')];
  return lat !== null && lng !== null ? { lat, lng } : pointOfPostalCode(c.req.query('zip'));
}

/** The requested page of the results; pages are counted from 1. */
export function pageOf<T>(
  c: Context,
  found: readonly T[],
  usualSize = PAGE_SIZE,
): { items: T[]; pageSize: number } {
  const pageSize = clamp(Math.trunc(queryNumber(c, 'pageSize') ?? usualSize), 1, PAGE_SIZE_MAX);
  const page = Math.max(1, Math.trunc(queryNumber(c, 'page') ?? 1));
  return { items: found.slice((page - 1) * pageSize, page * pageSize), pageSize };
}

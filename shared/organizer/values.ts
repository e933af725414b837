import { numberOr } from '#shared/lib/numbers';

const ROUTE_ID = /^[A-Za-z0-9_-]{1,64}$/;

/** An id out of a deep link, or null for text that can't be one. */
export function safeRouteId(value: unknown): string | null {
  return typeof value === 'string' && ROUTE_ID.test(value) ? value : null;
}

export function finiteOrNull(value: unknown): number | null {
  return numberOr(value, null);
}

export function pluralWord(count: number, singular: string, plural: string): string {
  return count === 1 ? singular : plural;
}

import { isTextSize } from '#shared/displays/screen-choices';
import { wrapIndex } from '#shared/lib/lists';
import { finiteOrNull } from '#shared/lib/numbers';
import { ownValue } from '#shared/lib/records';

const PAGE_MS = 10_000;

/** The number of rows per page, by orientation and text size. */
const ROWS_PER_PAGE = {
  landscape: { s: 17, m: 14, l: 11 },
  portrait: { s: 36, m: 30, l: 26 },
} as const;

export interface PageSlice<T> {
  rows: T[];
  /** Counted from 1. */
  page: number;
  pages: number;
}

export function rowsPerPage(orientation: unknown, textSize: unknown): number {
  const sizes =
    ownValue<Record<'s' | 'm' | 'l', number>>(ROWS_PER_PAGE, orientation) ?? ROWS_PER_PAGE.landscape;
  return sizes[isTextSize(textSize) ? textSize : 'm'];
}

/** The current page of a long list. It follows from the clock, so that all screens change pages at the same moment. */
export function pageRows<T>(list: readonly T[], perPage: unknown, now: unknown): PageSlice<T> {
  const rows = Array.isArray(list) ? list : [];
  const size = Math.max(1, Math.floor(finiteOrNull(perPage) ?? 1));
  const pages = Math.max(1, Math.ceil(rows.length / size));
  const index = wrapIndex(0, pages, Math.floor((finiteOrNull(now) ?? 0) / PAGE_MS));
  return { rows: rows.slice(index * size, (index + 1) * size), page: index + 1, pages };
}

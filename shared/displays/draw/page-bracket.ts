import type { DisplayBracket } from '#shared/displays/model/display-tournament';
import type { ScreenOrientation } from '#shared/displays/screen-choices';
import { isOneOf } from '#shared/lib/records';
import { type PageSlice, pageRows } from './page-rows';

/** A bracket with more matches in its first round doesn't fit on the screen as a whole. */
const WHOLE_BRACKET_MATCHES = 16;
const COLUMN_MATCHES = { landscape: 8, portrait: 12 } as const;

export interface BracketWindow {
  bracket: DisplayBracket | null;
  /** Null if everything fits on one page. */
  slice: PageSlice<unknown> | null;
}

/** The part of a large bracket that matters now: the current round with the ones before and after it. */
export function pageBracket(
  bracket: DisplayBracket | null,
  orientation: ScreenOrientation,
  now: number,
): BracketWindow {
  const columns = bracket?.columns ?? [];
  if (!bracket || (columns[0]?.matches.length ?? 0) <= WHOLE_BRACKET_MATCHES) return { bracket, slice: null };

  const unfinished = columns.findIndex(({ matches }) =>
    matches.some(({ status }) => !isOneOf(['final', 'bye'], status)),
  );
  const current = unfinished < 0 ? columns.length - 1 : unfinished;
  const first = Math.max(0, current - 1);
  const shown = columns.slice(first, current + 2);
  const room = COLUMN_MATCHES[orientation];
  if (shown.every(({ matches }) => matches.length <= room)) {
    return { bracket: { ...bracket, columns: shown }, slice: null };
  }

  const hasPrevious = first < current;
  const slice = pageRows(columns[current]?.matches ?? [], hasPrevious ? room / 2 : room, now);
  const start = (slice.page - 1) * (hasPrevious ? room / 2 : room);
  const end = start + slice.rows.length;
  const paged = shown.map(({ title, matches }, index) => {
    const step = first + index - current;
    const [from, to] =
      step < 0 ? [start * 2, end * 2] : step > 0 ? [Math.floor(start / 2), Math.ceil(end / 2)] : [start, end];
    return { title, matches: matches.slice(from, to) };
  });
  return { bracket: { ...bracket, columns: paged }, slice };
}

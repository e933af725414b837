/*
 * Loads the sets, card pages and short rules of a game from the catalog endpoints and keeps the
 * answers in three maps shared by the whole module. A fetch function derives a key from its
 * arguments and gives `cachedRequest` a closure that asks the server through `askCatalog`. Two of
 * the functions also wrap the resulting promise in `withAbort`.
 */
import { TcgCardPage, TcgQuickRef, TcgSet } from '#shared/api/cards';
import { MINUTE_MS } from '#shared/lib/dates';
import { list, type Read, type Schema } from '#shared/lib/reading';
import { compareCodeUnits, sortedBy } from '#shared/lib/sorting';
import { callService, isRefusal } from '../../../core/api/call-service';
import { type AnswerCache, cachedRequest, withAbort } from '../../../core/async/cached-request';

/** The number of cards per page in the lookup and in its requests. */
export const CARD_LOOKUP_PAGE_SIZE = 6;

const SETS_LIFETIME_MS = 30 * MINUTE_MS;
const CARDS_LIFETIME_MS = 10 * MINUTE_MS;
/** Limits the memory used during a long match with many searches. */
const CARD_PAGES_MAX = 300;

export class TcgCatalogError extends Error {
  override readonly name = 'TcgCatalogError';
  readonly status: number;

  constructor(status: number) {
    super(`TCG catalog request failed with status ${status}`);
    this.status = status;
  }
}

export type FoundCards = Pick<TcgCardPage, 'total' | 'cards'>;

interface CardQuery {
  q?: string;
  /** The code of a set. */
  set?: string;
  page: number;
}

const sets: AnswerCache<TcgSet[]> = new Map();
const cards: AnswerCache<FoundCards> = new Map();
const quickRefs: AnswerCache<TcgQuickRef> = new Map();

async function askCatalog<S extends Schema>(slug: string, path: string, schema: S): Promise<Read<S>> {
  try {
    return await callService(`/api/tcg/${encodeURIComponent(slug)}/${path}`, schema);
  } catch (error) {
    // Refusals carry a status, which callers can read from the new error. Other errors are thrown
    // on unchanged.
    throw isRefusal(error) ? new TcgCatalogError(error.status) : error;
  }
}

/** Newest first. Sets without a date come last. */
function newestFirst(found: readonly TcgSet[]): TcgSet[] {
  // The swapped arguments make the order descending, which also moves the fallback for a missing
  // date to the end.
  return sortedBy(found, (a, b) => compareCodeUnits(b.releasedAt ?? '', a.releasedAt ?? ''));
}

export function fetchTcgSets(slug: string, signal?: AbortSignal): Promise<TcgSet[]> {
  const request = async () => newestFirst(await askCatalog(slug, 'sets', list(TcgSet)));
  // The signal goes to `withAbort` and not into the request, because the answer is kept for later
  // callers too.
  return withAbort(cachedRequest(sets, `sets:${slug}`, SETS_LIFETIME_MS, request), signal);
}

export function fetchTcgCards(slug: string, query: CardQuery, signal?: AbortSignal): Promise<FoundCards> {
  const { page } = query;
  const [q, set] = [query.q?.trim() ?? '', query.set?.trim() ?? ''];
  // Whatever changes the answer must be part of this key; the page size is constant and can be
  // left out. Lower case lets "Goose" and "goose" share an entry, though the request sends `q` as
  // typed.
  const key = `cards:${slug}|set=${set}|q=${q.toLowerCase()}|page=${page}`;
  const request = async () => {
    const params = new URLSearchParams({ page: String(page), pageSize: String(CARD_LOOKUP_PAGE_SIZE) });
    if (q) params.set('q', q);
    if (set) params.set('set', set);
    const { total, cards: found } = await askCatalog(slug, `cards?${params}`, TcgCardPage);
    return { total, cards: found };
  };
  return withAbort(cachedRequest(cards, key, CARDS_LIFETIME_MS, request, CARD_PAGES_MAX), signal);
}

/** The short version of a game's rules. */
export function fetchTcgQuickRef(slug: string): Promise<TcgQuickRef> {
  return cachedRequest(quickRefs, `quickref:${slug}`, Infinity, () =>
    askCatalog(slug, 'quickref', TcgQuickRef),
  );
}

import { broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { shopPath } from '#modules/kit/frame/shop-path';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { StoreSummary, type StoreTournament } from '#shared/api/store-summary';

/** Starts with the answer that another page has already loaded. */
export const known = kept(({ cache }: StoreVisit) => {
  const last = cache.get('summary');
  return {
    /** Null until loaded. */
    summary: last && broughtBy(last, StoreSummary),
    hasFailed: false,
  };
});

/** Uses the cached answer if there is one. Changes that affect the summary must invalidate it. */
export async function loadSummary(visit: StoreVisit): Promise<void> {
  const { frame, cache } = visit;
  const own = known(visit);
  if (own.summary && cache.get('summary')?.ok) return;
  const answer = await frame.ask(cache.load('summary', shopPath(visit.shopId, 'hub-summary')), 'summary');
  if (!answer) return;
  const summary = broughtBy(answer, StoreSummary);
  own.summary = summary ?? own.summary;
  own.hasFailed = !summary;
}

export function shopName(visit: StoreVisit): string {
  return visit.shop.name || known(visit).summary?.shop.name || 'Your shop';
}

export function knownTournament(visit: StoreVisit, id: string): StoreTournament | undefined {
  return known(visit).summary?.tournaments.find((tournament) => tournament.id === id);
}

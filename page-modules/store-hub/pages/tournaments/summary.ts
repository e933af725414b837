import { broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import type { HubVisit } from '#modules/store-hub/hub-page';
import { shopPath } from '#modules/store-hub/shop-path';
import { HubSummary, type HubTournament } from '#shared/api/hub-summary';

/** Begins with what other pages have loaded. */
export const known = kept(({ cache }: HubVisit) => {
  const last = cache.get('summary');
  return {
    /** Null until it has come. */
    summary: last && broughtBy(last, HubSummary),
    hasFailed: false,
  };
});

/** Asks the service unless another page has asked already. Whatever changes it has the cache forget it. */
export async function loadSummary(visit: HubVisit): Promise<void> {
  const { frame, cache } = visit;
  const own = known(visit);
  if (own.summary && cache.get('summary')?.ok) return;
  const answer = await frame.ask(cache.load('summary', shopPath(visit, 'hub-summary')), 'summary');
  if (!answer) return;
  const summary = broughtBy(answer, HubSummary);
  own.summary = summary ?? own.summary;
  own.hasFailed = !summary;
}

export function shopName(visit: HubVisit): string {
  return visit.shop.name || known(visit).summary?.shop.name || 'Your shop';
}

export function knownTournament(visit: HubVisit, id: string): HubTournament | undefined {
  return known(visit).summary?.tournaments.find((tournament) => tournament.id === id);
}

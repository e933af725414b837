import { HubSummary, type HubTournament } from '#shared/api/hub-summary';
import type { HubVisit } from '#shared/storehub-ui/hub-page';
import { shopPath } from '#shared/storehub-ui/shop-path';
import { broughtBy } from '#shared/ui/page-module/host-api';
import { kept } from '#shared/ui/page-module/kept';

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

/*
 * Loads the shop's summary through the visit's cache and draws a card for each of its tournaments.
 * Until `load` has stored a summary, `draw` shows a skeleton instead.
 */
import { HubSummary } from '#shared/api/hub-summary';
import { html } from '#shared/lib/markup';
import type { HubPage, HubVisit } from '#shared/storehub-ui/hub-page';
import { card, pageHead, skeleton } from '#shared/storehub-ui/kit/pieces';
import { broughtBy } from '#shared/ui/page-module/host-api';
import { kept } from '#shared/ui/page-module/kept';

const own = kept((_: HubVisit) => ({ summary: null as HubSummary | null }));

async function load(visit: HubVisit): Promise<void> {
  const path = `/shops/${encodeURIComponent(visit.shopId)}/hub-summary`;
  const answer = await visit.frame.ask(visit.cache.load('summary', path), 'summary');
  // No answer leaves the earlier summary standing. An answer that can't be read replaces it with
  // nothing, and the skeleton comes back.
  if (answer) own(visit).summary = broughtBy(answer, HubSummary);
}

export const overview: HubPage = {
  draw(visit) {
    const { summary } = own(visit);
    return html`
      ${pageHead('Welcome back', `Here’s what’s happening at ${visit.shop.name || 'your shop'}.`)}
      ${summary ? summary.tournaments.map(({ id, name }) => card(name, { key: id })) : skeleton(3)}`;
  },
  load,
};

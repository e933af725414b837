import { kept } from '#modules/kit/frame/kept';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import type { Section, ShopVisit, Visit } from '#modules/organizer-hub/hub';
import { html } from '#shared/lib/markup';

/**
 * The note belongs to a visit and reads "empty" until `look` has its answer.
 */
const notes = kept((_: Visit) => ({ text: 'empty' }));

const on = pageEvents<ShopVisit>()({
  actions: {
    go: ({ view, shopId }: { view: string; shopId: string }, visit) => visit.go('shop', view, { shopId }),

    async look(_, visit) {
      const answer = await visit.frame.ask(visit.host.api('GET', '/view'));
      // Without an answer the text becomes "saw undefined", so a test can tell this from a request
      // that was never made.
      notes(visit).text = `saw ${answer?.data}`;
    },
  },
});

/** A section that shows its own place and links to others. */
const signpost: Section = {
  draw: (visit) => html`
    at ${visit.place.view} of ${visit.shop.name}, ${notes(visit).text}
    ${button('Look', { on: on.action('look') })}
    ${button('Billing', { on: on.action('go', { view: 'billing', shopId: '' }) })}
    ${button('Feed', { on: on.action('go', { view: 'feed', shopId: '' }) })}
    ${button('Other shop', { on: on.action('go', { view: 'billing', shopId: 's2' }) })}`,
  on: [on],
};

const admin: Section<Visit> = { draw: ({ place }) => `administration: ${place.view || 'start'}` };

/**
 * Counts for as long as this module stays loaded, not per mount: calls 1 and 2 throw, call 3 and
 * later ones return the section.
 */
let tries = 0;

/** Fails to load at the first two attempts. */
async function lateSection(): Promise<Section> {
  tries += 1;
  if (tries > 2) return signpost;
  throw new Error('The file is missing');
}

/** Replace the real sections in tests of the hub itself. */
export const signposts = {
  shop: {
    'shop/staff': async () => signpost,
    'shop/billing': async () => signpost,
    'shop/late': lateSection,
  },
  tabs: { admin: async () => admin },
};

import { pageEvents } from '#modules/kit/frame/page-events';
import { type ButtonOptions, button } from '#modules/kit/pieces/button';
import type { Visit } from './hub';

/** A place in the hub, as a control names it. */
interface Destination {
  tab: string;
  view: string;
  id?: string;
  shop?: string;
}

/** Leads elsewhere in the hub, from its own tabs and from any of its sections. */
export const hubNav = pageEvents<Pick<Visit, 'open'>>()({
  actions: {
    tab: ({ tab }: { tab: string }, { open }) => open(tab),
    nav: ({ tab, view, id, shop }: Destination, { open }) => open(tab, view, { id, shopId: shop }),
  },
});

export function navButton(label: string, to: Destination, look: Omit<ButtonOptions, 'on' | 'href'> = {}) {
  return button(label, { ...look, on: hubNav.action('nav', { id: '', shop: '', ...to }) });
}

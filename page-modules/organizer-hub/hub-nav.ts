import { pageEvents } from '#modules/kit/frame/page-events';
import { type ButtonOptions, button } from '#modules/kit/pieces/button';
import type { Visit } from './hub';

/** A place in the hub, as data attributes of a control. */
interface Destination {
  tab: string;
  view: string;
  id?: string;
  shop?: string;
}

/** Handlers of navigation buttons in the tabs and all sections. */
export const hubNav = pageEvents<Pick<Visit, 'open'>>()({
  actions: {
    tab: ({ tab }: { tab: string }, { open }) => open(tab),
    nav: ({ tab, view, id, shop }: Destination, { open }) => open(tab, view, { id, shopId: shop }),
  },
});

export function navButton(label: string, to: Destination, look: Omit<ButtonOptions, 'on' | 'href'> = {}) {
  return button(label, { ...look, on: hubNav.action('nav', { id: '', shop: '', ...to }) });
}

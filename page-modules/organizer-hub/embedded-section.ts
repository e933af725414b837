import { attempt } from '#modules/kit/frame/host-api';
import { empty } from '#modules/kit/pieces/notices';
import { html } from '#shared/lib/markup';
import { ownValue, recordOf } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { currentShop, type SectionPart, type ShopVisit } from './hub';
import type { HubKind } from './hub-controller';
import { type HubMountOptions, type PlaceParams, richClass } from './hub-host';
import { SHOP_SECTIONS } from './section-table';

export interface SectionMountOptions extends HubMountOptions {
  section: {
    tab: 'shop' | 'events';
    shopId: string;
    view?: string | null;
    id?: string | null;
    /** Further views of the tab that may be shown in place of the first. */
    views?: readonly string[];
  };
  /** Called when the user wants to go to another tab, view or shop. */
  onLeave?(tab: string, view: string | null, params: PlaceParams): void;
}

/** An empty section, for views without one. */
const nothing: SectionPart = async () => ({ draw: () => null });

/** A single section of a shop, for pages of the host. */
export function embeddedSection(options: SectionMountOptions | null | undefined): HubKind<ShopVisit> {
  const { section, onLeave } = recordOf(options);
  const { tab, shopId, view, id, views } = recordOf(section);
  if ((tab !== 'shop' && tab !== 'events') || !textOf(shopId)) {
    throw new Error('organizerHub.mountSection requires section.tab (shop|events) and section.shopId');
  }
  const start = { tab, view: textOf(view), id: textOf(id), shopId: textOf(shopId) };
  const shown = new Set([start.view, ...(views ?? [])]);
  return {
    start,
    sectionAt: (place) => ownValue(SHOP_SECTIONS, `${place.tab}/${place.view}`) ?? nothing,
    reach(wish) {
      const place = wish.shopId ? wish : { ...wish, shopId: start.shopId };
      if (place.tab === tab && shown.has(place.view) && place.shopId === start.shopId) return place;
      attempt(onLeave, wish.tab, wish.view || null, { id: wish.id || null, shopId: wish.shopId || null });
      return null;
    },
    complete(visit) {
      const shop = currentShop(visit);
      return shop ? Object.assign(visit, { shop }) : null;
    },
    drawClosed: () => empty('This shop is not available to you.', { title: 'Shop not found' }),
    draw: ({ host }, body) => html`
      <div class="qlmr-oh qlmr-oh--embed${richClass(host)}" data-surface="${host.surface}">${body}</div>`,
  };
}

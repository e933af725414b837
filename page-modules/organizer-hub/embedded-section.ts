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
    /** What it may show without leaving the page. */
    views?: readonly string[];
  };
  /** Told of a wish to go where this section doesn't lead. */
  onLeave?(tab: string, view: string | null, params: PlaceParams): void;
}

/** Stands at a view that has no section of its own. */
const nothing: SectionPart = async () => ({ draw: () => null });

/** A section about one shop, in a page of somebody else's. */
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

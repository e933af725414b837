import type { PageEvents } from '#modules/kit/frame/page-events';
import type { PageFrame } from '#modules/kit/frame/page-frame';
import type { Content } from '#modules/kit/pieces/button';
import type { HubShop, OrganizerHubRecord } from '#shared/api/organizer-hub';
import type { ShopAction } from '#shared/permissions/action-labels';
import type { HubHost, PlaceParams } from './hub-host';

/** Where a hub stands. What it has nothing of is "". */
export interface Place {
  tab: string;
  view: string;
  id: string;
  shopId: string;
}

/**
 * A section that is open: what it draws, and what its handlers are given. Each move begins another, so that what
 * belongs to the one before can't reach the next.
 */
export interface Visit {
  readonly host: HubHost;
  readonly frame: PageFrame;
  readonly place: Place;
  /** The newest that has come. */
  record: OrganizerHubRecord;
  /** Goes elsewhere, in the host's address too. */
  go(tab: string, view?: string | null, params?: PlaceParams): void;
  /** The same for whoever presses a tab, who may yet stay for the sake of what is unsaved. */
  open(tab: string, view?: string, params?: PlaceParams): void;
  /** Loads the newest record. When none comes the last one stays. */
  refresh(): Promise<void>;
}

/** The same for a section about one shop. */
export interface ShopVisit extends Visit {
  /** With what the viewer may do there. */
  shop: HubShop;
}

/** A folder of its own: what it shows, what its controls do and what it loads. */
export interface Section<Given extends Visit = ShopVisit> {
  draw(visit: Given): Content;
  /** The tables of its controls. */
  on?: readonly PageEvents<Given>[];
  /** Loads what it shows beside the record, whenever it is opened. */
  enter?(visit: Given): unknown;
  /** Loads what may have changed, whenever the record came anew while it's open. */
  follow?(visit: Given): unknown;
  /** Ends what would go on, and forgets what must not stay, when another place is shown or the hub goes. */
  leave?(visit: Given): void;
  /** The question before something unsaved is lost; null when nothing would be. */
  unsaved?(visit: Given): string | null;
  /** Shown again as it was left, with all that it keeps. */
  stays?: true;
}

/** Brings a section, which comes when it is first opened. */
export type SectionPart<Given extends Visit = ShopVisit> = () => Promise<Section<Given>>;

/** The shop at which the hub stands, if it is one of the viewer's. */
export function currentShop({ record, place }: Pick<Visit, 'record' | 'place'>): HubShop | undefined {
  return record.shops.find(({ id }) => id === place.shopId);
}

/** Where the service answers about the shop: `shopPath(visit, '/staff')`. */
export function shopPath({ shop }: Pick<ShopVisit, 'shop'>, rest = ''): string {
  return `/shops/${encodeURIComponent(shop.id)}${rest}`;
}

/** Whether the viewer may do this at the shop. No control is drawn without it, and the service checks again. */
export function shopAllows(shop: Pick<HubShop, 'viewerCan'> | undefined, action: ShopAction): boolean {
  return shop?.viewerCan.includes(action) ?? false;
}

import type { PageEvents } from '#modules/kit/frame/page-events';
import type { PageFrame } from '#modules/kit/frame/page-frame';
import type { Content } from '#modules/kit/pieces/button';
import type { HubShop, OrganizerHubRecord } from '#shared/api/organizer-hub';
import type { ShopAction } from '#shared/permissions/action-labels';
import type { HubHost, PlaceParams } from './hub-host';

/** A location in the hub. Missing parts are "". */
export interface Place {
  tab: string;
  view: string;
  id: string;
  shopId: string;
}

/**
 * The context of an open section and its handlers. Each navigation creates a new one, so that late answers and state of
 * the previous section can't affect the next.
 */
export interface Visit {
  readonly host: HubHost;
  readonly frame: PageFrame;
  readonly place: Place;
  /** The latest loaded record. */
  record: OrganizerHubRecord;
  /** Navigates, and updates the host's URL. */
  go(tab: string, view?: string | null, params?: PlaceParams): void;
  /** Like `go`, but asks first if there is unsaved input. Use it for controls. */
  open(tab: string, view?: string, params?: PlaceParams): void;
  /** Reloads the record. After an error the old one stays. */
  refresh(): Promise<void>;
}

/** The context of a section about a shop. */
export interface ShopVisit extends Visit {
  /** Includes the viewer's permissions. */
  shop: HubShop;
}

/** A section of the hub. */
export interface Section<Given extends Visit = ShopVisit> {
  draw(visit: Given): Content;
  /** The handler tables of its controls. */
  on?: readonly PageEvents<Given>[];
  /** Called each time the section is opened, to load data that isn't in the record. */
  load?(visit: Given): unknown;
  /** Called when the record was reloaded while the section is open. */
  follow?(visit: Given): unknown;
  /** Called when the section or the hub is closed, to stop what is running and delete sensitive data. */
  leave?(visit: Given): void;
  /** The question to ask before unsaved input is discarded, or null if there is none. */
  unsaved?(visit: Given): string | null;
  /** Keeps the same `Visit`, and so the section's state, when it is opened again. */
  stays?: true;
}

/** Loads the code of a section. */
export type SectionPart<Given extends Visit = ShopVisit> = () => Promise<Section<Given>>;

/** The shop of the current place, if the viewer is on its staff. */
export function currentShop({ record, place }: Pick<Visit, 'record' | 'place'>): HubShop | undefined {
  return record.shops.find(({ id }) => id === place.shopId);
}

/**
 * Whether the viewer may do this. It only decides which controls are drawn: the service checks every request itself.
 */
export function shopAllows(shop: Pick<HubShop, 'viewerCan'> | undefined, action: ShopAction): boolean {
  return shop?.viewerCan.includes(action) ?? false;
}

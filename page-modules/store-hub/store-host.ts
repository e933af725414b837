import { type ServiceApi, serviceApi } from '#modules/kit/frame/edits';
import { attempt, type HostApi, type HostUpload, hostRequest } from '#modules/kit/frame/host-api';
import type { HubMountOptions } from '#modules/organizer-hub/hub-host';
import type { ConsoleMountOptions } from '#modules/tournament-console/console-host';
import { isRecord, recordOf } from '#shared/lib/records';
import type { StoreHubPageId, StoreHubParams } from '#shared/links/store-hub-routes';
import type { StoreHubLinks } from './kit/links';

/** What a host may give the store hub. */
export interface StoreHubMountOptions {
  surface?: string;
  /** Of the service, for the pictures that its data names. */
  assetOrigin?: string;
  shopId?: string | null;
  page?: string | null;
  params?: StoreHubParams;
  /** Paths begin below the service's `/api`. */
  api?: HostApi;
  upload?: HostUpload;
  viewer?: { id: string | null };
  nav?: {
    links?: StoreHubLinks;
    /** Told where the hub stands after each move, for the host's address. */
    go?(page: StoreHubPageId, params: StoreHubParams, shopId: string): void;
    /** Answers whether it opened the address in the player's browser. */
    openExternal?(url: string): boolean;
  };
  /** For the sections of the organizers' hub that pages embed. */
  hubOptions?: HubMountOptions;
  /** For the tournament console within the hub. */
  consoleOptions?: ConsoleMountOptions;
  onShopChange?(shop: object): void;
}

const SURFACES = ['mobile', 'desktop'] as const;

/** What the hub and its pages have of the host, safe to use: what it leaves out or gets wrong has a value here. */
export interface HostServices {
  api: ServiceApi;
  upload: HostUpload;
  surface: (typeof SURFACES)[number] | 'app';
  viewer: { id: string | null };
  links: StoreHubLinks;
  openExternal: ((url: string) => boolean) | null;
  hubOptions: HubMountOptions;
  consoleOptions?: ConsoleMountOptions;
}

/** Who is told what becomes of the hub. */
export interface StoreListener {
  moved(page: StoreHubPageId, params: StoreHubParams, shopId: string): void;
  shopDrawn(shop: object): void;
}

export function hostServices(options: StoreHubMountOptions): HostServices {
  const { api, upload, surface, viewer, hubOptions, consoleOptions } = options;
  const { links, openExternal } = recordOf(options.nav);
  return {
    api: serviceApi(api),
    upload: hostRequest(upload),
    surface: SURFACES.find((name) => name === surface) ?? 'app',
    viewer: isRecord(viewer) ? viewer : { id: null },
    links: recordOf(links),
    openExternal: typeof openExternal === 'function' ? openExternal : null,
    hubOptions: recordOf(hubOptions),
    ...(isRecord(consoleOptions) && { consoleOptions }),
  };
}

export function storeListener({ nav, onShopChange }: StoreHubMountOptions): StoreListener {
  return {
    moved: (...place) => attempt(recordOf(nav).go, ...place),
    shopDrawn: (shop) => attempt(onShopChange, shop),
  };
}

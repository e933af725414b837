import { type ServiceApi, serviceApi } from '#modules/kit/frame/edits';
import { attempt, type HostApi, type HostUpload, hostRequest } from '#modules/kit/frame/host-api';
import type { HubMountOptions } from '#modules/organizer-hub/hub-host';
import type { ConsoleMountOptions } from '#modules/tournament-console/console-host';
import { isRecord, recordOf } from '#shared/lib/records';
import type { StoreHubPageId, StoreHubParams } from '#shared/links/store-hub-routes';
import type { StoreHubLinks } from './kit/links';

/** The options that a host passes to `storeHub.mount`. */
export interface StoreHubMountOptions {
  surface?: string;
  /** Origin of the service, for uploaded pictures. */
  assetOrigin?: string;
  shopId?: string | null;
  page?: string | null;
  params?: StoreHubParams;
  /** Paths are relative to `/api` of the service. */
  api?: HostApi;
  upload?: HostUpload;
  viewer?: { id: string | null };
  nav?: {
    links?: StoreHubLinks;
    /** Called after each navigation, so that the host can update its URL. */
    go?(page: StoreHubPageId, params: StoreHubParams, shopId: string): void;
    /** Opens a URL in the player's browser. Returns false if it doesn't handle it. */
    openExternal?(url: string): boolean;
  };
  /** Options for embedded sections of the organizers' hub. */
  hubOptions?: HubMountOptions;
  /** Options for the embedded tournament console. */
  consoleOptions?: ConsoleMountOptions;
  onShopChange?(shop: object): void;
}

const SURFACES = ['mobile', 'desktop'] as const;

/** `StoreHubMountOptions` after validation, with defaults for everything missing or invalid. */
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

/** Callbacks for events of the hub. */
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

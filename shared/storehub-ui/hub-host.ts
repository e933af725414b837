import type { ConsoleMountOptions } from '#shared/console-ui/console-host';
import type { HubMountOptions } from '#shared/hub-ui/hub-host';
import { isRecord, recordOf } from '#shared/lib/records';
import type { StoreHubParams } from '#shared/links/store-hub-routes';
import { attempt, type HostApi, type HostUpload, hostRequest } from '#shared/ui/page-module/host-api';
import type { StoreHubPageId } from './hub-pages';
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

/** The same made safe to use: whatever a host leaves out or gets wrong has a value here. */
export interface StoreHubHost {
  api: HostApi;
  upload: HostUpload;
  surface: (typeof SURFACES)[number] | 'app';
  viewer: { id: string | null };
  links: StoreHubLinks;
  openExternal: ((url: string) => boolean) | null;
  hubOptions: HubMountOptions;
  consoleOptions?: ConsoleMountOptions;
  moved(page: StoreHubPageId, params: StoreHubParams, shopId: string): void;
  shopShown(shop: object): void;
}

export function storeHubHost(options: StoreHubMountOptions): StoreHubHost {
  const { api, upload, surface, viewer, hubOptions, consoleOptions, onShopChange } = options;
  const { links, go, openExternal } = recordOf(options.nav);
  return {
    api: hostRequest(api),
    upload: hostRequest(upload),
    surface: SURFACES.find((name) => name === surface) ?? 'app',
    viewer: isRecord(viewer) ? viewer : { id: null },
    links: recordOf(links),
    openExternal: typeof openExternal === 'function' ? openExternal : null,
    hubOptions: recordOf(hubOptions),
    ...(isRecord(consoleOptions) && { consoleOptions }),
    moved: (...place) => attempt(go, ...place),
    shopShown: (shop) => attempt(onShopChange, shop),
  };
}

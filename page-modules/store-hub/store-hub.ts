import type { PageFrame } from '#modules/kit/frame/page-frame';
import type { ConfirmOptions } from '#modules/kit/pieces/confirm-dialog';
import type { MyShopsAnswer } from '#shared/api/my-shops';
import type { ShopRecord } from '#shared/api/shops';
import type { UnknownRecord } from '#shared/lib/records';
import type { StoreHubPageId, StoreHubParams } from '#shared/links/store-hub-routes';
import type { StoreHubKit } from './kit/store-hub-kit';
import type { StoreHubCache } from './store-cache';
import type { HostServices, StoreListener } from './store-host';

export const TOAST_KINDS = ['ok', 'error', 'info'] as const;
export type ToastKind = (typeof TOAST_KINDS)[number];

/** What a page is given: one record for as long as it is open, always with the newest of what it tells. */
export interface StoreHubPageContext extends HostServices {
  /** Whether the page is still open. */
  alive(): boolean;
  readonly shopId: string;
  /** The unchanged answer of the service. Our own pages get it as a `ShopRecord` from `safeContext`. */
  shop: UnknownRecord;
  viewerCan: readonly string[];
  params: StoreHubParams;
  nav: {
    /** Opens a page anew, once the one that is open lets it go. */
    go(page: StoreHubPageId, params?: StoreHubParams): void;
    /** Changes what the address tells of the page that is open. */
    setParams(params: StoreHubParams): void;
  };
  kit: StoreHubKit;
  cache: StoreHubCache;
  confirm(message: string, options: ConfirmOptions | null, onYes: () => void): void;
  /** Says something at the foot of the hub, for five seconds. */
  toast(kind: ToastKind, text: string): void;
  /** The clock of hosts that have one of their own, in milliseconds. */
  now?(): number;
  /** Answers the newest shop, or null when it couldn't be loaded. */
  refreshShop(): Promise<UnknownRecord | null>;
}

export interface RegisteredPageHandle {
  unmount?(): void;
  /** The address tells something else of the page. Without this it is opened anew. */
  update?(params: StoreHubParams): void;
  /** False when the page wants to stay open; it may call `proceed` later. */
  canLeave?(proceed: () => void): boolean;
}

/** A page as it is registered. */
export interface RegisteredPage {
  id: StoreHubPageId;
  title: string;
  /** True for those who may open it, else the text that says why not. */
  gate?(viewerCan: readonly string[]): true | string;
  mount?(element: HTMLElement, context: StoreHubPageContext): RegisteredPageHandle | void;
}

/** One mounted hub. */
export interface StoreHubShell {
  readonly services: HostServices;
  readonly listener: StoreListener;
  readonly frame: PageFrame;
  go: StoreHubPageContext['nav']['go'];
  setParams: StoreHubPageContext['nav']['setParams'];
  refreshShop: StoreHubPageContext['refreshShop'];
  view: 'loading' | 'ready' | 'noshop' | 'notfound' | 'error';
  /** Of the request that failed; 0 without an answer. */
  failedStatus: number;
  /** Where the viewer works. */
  shops: MyShopsAnswer['shops'];
  /** Handed in by the viewer, and not approved so far. */
  pending: MyShopsAnswer['pending'];
  shopId: string | null;
  /** Null until it has come. */
  shop: ShopRecord | null;
  /** The unchanged answer from which `shop` was read. */
  sentShop: UnknownRecord;
  page: StoreHubPageId;
  /** The page that the host has asked for, by whatever name. */
  readonly askedPage: unknown;
  params: StoreHubParams;
  cache: StoreHubCache;
  /** The page that is shown. Each opening makes another. */
  open: OpenPage | null;
  /** Open while it's there. */
  switcher: { search: string } | null;
  toast: { kind: ToastKind; text: string } | null;
}

export interface OpenPage {
  /** Tells its element from that of the page before. */
  readonly key: number;
  /** Why it isn't shown. */
  refusal: string | null;
  context: StoreHubPageContext | null;
  handle: RegisteredPageHandle | null;
}

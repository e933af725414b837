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

/**
 * The context of an open page. It is the same object for as long as the page is open, and `shop`, `viewerCan` and
 * `params` are kept up to date.
 */
export interface StoreHubPageContext extends HostServices {
  /** Whether the page is still open. */
  alive(): boolean;
  readonly shopId: string;
  /** The unchanged answer of the service. Our own pages get it as a `ShopRecord` from `safeContext`. */
  shop: UnknownRecord;
  viewerCan: readonly string[];
  params: StoreHubParams;
  nav: {
    /** Opens a page, after the current one has allowed it to be left. */
    go(page: StoreHubPageId, params?: StoreHubParams): void;
    /** Changes the URL parameters of the open page. */
    setParams(params: StoreHubParams): void;
  };
  kit: StoreHubKit;
  cache: StoreHubCache;
  confirm(message: string, options: ConfirmOptions | null, onYes: () => void): void;
  /** Shows a toast for five seconds. */
  toast(kind: ToastKind, text: string): void;
  /** The current time in milliseconds, for hosts with their own clock. */
  now?(): number;
  /** Reloads the shop. Returns null if that failed. */
  refreshShop(): Promise<UnknownRecord | null>;
}

export interface RegisteredPageHandle {
  unmount?(): void;
  /** Called when the URL parameters change. Without this method the page is opened again. */
  update?(params: StoreHubParams): void;
  /** Returns false to keep the page open. It may call `proceed` later. */
  canLeave?(proceed: () => void): boolean;
}

/** A page as registered in `QLMR.storeHubPages`. */
export interface RegisteredPage {
  id: StoreHubPageId;
  title: string;
  /** Returns true if the viewer may open the page, or else the reason why not. */
  gate?(viewerCan: readonly string[]): true | string;
  mount?(element: HTMLElement, context: StoreHubPageContext): RegisteredPageHandle | void;
}

/** The state of a mounted hub. */
export interface StoreHubShell {
  readonly services: HostServices;
  readonly listener: StoreListener;
  readonly frame: PageFrame;
  go: StoreHubPageContext['nav']['go'];
  setParams: StoreHubPageContext['nav']['setParams'];
  refreshShop: StoreHubPageContext['refreshShop'];
  view: 'loading' | 'ready' | 'noshop' | 'notfound' | 'error';
  /** Status of the failed request; 0 without an answer. */
  failedStatus: number;
  /** The shops where the viewer is a member of the staff. */
  shops: MyShopsAnswer['shops'];
  /** Shops that the viewer has submitted and that aren't approved yet. */
  pending: MyShopsAnswer['pending'];
  shopId: string | null;
  /** Null until loaded. */
  shop: ShopRecord | null;
  /** The unchanged answer from which `shop` was read. */
  sentShop: UnknownRecord;
  page: StoreHubPageId;
  /** The page requested by the host, unvalidated. */
  readonly askedPage: unknown;
  params: StoreHubParams;
  cache: StoreHubCache;
  /** A new object each time a page is opened. */
  open: OpenPage | null;
  /** Null while the switcher is closed. */
  switcher: { search: string } | null;
  toast: { kind: ToastKind; text: string } | null;
}

export interface OpenPage {
  /** Identifies the page's element across redraws. */
  readonly key: number;
  /** Shown instead of the page: why it can't be opened. */
  refusal: string | null;
  context: StoreHubPageContext | null;
  handle: RegisteredPageHandle | null;
  /** Closes the page's last confirmation dialog. */
  closeQuestion?: () => void;
}

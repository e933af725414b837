import { serviceNow } from '#shared/lib/now';

export type Wanted<T> = T | Promise<T>;

/** What the host knows about the viewer, and the callbacks of the controls. */
export interface ShopPageOptions {
  shopId?: string;
  /** Only false means signed out; undefined is treated as signed in. */
  signedIn?: boolean;
  /** The page was opened from a link to claim the listing. */
  claimMode?: boolean;
  /** Link to the store hub. */
  manageHref?: string;
  /** URL of the map, a page of the service for an iframe. */
  mapSrc?: string;
  /** Adds an empty section that the host fills with the shop's feed. */
  feed?: boolean;
  now?: Date;
  eventHref?(event: { id: string }): string;
  onOpenShop?(shopId: string, click: MouseEvent): void;
  onOpenEvent?(eventId: string, click: MouseEvent): void;
  onOpenPhoto?(index: number, sources: readonly string[]): void;
  onFollow?(shopId: string | undefined): void;
  requireSignIn?(): void;
  onCopyLink?(shopId: string | undefined): void;
  onSeeAllEvents?(): void;
  onCreateEvent?(): void;
  onClearFilters?(): void;
  onSubmitShop?(): void;
  onClaimSend?(shopId: string): Wanted<unknown>;
  onClaimVerify?(shopId: string, code: string): Wanted<unknown>;
  onClaimed?(shopId: string): void;
  onReport?(shopId: string, report: { reason: string; description: string }): Wanted<unknown>;
}

export type CardVariant = 'compact' | 'row' | 'wide';

export interface CardOptions {
  variant?: CardVariant;
  signedIn?: boolean;
  /** Link target of the card. */
  href?: string;
  now?: Date;
}

/** The time for opening hours and events. Tests and hosts can set it with `options.now`. */
export function nowOf(options?: { now?: unknown } | null): Date {
  return options?.now instanceof Date ? options.now : new Date(serviceNow());
}

import { serviceNow } from '#shared/lib/now';

export type Wanted<T> = T | Promise<T>;

/** What the host of a shop's markup says of its viewer, and what its controls do. */
export interface ShopPageOptions {
  shopId?: string;
  /** Only false means that nobody is signed in. */
  signedIn?: boolean;
  /** The page was opened to take over the listing. */
  claimMode?: boolean;
  /** The shop's store hub. */
  manageHref?: string;
  /** A page of the service that shows where the shop is. */
  mapSrc?: string;
  /** Leaves room for the shop's feed, which the host fills. */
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
  /** Where the card leads. */
  href?: string;
  now?: Date;
}

/** The moment by which a shop is open and its events are still to come. */
export function nowOf(options?: { now?: unknown } | null): Date {
  return options?.now instanceof Date ? options.now : new Date(serviceNow());
}

export type Wanted<T> = T | Promise<T>;

/** What the host of a shop's markup says of its viewer, and what its controls do. */
export interface ShopPageOptions {
  shopId?: string;
  /** Only false means that nobody is signed in. */
  signedIn?: boolean;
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
}

export type CardVariant = 'compact' | 'row' | 'wide';

export interface CardOptions {
  variant?: CardVariant;
  signedIn?: boolean;
  /** Where the card leads. */
  href?: string;
  now?: Date;
}

import { ownValue } from '#shared/lib/records';

export const SHOP_CATEGORY_LABELS = {
  comic_books: 'Comic Books',
  board_games: 'Board Games',
  trading_cards: 'Trading Card Games',
  miniatures_wargaming: 'Miniatures & Wargaming',
  rpgs: 'RPGs',
  video_games: 'Video Games',
  cafe_food: 'Cafe / Food',
  event_space: 'Event Space',
  bar_pub: 'Bar & Pub (21+)',
  free_play_tables: 'Free-Play Tables',
  arcade_lan: 'Arcade & LAN',
  bookstore: 'Bookstore',
  collectibles_toys: 'Collectibles & Toys',
} as const;

export type ShopCategory = keyof typeof SHOP_CATEGORY_LABELS;

export const SHOP_SUBMIT_CATEGORY_OPTIONS = Object.entries(SHOP_CATEGORY_LABELS).map(([value, label]) => ({
  value,
  label,
}));

/** The reasons for reporting a shop. The first is for its actual owner. */
export const SHOP_REPORT_REASON_LABELS = {
  ownership_contest: 'I own this shop / this claim is wrong',
  wrong_info: 'Information is wrong',
  closed: 'Shop has closed',
  inappropriate: 'Inappropriate content',
  other: 'Other',
} as const;

export type ShopReportReason = keyof typeof SHOP_REPORT_REASON_LABELS;

/** In the order of the form. */
export const SHOP_CLAIM_REASONS = Object.keys(SHOP_REPORT_REASON_LABELS) as ShopReportReason[];

/** Minimum and maximum length of the report's text. */
export const SHOP_CLAIM_MIN_CHARS = 10;
export const SHOP_CLAIM_MAX_CHARS = 1000;

/** Shown if the reason is `ownership_contest`. */
export const SHOP_CLAIM_HINT =
  "Tell us how to verify it's yours. An admin will review this and may contact you at your account email.";

/** The remaining steps for a new shop, each with the page of the store hub for it. */
export const SHOP_SETUP_CHECKLIST = {
  title: "Your shop is pending — here's your setup checklist",
  steps: [
    { label: 'Add shop details', page: 'profile' },
    { label: 'Add hours', page: 'profile' },
    { label: 'Add a logo', page: 'profile' },
    { label: 'Create an event', page: 'events' },
    { label: 'Host your first tournament', page: 'tournaments' },
    { label: 'Connect payouts', page: 'billing' },
    { label: 'Pair a screen', page: 'screens' },
  ],
} as const;

export interface ShopStatusNotice {
  kind: 'badge' | 'banner';
  text: string;
}

const STATUS_NOTICES: Readonly<Record<string, ShopStatusNotice>> = {
  EMAIL_VERIFIED: { kind: 'badge', text: 'Unverified shop — not officially added yet' },
  PENDING: { kind: 'banner', text: 'Not approved yet — only your staff can see this' },
  REJECTED: { kind: 'banner', text: 'Rejected — contact support' },
};

/** The notice above a shop that isn't approved, or null. */
export function shopStatusNotice(status: unknown): ShopStatusNotice | null {
  return ownValue(STATUS_NOTICES, status) ?? null;
}

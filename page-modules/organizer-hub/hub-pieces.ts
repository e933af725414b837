/*
 * Builds the small visual pieces that the hub's sections share: chips, status labels, icons and
 * link buttons. The kind of a chip selects both its colour and its CSS modifier class, so the
 * status and entry chips only choose a text and a kind and leave the drawing to `hubChip`. Pieces
 * with nothing to show return a falsy value instead of empty markup.
 */
import { entryText } from '#modules/kit/frame/event-words';
import { type ButtonOptions, button, type Content } from '#modules/kit/pieces/button';
import { type IconName, lineIcon } from '#modules/kit/pieces/icon';
import { ICON_SHAPES } from '#modules/kit/pieces/icon-shapes';
import { type PillOptions, pill } from '#modules/kit/pieces/pill';
import type { ShopStatus } from '#shared/api/my-shops';
import type { HubTournament } from '#shared/api/organizer-hub';
import type { TournamentStatus } from '#shared/api/tournaments';
import { html, type Markup } from '#shared/lib/markup';
import { hasOwnKey, ownValue } from '#shared/lib/records';

/** Kind of chip → colour. */
const CHIP_TONES = {
  ok: 'green',
  warn: 'gold',
  bad: 'red',
  open: 'cyan',
  closed: undefined,
  role: 'magenta',
  count: undefined,
  status: 'cyan',
  fav: undefined,
  cat: undefined,
} as const satisfies Record<string, PillOptions['tone']>;
export type ChipKind = keyof typeof CHIP_TONES;

/** Draws nothing for an empty text. */
export function hubChip(text: string, kind: ChipKind): Markup | false {
  return (
    text !== '' &&
    pill(text, { tone: CHIP_TONES[kind], className: `chip qlmr-oh-chip qlmr-oh-chip--${kind}` })
  );
}

export const SHOP_STATUS_LABELS: Readonly<Record<ShopStatus, string>> = {
  PENDING: 'Pending review',
  EMAIL_VERIFIED: 'Email verified',
  APPROVED: 'Approved',
  REJECTED: 'Rejected',
};

const SHOP_STATUS_KINDS: Readonly<Record<ShopStatus, ChipKind>> = {
  PENDING: 'warn',
  EMAIL_VERIFIED: 'ok',
  APPROVED: 'open',
  REJECTED: 'bad',
};

/** The review status of a shop. */
export function shopStatusChip(status: string): Markup | false {
  // The status arrives as a plain string, so one outside the table gets an uncoloured chip rather
  // than an undefined label. After this check both tables can be indexed, because they have the
  // same keys.
  if (!hasOwnKey(SHOP_STATUS_LABELS, status)) return hubChip('Unknown status', 'closed');
  return hubChip(SHOP_STATUS_LABELS[status], SHOP_STATUS_KINDS[status]);
}

export const TOURNAMENT_STATUS_LABELS: Readonly<Record<TournamentStatus, string>> = {
  registration: 'Registration open',
  active: 'In progress',
  complete: 'Complete',
  cancelled: 'Cancelled',
  archived: 'Archived',
};

/** Draws nothing if the entry type is unknown. */
export function tournamentEntryChip({
  entryType,
  entryFee,
}: Pick<HubTournament, 'entryType'> & { entryFee: object | null }) {
  const text = entryType && entryText({ entryType, entryFee });
  // A paid entry is green; every other known type gets the uncoloured "cat" chip.
  return text && hubChip(text, entryType === 'paid' ? 'ok' : 'cat');
}

/** The service's icon names → those of the kit. */
const ICON_NAMES: Readonly<Record<string, IconName>> = {
  approve: 'badge',
  hex: 'hexagon',
  'map-pin': 'pin',
  megaphone: 'bolt',
  scan: 'search',
  template: 'screen',
};

export function hubIcon(name: string): Markup {
  // Looks the name up twice: "megaphone" becomes "bolt", whose shapes are drawn, while a name
  // without a translation is tried as it is. If the kit has no such shapes, a dot is drawn. The
  // CSS class keeps the service's name.
  const shapes = ownValue(ICON_SHAPES, ICON_NAMES[name] ?? name) ?? ICON_SHAPES.dot;
  return lineIcon(shapes, `qlmr-oh-ico qlmr-oh-ico--${name}`);
}

interface HubButtonLook extends Omit<ButtonOptions, 'href' | 'on' | 'icon'> {
  /** A name that `hubIcon` knows. */
  icon?: string;
}

/** A link of the host, drawn as a button. Draws nothing if `href` is empty. */
export function hubButton(
  label: Content,
  href: string,
  { icon, accent = 'cyan', ...look }: HubButtonLook = {},
) {
  return href !== '' && button(html`${icon && hubIcon(icon)}${label}`, { ...look, accent, href });
}

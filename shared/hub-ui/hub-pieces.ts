import type { ShopStatus } from '#shared/api/my-shops';
import type { HubTournament } from '#shared/api/organizer-hub';
import type { TournamentStatus } from '#shared/api/tournaments';
import type { Markup } from '#shared/lib/markup';
import { hasOwnKey } from '#shared/lib/records';
import { entryChip } from '#shared/organizer/event-labels';
import { type ButtonOptions, button, type Content } from '#shared/ui/kit/button';
import { icon } from '#shared/ui/kit/icon';
import { type PillOptions, pill } from '#shared/ui/kit/pill';

/** What a chip says something about, which gives it its colour. */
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

/** Nothing without a text. */
export function hubChip(text: string, kind: ChipKind): Markup | false {
  return text !== '' && pill(text, { tone: CHIP_TONES[kind] });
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

/** How far the review of a shop is. */
export function shopStatusChip(status: string): Markup | false {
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

/** Nothing while it isn't known whether players pay. */
export function tournamentEntryChip(tournament: Pick<HubTournament, 'entryType' | 'entryFee'>) {
  const { entryType } = tournament;
  return entryType && hubChip(entryChip(tournament), entryType === 'paid' ? 'ok' : 'cat');
}

/** The names by which the service calls icons of the kit. */
const ICON_NAMES: Readonly<Record<string, string>> = { 'map-pin': 'pin', template: 'screen' };

export function hubIcon(name: string): Markup | null {
  return icon(ICON_NAMES[name] ?? name);
}

/** A link of the host's as a button, which isn't there where the host has no such page. */
export function hubButton(label: Content, href: string, look: Omit<ButtonOptions, 'href' | 'on'> = {}) {
  return href !== '' && button(label, { ...look, href });
}

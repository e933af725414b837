/*
 * Holds the texts and icons for the selection styles: a list for games with heroes and a record
 * for card games. The two use different names for one style: "draft" in the list, "bring3ban1" in
 * the record.
 */
import type { DtSelectionStyle } from '#shared/lobby/quick-match';

/**
 * `as const` keeps each `value` a literal type, so it can be compared with a style without a cast.
 */
export const DT_STYLE_OPTIONS = [
  {
    value: 'select',
    label: 'Select a Hero',
    description: 'Pick 1 hero from your roster and play it.',
    accent: 'gold',
    icon: 'sword',
  },
  {
    value: 'draft',
    label: 'Bring 3 Ban 1',
    description: 'Bring 3 heroes, each player bans 1, then pick.',
    accent: 'cyan',
    icon: 'shield',
  },
  {
    value: 'random',
    label: 'Random Hero',
    description:
      "3 random heroes from your roster are offered. Confirm by throwing that hero's dice within 90 seconds.",
    accent: 'magenta',
    icon: 'dice',
  },
] as const;

/**
 * The record type requires an entry for each style, so a lookup needs no fallback.
 */
export const TCG_STYLE_TEXTS: Readonly<Record<DtSelectionStyle, { text: string; icon: string }>> = {
  bring3ban1: { text: 'Bring 3 decks, your opponent bans 1.', icon: 'collection' },
  select: { text: 'Play one deck you pick, or none.', icon: 'cards' },
  random: { text: 'Bring 2 or more, one is drawn at random.', icon: 'dice' },
};

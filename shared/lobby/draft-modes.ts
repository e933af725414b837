import { DT_FORMAT_BRING3BAN1, DT_FORMAT_SELECT_HERO } from '#shared/formats/format-table';
import { ownValue } from '#shared/lib/records';

/** How the players of a Dice Throne lobby come by their heroes. */
export const DraftMode = {
  DRAFT: 'draft',
  PICK: 'pick',
  RANDOM: 'random',
} as const;

export type DraftMode = (typeof DraftMode)[keyof typeof DraftMode];

const DRAFT_MODES: Readonly<Record<string, DraftMode>> = {
  [DT_FORMAT_BRING3BAN1]: DraftMode.DRAFT,
  [DT_FORMAT_SELECT_HERO]: DraftMode.PICK,
};

/** How players come by their heroes in a Dice Throne format. */
export function dtFormatToDraftMode(formatId: unknown): DraftMode | null {
  return ownValue(DRAFT_MODES, formatId) ?? null;
}

/** Heroes drawn from a player's collection in the random mode, of which the player keeps one. */
export const RANDOM_DRAFT_OFFER = 3;
export const RANDOM_DRAFT_MIN_HEROES = 12;

/** Heroes, or decks in card games, that each player brings to a Bring 3 Ban 1 match. */
export const BRING_COUNT = 3;
/** Whoever owns only this many still may enter, and brings them all. */
export const BRING_MIN_OWNED = 2;

import { DT_FORMAT_BRING3BAN1, DT_FORMAT_SELECT_HERO } from '#shared/formats/format-table';
import { ownValue } from '#shared/lib/records';

/** How heroes are chosen in a Dice Throne lobby. */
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

/** The draft mode of a Dice Throne format; null for unknown formats. */
export function dtFormatToDraftMode(formatId: unknown): DraftMode | null {
  return ownValue(DRAFT_MODES, formatId) ?? null;
}

/** In the random mode each player is offered this many heroes from their collection and keeps one. */
export const RANDOM_DRAFT_OFFER = 3;
export const RANDOM_DRAFT_MIN_HEROES = 12;

/** How many heroes, or decks in card games, each player brings to a Bring 3 Ban 1 match. */
export const BRING_COUNT = 3;
/** Players with this many heroes can still enter, and then bring all of them. */
export const BRING_MIN_OWNED = 2;

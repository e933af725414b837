/** How the players of a Dice Throne lobby come by their heroes. */
export const DraftMode = {
  DRAFT: 'draft',
  PICK: 'pick',
  RANDOM: 'random',
} as const;

export type DraftMode = (typeof DraftMode)[keyof typeof DraftMode];

/** Heroes drawn from a player's collection in the random mode, of which the player keeps one. */
export const RANDOM_DRAFT_OFFER = 3;
export const RANDOM_DRAFT_MIN_HEROES = 12;

/** Heroes, or decks in card games, that each player brings to a Bring 3 Ban 1 match. */
export const BRING_COUNT = 3;
/** Whoever owns only this many still may enter, and brings them all. */
export const BRING_MIN_OWNED = 2;

/*
 * Keeps a player's last deck choice for each game and format, and supplies the deck counts and
 * texts that the deck screens share.
 */
import { storedJson } from '#modules/kit/device/stored-value';
import type { Deck } from '#shared/api/decks';
import { constructedFormatsOf } from '#shared/cards/deck-rules';
import { isRecord } from '#shared/lib/records';
import { DECKS_TO_BRING, type DeckModeId, deckCountValid, isDeckMode } from '#shared/lobby/deck-modes';

/** The decks that a player brings, and how the one to play is chosen among them. */
export interface DeckChoice {
  mode: DeckModeId;
  deckIds: string[];
}

/**
 * Changing this pattern would cut players off from the choices they have already stored.
 */
export const deckChoiceKey = (gameType: string, formatId: string) =>
  `qlmr.deckChoice.${gameType}.${formatId}`;

const stored = (gameType: string, formatId: string) =>
  storedJson('player', deckChoiceKey(gameType, formatId), (found): DeckChoice | null => {
    // An unknown mode discards the whole entry, while damaged ids only drop out: deckIds ['a', 7]
    // becomes ['a'].
    if (!isRecord(found) || !isDeckMode(found.mode)) return null;
    const { mode, deckIds } = found;
    return { mode, deckIds: Array.isArray(deckIds) ? deckIds.filter((id) => typeof id === 'string') : [] };
  });

/** The last choice for this game and format. */
export const readDeckChoice = (gameType: string, formatId: string) => stored(gameType, formatId).read();
export const saveDeckChoice = (gameType: string, formatId: string, choice: DeckChoice) =>
  stored(gameType, formatId).write(choice);

export const minDecksFor = (mode: DeckModeId) => DECKS_TO_BRING[mode].min;

const ASKED_FOR: Readonly<Partial<Record<DeckModeId, string>>> = {
  bring3ban1: 'Choose 3 decks for Bring 3 Ban 1',
  random: 'Choose at least 2 decks for Random',
};

/** Why this number of decks isn't enough, or null. */
export function deckChoiceReason(mode: DeckModeId, count: number): string | null {
  // Select has no text, so it gives null whatever the count.
  return deckCountValid(mode, count) ? null : (ASKED_FOR[mode] ?? null);
}

/**
 * A deck without a format, or with one that isn't among the game's constructed formats, reads Any
 * format.
 */
export function deckFormatName(gameType: string, { formatId }: Pick<Deck, 'formatId'>): string {
  return constructedFormatsOf(gameType).find(({ id }) => id === formatId)?.name ?? 'Any format';
}

import type { Deck } from '#shared/api/decks';
import { constructedFormatsOf } from '#shared/cards/deck-rules';
import { isRecord } from '#shared/lib/records';
import { DECKS_TO_BRING, type DeckModeId, deckCountValid, isDeckMode } from '#shared/lobby/deck-modes';
import { storedJson } from '#shared/ui/device/stored-value';

/** Which decks a player brings, and how one of them is settled on. */
export interface DeckChoice {
  mode: DeckModeId;
  deckIds: string[];
}

export const deckChoiceKey = (gameType: string, formatId: string) =>
  `qlmr.deckChoice.${gameType}.${formatId}`;

const stored = (gameType: string, formatId: string) =>
  storedJson('player', deckChoiceKey(gameType, formatId), (found): DeckChoice | null => {
    if (!isRecord(found) || !isDeckMode(found.mode)) return null;
    const { mode, deckIds } = found;
    return { mode, deckIds: Array.isArray(deckIds) ? deckIds.filter((id) => typeof id === 'string') : [] };
  });

/** The last choice for this game and format. */
export const readDeckChoice = (gameType: string, formatId: string) => stored(gameType, formatId).read();
export const saveDeckChoice = (gameType: string, formatId: string, choice: DeckChoice) =>
  stored(gameType, formatId).write(choice);

export const minDecksFor = (mode: DeckModeId) => DECKS_TO_BRING[mode].min;

const TOO_FEW: Readonly<Partial<Record<DeckModeId, string>>> = {
  bring3ban1: 'Choose 3 decks for Bring 3 Ban 1',
  random: 'Choose at least 2 decks for Random',
};

/** Why a player can't go into a match with so many decks, or null. */
export function deckChoiceReason(mode: DeckModeId, count: number): string | null {
  if (deckCountValid(mode, count)) return null;
  const { min, max } = DECKS_TO_BRING[mode];
  if (count < min || min === max) return TOO_FEW[mode] ?? null;
  return max === 1 ? 'Choose only one deck' : `Choose at most ${max} decks`;
}

export function deckFormatName(gameType: string, { formatId }: Pick<Deck, 'formatId'>): string {
  return constructedFormatsOf(gameType).find(({ id }) => id === formatId)?.name ?? 'Any format';
}

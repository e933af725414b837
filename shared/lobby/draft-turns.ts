import type { DraftPlayer, DraftState } from '#shared/api/drafts';
import { BRING_COUNT, DraftMode } from './draft-modes';

/** True if the opponent's choice is hidden until the reveal. */
export function isBlindDraft({ selectionMode }: Pick<DraftState, 'selectionMode'>): boolean {
  return selectionMode === DraftMode.PICK || selectionMode === DraftMode.RANDOM;
}

/**
 * Only hero drafts can be random. A lobby for a card game may still have the mode stored from before, so the kind of
 * items is checked, too.
 */
export function isRandomDraft({ itemKind, selectionMode }: DraftState): boolean {
  return selectionMode === DraftMode.RANDOM && itemKind !== 'deck';
}

/** How many items the player brings, at most as many as they own. */
export function rosterLimit(
  draft: Pick<DraftState, 'selectionMode'>,
  { collection }: Pick<DraftPlayer, 'collection'>,
): number {
  return Math.min(isBlindDraft(draft) ? 1 : BRING_COUNT, collection.length);
}

export function drafterOf({ players }: DraftState, playerId: string | null): DraftPlayer | null {
  return players.find(({ id }) => id === playerId) ?? null;
}

export function rivalOf({ players }: DraftState, playerId: string | null): DraftPlayer | null {
  return players.find(({ id }) => id !== playerId) ?? null;
}

/** True if the draft waits for a move by this player. */
export function isDraftTurn(draft: DraftState, playerId: string): boolean {
  const own = drafterOf(draft, playerId);
  switch (draft.phase) {
    case 'ROSTER_SELECT':
      return own !== null && own.roster.length < rosterLimit(draft, own);
    case 'BAN_PHASE':
      return playerId === draft.banFirstPlayerId;
    case 'ORDER_CHOICE':
      return playerId === draft.orderChoicePlayerId;
    case 'PICK_PHASE':
      return isRandomDraft(draft)
        ? own !== null && own.pickedCharacterId === null
        : draft.pickOrder[draft.currentPickerIndex] === playerId;
    case 'CONFIRM':
      return own !== null && !own.confirmed;
    default:
      return false;
  }
}

export function remainingRoster({ roster, bannedCharacterId }: DraftPlayer): string[] {
  return roster.filter((item) => item !== bannedCharacterId);
}

/** The items that the player can choose from in the current phase. */
export function draftChoices(draft: DraftState, playerId: string): string[] {
  const own = drafterOf(draft, playerId);
  if (!own) return [];
  switch (draft.phase) {
    case 'ROSTER_SELECT':
      return own.collection.filter((item) => !own.roster.includes(item));
    case 'BAN_PHASE':
      return rivalOf(draft, playerId)?.roster ?? [];
    case 'PICK_PHASE':
      return isRandomDraft(draft) ? (own.offers ?? []) : remainingRoster(own);
    default: {
      const taken = [...draft.bannedCharacterIds, ...draft.players.map((player) => player.pickedCharacterId)];
      return own.collection.filter((item) => !taken.includes(item));
    }
  }
}

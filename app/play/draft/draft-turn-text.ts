/*
 * Words the state of a draft for one player: the phase chooses the sentence, and whose turn it is
 * decides between an instruction and a waiting text.
 */
import type { DraftState } from '#shared/api/drafts';
import { drafterOf, isDraftTurn, isRandomDraft } from '#shared/lobby/draft-turns';

/** What the player must do or for whom they wait. "" in phases without turns. */
export function draftTurnText(draft: DraftState, playerId: string | null): string {
  const isMyTurn = playerId !== null && isDraftTurn(draft, playerId);
  // If no player is found for the id, the text speaks of "Your opponent".
  const nameOf = (id: string | null) => drafterOf(draft, id)?.displayName ?? 'Your opponent';
  switch (draft.phase) {
    case 'BAN_PHASE':
      return isMyTurn
        ? `Ban one of your opponent's ${draft.itemKind === 'deck' ? 'decks' : 'characters'}!`
        : `${nameOf(draft.banFirstPlayerId)} is banning...`;
    case 'ORDER_CHOICE':
      return isMyTurn
        ? 'You won the roll! Choose to pick first and play first, or counter-pick and play second.'
        : `${nameOf(draft.orderChoicePlayerId)} is choosing turn order...`;
    case 'PICK_PHASE':
      // Tested before the turn, so both players get this text at once, whoever comes first in
      // pickOrder.
      if (isRandomDraft(draft)) {
        return 'Choose one of the three random heroes to play in this Dice Throne match.';
      }
      return isMyTurn
        ? 'Your turn to pick!'
        : `${nameOf(draft.pickOrder[draft.currentPickerIndex] ?? null)} is picking...`;
    default:
      return '';
  }
}

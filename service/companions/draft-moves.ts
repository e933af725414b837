import type { DraftCommands, DraftState } from '#shared/api/drafts';
import { drawFrom } from '#shared/lib/lists';
import type { DraftPhase } from '#shared/lobby/draft-phases';
import { draftChoices, isDraftTurn } from '#shared/lobby/draft-turns';

type Move = [event: keyof DraftCommands, choice: object];

/** Where one of the items on offer is chosen. */
const CHOOSING: Readonly<Partial<Record<DraftPhase, keyof DraftCommands>>> = {
  ROSTER_SELECT: 'draft:roster_select',
  BAN_PHASE: 'draft:ban',
  PICK_PHASE: 'draft:pick',
};

/** A legal move for a player whose turn it is. */
export function draftMove(draft: DraftState, playerId: string): Move | null {
  if (!isDraftTurn(draft, playerId)) return null;
  const { phase } = draft;
  if (phase === 'CONFIRM') return ['draft:confirm', {}];
  if (phase === 'ORDER_CHOICE') return ['draft:order_choice', { choice: drawFrom(['first', 'second']) }];
  const characterId = drawFrom(draftChoices(draft, playerId));
  const event = CHOOSING[phase];
  return event && characterId ? [event, { characterId }] : null;
}

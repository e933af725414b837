import type { DraftCommands, DraftState } from '#shared/api/drafts';
import { drawFrom } from '#shared/lib/lists';
import type { DraftPhase } from '#shared/lobby/draft-phases';
import { draftChoices, isDraftTurn } from '#shared/lobby/draft-turns';

type Move = [event: keyof DraftCommands, choice: object];

/** The phases in which a player chooses one of the offered items, with the command for it. */
const CHOOSING: Readonly<Partial<Record<DraftPhase, keyof DraftCommands>>> = {
  ROSTER_SELECT: 'draft:roster_select',
  BAN_PHASE: 'draft:ban',
  PICK_PHASE: 'draft:pick',
};

/** A random legal move for the player, or null when it isn't their turn. */
export function draftMove(draft: DraftState, playerId: string): Move | null {
  if (!isDraftTurn(draft, playerId)) return null;
  const { phase } = draft;
  if (phase === 'CONFIRM') return ['draft:confirm', {}];
  if (phase === 'ORDER_CHOICE') return ['draft:order_choice', { choice: drawFrom(['first', 'second']) }];
  const characterId = drawFrom(draftChoices(draft, playerId));
  const event = CHOOSING[phase];
  return event && characterId ? [event, { characterId }] : null;
}

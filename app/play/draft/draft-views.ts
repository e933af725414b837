import type { DraftState } from '#shared/api/drafts';
import type { DraftMatchContext } from './draft-context';
import type { sendDraftMove } from './draft-visit';

/** The props of each phase's view. */
export interface DraftViewProps {
  draft: DraftState;
  playerId: string | null;
  context: DraftMatchContext;
  lobbyCode: string;
  /** In whole seconds. */
  timeLeft: number;
  isMyTurn: boolean;
  /** The item that the player has selected but not confirmed yet. */
  selection: string | null;
  onSelect: (item: string | null) => void;
  send: typeof sendDraftMove;
}

/** Picks or bans the selected item. */
export function sendSelection(
  move: 'draft:pick' | 'draft:ban',
  { selection, onSelect, send }: Pick<DraftViewProps, 'selection' | 'onSelect' | 'send'>,
): void {
  if (!selection) return;
  send(move, { characterId: selection });
  onSelect(null);
}

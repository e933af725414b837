import type { DraftState } from '#shared/api/drafts';
import type { DraftMatchContext } from './draft-context';
import type { sendDraftMove } from './draft-visit';

/** What every phase's screen is given. */
export interface DraftViewProps {
  draft: DraftState;
  playerId: string | null;
  context: DraftMatchContext;
  lobbyCode: string;
  /** Whole seconds. */
  timeLeft: number;
  isMyTurn: boolean;
  /** The item that the player looks at before deciding. */
  selection: string | null;
  onSelect: (item: string | null) => void;
  send: typeof sendDraftMove;
}

/** Plays or bans what the player has looked at. */
export function sendSelection(
  move: 'draft:pick' | 'draft:ban',
  { selection, onSelect, send }: Pick<DraftViewProps, 'selection' | 'onSelect' | 'send'>,
): void {
  if (!selection) return;
  send(move, { characterId: selection });
  onSelect(null);
}

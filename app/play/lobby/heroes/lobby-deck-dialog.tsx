/*
 * Edits a draft of the player's deck choice. The draft starts from the props and follows
 * `DeckChoiceControl`; only saving sends it to the lobby, while cancelling closes the dialog and
 * leaves the lobby's decks as they were.
 */
import { useState } from 'react';
import type { GameType } from '#shared/games/game-types';
import type { DeckModeId } from '#shared/lobby/deck-modes';
import type { DeckChoice } from '../../decks/deck-choice';
import { DeckChoiceControl } from '../../decks/deck-choice-control';
import { sendToLobby } from '../send-to-lobby';
import { ChoicePanel } from './choice-panel';

interface LobbyDeckDialogProps {
  gameType: GameType;
  formatId: string;
  mode: DeckModeId;
  /** The decks that the player has already chosen. */
  deckIds: string[];
  onClose: () => void;
}

/** The dialog to choose the decks for the match. */
export function LobbyDeckDialog(props: LobbyDeckDialogProps) {
  const { gameType, formatId, mode, deckIds, onClose } = props;
  // The props count only on mounting. Deck ids that change while the dialog is open do not
  // overwrite the draft.
  const [choice, setChoice] = useState<DeckChoice>({ mode, deckIds });
  // Only the initial value: afterwards `choice` is the current one.
  const [initialChoice] = useState(deckIds.length > 0 ? choice : undefined);

  // Sends the ids without the mode, which the player cannot change here because of `fixedMode`.
  // The dialog closes without waiting for an answer.
  function save(): void {
    sendToLobby('lobby:set_decks', { deckIds: choice.deckIds });
    onClose();
  }

  // Without earlier decks, the spread leaves out the `initialChoice` prop entirely instead of
  // passing undefined.
  return (
    <ChoicePanel title="Choose Decks" subtitle="Pick the deck(s) you will bring to this match.">
      <DeckChoiceControl
        {...{ gameType, formatId }}
        value={choice}
        onChange={setChoice}
        fixedMode={mode}
        {...(initialChoice && { initialChoice })}
      />
      <div className="qlmr-actions">
        <button type="button" className="qlmr-btn qlmr-btn--ghost" onClick={() => onClose()}>
          Cancel
        </button>
        <button type="button" className="qlmr-btn qlmr-btn--primary" onClick={save}>
          Save
        </button>
      </div>
    </ChoicePanel>
  );
}

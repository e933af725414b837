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
  /** What the member brings so far. */
  deckIds: string[];
  onClose: () => void;
}

/** Chooses the decks that the player brings. */
export function LobbyDeckDialog(props: LobbyDeckDialogProps) {
  const { gameType, formatId, mode, deckIds, onClose } = props;
  const [choice, setChoice] = useState<DeckChoice>({ mode, deckIds });
  // Those of the moment in which it was opened: it is the choice from then on that counts.
  const [initialChoice] = useState(deckIds.length > 0 ? choice : undefined);

  function save(): void {
    sendToLobby('lobby:set_decks', { deckIds: choice.deckIds });
    onClose();
  }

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

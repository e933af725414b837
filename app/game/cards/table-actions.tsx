/*
 * Offers the calls and the match menu at a card table. Declaring a result and leaving go to the
 * game store, while the roll-off and the rules are handed to the parent, which owns those panels.
 */
import { useNavigate } from 'react-router';
import { DropdownMenu } from '../../core/kit/menus/dropdown-menu';
import { CallButtons } from '../hud/call-buttons';
import { useGameStore } from '../session/game-store';

interface TableActionsProps {
  onRollOff: () => void;
  onQuickRules: () => void;
}

export function TableActions({ onRollOff, onQuickRules }: TableActionsProps) {
  // Read without subscribing, since actions aren't data to be redrawn. `hasFinished` below does
  // subscribe.
  const { declareResult, leaveGame } = useGameStore.getState();
  // False as long as there is no game state. Once true, it disables both result entries, but the
  // player can still leave.
  const hasFinished = useGameStore(({ gameState }) => gameState?.isFinished ?? false);
  const navigate = useNavigate();
  const leave = () => {
    // Leaves the game before the route changes, so the start page doesn't open with the match
    // still joined.
    leaveGame();
    navigate('/');
  };
  return (
    <>
      <CallButtons />
      <DropdownMenu label="Menu" trigger="Menu" triggerClassName="qlmr-btn" align="right">
        <button type="button" role="menuitem" disabled={hasFinished} onClick={() => declareResult('win')}>
          I Won
        </button>
        <button type="button" role="menuitem" disabled={hasFinished} onClick={() => declareResult('loss')}>
          I Lost
        </button>
        <button type="button" role="menuitem" onClick={onRollOff}>
          Who goes first
        </button>
        <button type="button" role="menuitem" onClick={onQuickRules}>
          Quick rules
        </button>
        <button type="button" role="menuitem" onClick={leave}>
          Leave
        </button>
      </DropdownMenu>
    </>
  );
}

/*
 * Fills the report button with the player list and game details from the current game state.
 */
import { ReportPlayerButton } from '../../safety/reports/report-player-button';
import { useGameStore } from '../session/game-store';

/** Opens the report dialog for the players at this table. */
export function TableReportButton() {
  const gameState = useGameStore((store) => store.gameState);
  const myPlayerId = useGameStore((store) => store.myPlayerId);
  // Renders nothing until both the game state and the player's own id are known.
  if (!gameState || !myPlayerId) return null;
  const { players, gameType, dbGameId, cameraUnconfirmed } = gameState;
  return (
    <ReportPlayerButton
      {...{ myPlayerId, players, gameType }}
      gameId={dbGameId}
      cameraUnconfirmedIds={cameraUnconfirmed}
    />
  );
}

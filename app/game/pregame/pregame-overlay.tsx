/*
 * Lays the pregame screen over the table for as long as the match has a pregame that isn't
 * complete. The game store supplies the state and the actions, and the screen reports back through
 * callbacks. Leaving takes a second step: the button just opens a dialog, and its confirmation
 * leaves the game and goes to the start page.
 */
import { AnimatePresence } from 'motion/react';
import { useState } from 'react';
import { useNavigate } from 'react-router';
import type { GameState } from '#shared/api/game-state';
import { LeaveMatchDialog } from '../hud/leave-match-dialog';
import { useGameStore } from '../session/game-store';
import { PregameScreen } from './pregame-screen';

/**
 * A state without `pregame` counts as begun, so the table isn't covered.
 */
export const isBeforeMatch = ({ pregame }: GameState) =>
  pregame !== undefined && pregame.phase !== 'complete';

/** Covers the table until the match begins. */
export function PregameOverlay() {
  const gameState = useGameStore((store) => store.gameState);
  const myPlayerId = useGameStore((store) => store.myPlayerId);
  const pregameChecklistError = useGameStore((store) => store.pregameChecklistError);
  // Read without subscribing, as these are actions and not values to draw.
  const { pregameReady, pregameBegin, leaveGame } = useGameStore.getState();
  const navigate = useNavigate();
  const [isLeaving, setLeaving] = useState(false);
  // Has to stay below the hooks, which React needs to run in the same order on each render.
  if (!gameState) return null;
  const { pregame, roomCode, gameType } = gameState;
  const isShown = isBeforeMatch(gameState);
  return (
    <>
      <AnimatePresence>
        {pregame && isShown && (
          <PregameScreen
            // Remounted for each match, so that ticks of the camera checklist aren't carried over.
            key={`${roomCode} ${gameType}`}
            state={gameState}
            {...{ pregame, myPlayerId }}
            checklistError={pregameChecklistError}
            onReady={pregameReady}
            onBegin={pregameBegin}
            onLeave={() => setLeaving(true)}
          />
        )}
      </AnimatePresence>
      {isLeaving && isShown && (
        <LeaveMatchDialog
          onStay={() => setLeaving(false)}
          onLeave={() => {
            // If this stayed true while the overlay remains mounted, the dialog would open by
            // itself in the next match.
            setLeaving(false);
            leaveGame();
            navigate('/');
          }}
        />
      )}
    </>
  );
}

import { useEffect } from 'react';
import { useNavigate } from 'react-router';
import type { CaptureReceipt } from '#shared/evidence/receipts';
import { useLiveGameStore } from '../../core/live-game/live-game-store';
import { useProfileStore } from '../../core/profile/profile-store';
import { getGameSocket } from '../../core/realtime/game-socket';
import { sessionPlayerId } from '../../core/session/session';
import { useToastStore } from '../../core/toasts/toast-store';
import {
  onSafetyCaptureEnded,
  startSafetyCapture,
  stopSafetyCapture,
} from '../../safety/evidence/capture-session';
import { useGameStore } from '../session/game-store';
import { isBreakdownOpen } from '../summary/breakdown/breakdown-path';
import { watchTable } from './table-store';

/**
 * The service notices only after a moment that the player has left, so the list of live games is refreshed once more.
 */
const REFRESH_AGAIN_MS = 2000;

/** Joins the room, and leaves it when the room code changes or the page is closed. */
export function useRoomVisit(roomCode: string): void {
  const playerId = useProfileStore(({ profile }) => profile?.id) ?? sessionPlayerId();
  useEffect(() => {
    if (!roomCode || !playerId) return;
    const { joinGame, leaveGame } = useGameStore.getState();
    joinGame(roomCode, playerId);
    const leaveTable = watchTable();
    return () => {
      leaveTable();
      stopSafetyCapture();
      if (!isBreakdownOpen()) leaveGame();
      const refresh = () => void useLiveGameStore.getState().refresh();
      refresh();
      setTimeout(refresh, REFRESH_AGAIN_MS);
    };
  }, [roomCode, playerId]);
  useSafetyCapture(roomCode);

  const isFinished = useGameStore(({ gameState }) => gameState?.isFinished ?? false);
  useEffect(() => {
    if (isFinished) useLiveGameStore.getState().end(roomCode);
  }, [isFinished, roomCode]);
}

/** More than a match sends before the client notices a dead connection. */
const RECEIPTS_SENT_AGAIN = 10;

/** Records pictures of the match on the player's device, as evidence for a report. */
function useSafetyCapture(roomCode: string): void {
  const navigate = useNavigate();

  useEffect(() => {
    const { getState, subscribe } = useGameStore;
    let receipts: CaptureReceipt[] = [];
    let wasAway = false;
    const send = (receipt: CaptureReceipt) => getGameSocket().emit('game:capture_receipt', receipt);
    const follow = () => {
      const { gameState, error } = getState();
      // An error replaces the table (e.g. when the player continues in another window): there is nothing left to
      // capture.
      if (gameState?.isFinished || error) return stopSafetyCapture();
      if (!gameState?.dbGameId || !roomCode) return;
      void startSafetyCapture(gameState.dbGameId, roomCode, (receipt) => {
        receipts = [...receipts, receipt].slice(-RECEIPTS_SENT_AGAIN);
        send(receipt);
      });
    };
    follow();
    // Called for each new state, because starting the capture may have failed before.
    return subscribe((now, before) => {
      if (!now.isConnected) wasAway = true;
      if (now.gameState === before.gameState && now.error === before.error) return;
      follow();
      if (!wasAway || !now.isConnected) return;
      // Receipts sent early in an outage are lost, and a picture without a receipt counts as unverified: send the last
      // ones again.
      wasAway = false;
      receipts.forEach(send);
    });
  }, [roomCode]);

  useEffect(
    () =>
      onSafetyCaptureEnded(() => {
        useToastStore.getState().push({
          title: 'Left the match',
          body: 'Safety capture consent is no longer active, so Webcam Play ended.',
          tone: 'error',
        });
        navigate('/');
      }),
    [navigate],
  );
}

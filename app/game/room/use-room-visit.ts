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

/** The service needs a moment to notice that the player has gone. */
const REFRESH_AGAIN_MS = 2000;

/** The player's stay in the room: from joining it until another one is opened or the page is left. */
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

/** More receipts than a match sends before a dead line is noticed. */
const RECEIPTS_SENT_AGAIN = 10;

/** Keeps pictures of the match on the player's own device, in case somebody has to report the other. */
function useSafetyCapture(roomCode: string): void {
  const navigate = useNavigate();

  useEffect(() => {
    const { getState, subscribe } = useGameStore;
    let receipts: CaptureReceipt[] = [];
    let wasAway = false;
    const send = (receipt: CaptureReceipt) => getGameSocket().emit('game:capture_receipt', receipt);
    const follow = () => {
      const { gameState, error } = getState();
      // Behind a notice there is nothing to be seen of it, as when the player went on elsewhere.
      if (gameState?.isFinished || error) return stopSafetyCapture();
      if (!gameState?.dbGameId || !roomCode) return;
      void startSafetyCapture(gameState.dbGameId, roomCode, (receipt) => {
        receipts = [...receipts, receipt].slice(-RECEIPTS_SENT_AGAIN);
        send(receipt);
      });
    };
    follow();
    // The first try may fail, and every further state of the match is another one.
    return subscribe((now, before) => {
      if (!now.isConnected) wasAway = true;
      if (now.gameState === before.gameState && now.error === before.error) return;
      follow();
      if (!wasAway || !now.isConnected) return;
      // What was sent early in an outage is lost, and without its receipt an honest picture counts as unverified.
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

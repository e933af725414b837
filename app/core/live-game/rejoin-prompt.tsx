import { AnimatePresence } from 'motion/react';
import { useEffect } from 'react';
import { useNavigate } from 'react-router';
import type { LiveGame } from '#shared/api/live-game';
import { serviceNow } from '#shared/lib/now';
import { ConfirmDialog } from '../kit/overlays/confirm-dialog';
import { useAuthStore } from '../session/auth-store';
import { formatCountdown } from './countdown';
import { onLedByOtherWindow } from './lead-main-window';
import { useLiveGameStore, watchLiveGame } from './live-game-store';
import { RejoinBanner } from './rejoin-banner';
import { useWayBack } from './use-way-back';

/**
 * Brings players back to a match that they have left: asks once after signing in, then only shows a banner. Also opens
 * matches that were accepted in another window.
 */
export function RejoinPrompt() {
  const isAuthenticated = useAuthStore((store) => store.isAuthenticated);
  useEffect(() => {
    if (isAuthenticated) return watchLiveGame();
  }, [isAuthenticated]);

  const live = useLiveGameStore((store) => store.live);
  const launchPrompt = useLiveGameStore((store) => store.launchPrompt);
  const { closeLaunchPrompt } = useLiveGameStore.getState();
  const path = useWayBack(live);
  // Once the match is over or rejoined, close the prompt for good, or it would open again for a later match.
  useEffect(() => {
    if (launchPrompt && !path) closeLaunchPrompt();
  }, [launchPrompt, path, closeLaunchPrompt]);

  const navigate = useNavigate();
  useEffect(() => onLedByOtherWindow((path) => void navigate(path)), [navigate]);
  const isAsking = launchPrompt && live !== null && path !== null;
  return (
    <>
      <RejoinBanner />
      <AnimatePresence>
        {isAsking && (
          <ConfirmDialog
            title="Match in progress"
            message={rejoinQuestion(live)}
            confirmLabel="Rejoin"
            cancelLabel="Not now"
            danger={false}
            onConfirm={() => {
              closeLaunchPrompt();
              void navigate(path);
            }}
            onCancel={closeLaunchPrompt}
          />
        )}
      </AnimatePresence>
    </>
  );
}

function rejoinQuestion({ reconnectExpiresAt }: LiveGame): string {
  const question = 'You have a match still running. Rejoin now?';
  const remaining = (reconnectExpiresAt ?? 0) - serviceNow();
  return remaining > 0 ? `${question} You forfeit in ${formatCountdown(remaining)} if you don't.` : question;
}

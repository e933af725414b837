/*
 * Shows the match from the live game store with a button that leads back to it. RejoinBanner
 * selects the match, and LiveGameBanner combines it with the clock, the current route and the
 * dismissed rooms to decide whether anything is visible. At the deadline the banner hides itself
 * and has the store ask the service what became of the match.
 */
import { useEffect } from 'react';
import { useNavigate } from 'react-router';
import { displayPlayerName } from '#shared/account/deleted-players';
import type { LiveGame } from '#shared/api/live-game';
import { useServiceNow } from '../dom/use-now';
import { CloseButton } from '../kit/buttons/close-button';
import { formatCountdown } from './countdown';
import { useLiveGameStore } from './live-game-store';
import { useWayBack } from './use-way-back';
import './rejoin-banner.css';

/** A banner with a link to the running match and the time left to rejoin it. */
export function RejoinBanner() {
  const live = useLiveGameStore((store) => store.live);
  // The key restarts the countdown for a new deadline.
  return live && <LiveGameBanner key={live.reconnectExpiresAt} live={live} />;
}

function LiveGameBanner({ live }: { live: LiveGame }) {
  const { roomCode, opponents, reconnectExpiresAt: deadline } = live;
  const isDismissed = useLiveGameStore((store) => store.dismissedRooms.includes(roomCode));
  const now = useServiceNow(deadline !== null);
  // At exactly the deadline the match counts as over, so the banner disappears instead of showing
  // "0:00".
  const isOver = deadline !== null && now >= deadline;
  // Depends on isOver alone, so reaching the deadline causes one refresh rather than one at each
  // tick of the clock. If that request fails, the store keeps the match, but the banner stays
  // hidden.
  useEffect(() => {
    if (isOver) void useLiveGameStore.getState().refresh();
  }, [isOver]);

  const navigate = useNavigate();
  const path = useWayBack(live);
  // Has to stay below the hooks, because React needs the same hooks to run at every render.
  if (!path || isOver || isDismissed) return null;
  return (
    <div className="qlmr-rejoin" role="status">
      <p className="qlmr-rejoin__match">
        <strong>Match in progress</strong>
        {opponents.length > 0 && ` vs ${opponents.map(displayPlayerName).join(', ')}`}
      </p>
      {deadline !== null && (
        <span className="qlmr-rejoin__countdown" role="timer">
          {formatCountdown(deadline - now)}
        </span>
      )}
      <button
        type="button"
        className="qlmr-btn qlmr-btn--primary qlmr-btn--sm"
        onClick={() => void navigate(path)}
      >
        Rejoin
      </button>
      <CloseButton label="Dismiss" onClick={() => useLiveGameStore.getState().dismiss(roomCode)} />
    </div>
  );
}

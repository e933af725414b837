import { useEffect } from 'react';
import { Link } from 'react-router';
import type { Reel } from '#shared/api/replays';
import { localDayText } from '#shared/lib/dates';
import { Panel } from '../../core/kit/layout/panel';
import { SectionHeading } from '../../core/kit/layout/section-heading';
import { EmptyState } from '../../core/kit/notices/empty-state';
import { FailedState } from '../../core/kit/notices/failed-state';
import { FormMessage } from '../../core/kit/notices/form-message';
import { LoadingLine } from '../../core/kit/notices/loading-line';
import { useReplayStore } from './replay-store';
import { useOwnPlayerId } from './use-own-player-id';
import './saved-reels-page.css';

/** The moments of matches that the player has kept. */
export function SavedReelsPage() {
  return (
    <main className="qlmr-page">
      <SectionHeading
        actions={
          <>
            <Link className="qlmr-btn" to="/replays">
              All Replays
            </Link>
            <Link className="qlmr-btn" to="/">
              Back to Home
            </Link>
          </>
        }
      >
        Saved Reels
      </SectionHeading>
      <Reels />
    </main>
  );
}

function Reels() {
  const playerId = useOwnPlayerId();
  const reels = useReplayStore((store) => store.reels);
  const error = useReplayStore((store) => store.error);
  useEffect(() => {
    if (playerId) void useReplayStore.getState().loadReels(playerId);
  }, [playerId]);

  if (!reels && error && playerId) {
    const tryAgain = () => void useReplayStore.getState().loadReels(playerId);
    return <FailedState onRetry={tryAgain}>{error}</FailedState>;
  }
  if (!reels) return <LoadingLine>Loading reels...</LoadingLine>;
  if (reels.length === 0) {
    return (
      <EmptyState
        title="No saved reels"
        action={
          <Link className="qlmr-btn qlmr-btn--primary" to="/replays">
            Browse Replays
          </Link>
        }
      >
        Open a replay and save highlight moments as reels.
      </EmptyState>
    );
  }
  return (
    <>
      <FormMessage tone="error">{error}</FormMessage>
      <div className="qlmr-grid">
        {reels.map((reel) => (
          <ReelCard key={reel.id} reel={reel} />
        ))}
      </div>
    </>
  );
}

function ReelCard({ reel }: { reel: Reel }) {
  const { id, gameId, title, description, startEventIndex, endEventIndex, createdAt } = reel;
  return (
    <Panel
      accent="arena"
      className="qlmr-reel"
      title={title}
      actions={
        <button
          type="button"
          className="qlmr-btn qlmr-btn--sm"
          data-accent="red"
          aria-label={`Delete ${title}`}
          onClick={() => void useReplayStore.getState().deleteReel(id)}
        >
          Delete
        </button>
      }
      contentClassName="qlmr-reel__content"
    >
      {description && <p>{description}</p>}
      <p>
        Events {startEventIndex + 1}–{endEventIndex + 1} <time>{localDayText(createdAt, 'short')}</time>
      </p>
      <Link className="qlmr-btn" to={`/replays/${encodeURIComponent(gameId)}`}>
        Watch Replay
      </Link>
    </Panel>
  );
}

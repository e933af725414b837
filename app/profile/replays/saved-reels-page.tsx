/*
 * Shows the player's saved reels as cards with a link to the match and a button that deletes the
 * reel. `OwnListPage` starts the load and chooses the state to show, and the cards are built from
 * the list in the replay store. Deleting goes through that store as well: it removes the reel from
 * the list, and the card disappears with the next render.
 */
import type { Reel } from '#shared/api/replays';
import { localDayText } from '#shared/lib/dates';
import { GoButton } from '../../core/kit/buttons/go-button';
import { Panel } from '../../core/kit/layout/panel';
import { EmptyState } from '../../core/kit/notices/empty-state';
import { FormMessage } from '../../core/kit/notices/form-message';
import { OwnListPage } from './own-list-page';
import { useReplayStore } from './replay-store';
import './saved-reels-page.css';

/** The parts of matches that the player has saved. */
export function SavedReelsPage() {
  const reels = useReplayStore((store) => store.reels);
  const reelsLoading = useReplayStore((store) => store.reelsLoading);
  // Also shown above the cards, because a failed deletion keeps the list and sets this error, and
  // the player should see both.
  const error = useReplayStore((store) => store.error);
  return (
    <OwnListPage
      title="Saved Reels"
      other={
        <GoButton className="qlmr-btn" to="/replays">
          All Replays
        </GoButton>
      }
      items={reels}
      isLoading={reelsLoading}
      load={useReplayStore.getState().loadReels}
      loading="Loading reels..."
      empty={
        <EmptyState
          title="No saved reels"
          action={
            <GoButton className="qlmr-btn qlmr-btn--primary" to="/replays">
              Browse Replays
            </GoButton>
          }
        >
          Open a replay and save highlight moments as reels.
        </EmptyState>
      }
    >
      {(all) => (
        <>
          <FormMessage tone="error">{error}</FormMessage>
          <div className="qlmr-grid">
            {all.map((reel) => (
              <ReelCard key={reel.id} reel={reel} />
            ))}
          </div>
        </>
      )}
    </OwnListPage>
  );
}

/**
 * The stored indexes are zero-based and shown from one, as in the replay controls: 4 and 9 become
 * "Events 5–10". The title is part of the delete button's label, since otherwise the buttons of
 * all cards would sound the same to a screen reader.
 */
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
      <GoButton className="qlmr-btn" to={`/replays/${encodeURIComponent(gameId)}`}>
        Watch Replay
      </GoButton>
    </Panel>
  );
}

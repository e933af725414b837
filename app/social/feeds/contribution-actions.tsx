/*
 * Draws the buttons for the actions a viewer may take on a post or comment. An action that
 * feedPostPatch turns into changes goes straight to onChange, and one without changes counts as a
 * deletion, which a dialog has to confirm. The requests are made by the parent, whose busy flag
 * and error arrive here through the state.
 */
import { useState } from 'react';
import type { FeedComment, FeedPost } from '#shared/api/feeds';
import { type FeedAction, type FeedPostPatch, feedPostPatch } from '#shared/feed/feed-moderation';
import { capitalize } from '#shared/lib/texts';
import { ConfirmDialog } from '../../core/kit/overlays/confirm-dialog';
import { useAuthStore } from '../../core/session/auth-store';
import { canReportMessage } from '../../safety/reports/report-message';
import { ReportMessageButton } from '../../safety/reports/report-message-button';
import type { FeedActionState } from './use-feed-action';

interface ContributionActionsProps {
  source: 'post' | 'comment';
  item: FeedPost | FeedComment;
  /** The actions that the viewer is allowed to perform. */
  actions: readonly FeedAction[];
  state: FeedActionState;
  onChange: (changes: FeedPostPatch) => void;
  onDelete: () => void;
}

/** The buttons to report, hide, pin or delete a post or comment. */
export function ContributionActions({
  source,
  item: { id, hidden, author },
  actions,
  state,
  onChange,
  onDelete,
}: ContributionActionsProps) {
  const myId = useAuthStore((store) => store.playerId);
  // Nothing here closes the dialog after a deletion: it goes when the parent removes the item.
  // After a failure it stays open and shows the error.
  const [isDeleting, setDeleting] = useState(false);
  const act = (action: FeedAction) => {
    // The buttons are only marked with aria-disabled, which keeps their focus but still lets
    // clicks through, so clicks during a request are dropped here.
    if (state.isBusy) return;
    // The dialog shows the same error state, so the message of an earlier failed action would
    // otherwise appear in it.
    state.clearError();
    const changes = feedPostPatch(action);
    // A new kind of action needs a patch, or it would open the dialog for deleting.
    if (changes) onChange(changes);
    else setDeleting(true);
  };
  return (
    <div className="qlmr-contribution__actions">
      {actions.map((action) => (
        <button
          // "hide" and "unhide" have the same key, so that the button keeps the focus.
          key={action.replace(/^un/, '')}
          type="button"
          className="qlmr-btn qlmr-btn--ghost qlmr-btn--sm"
          aria-disabled={state.isBusy}
          onClick={() => act(action)}
        >
          {capitalize(action)}
        </button>
      ))}
      {!hidden && canReportMessage({ messageId: id, senderId: author.id, myId }) && (
        <ReportMessageButton source={source} messageId={id} />
      )}
      {isDeleting && (
        <ConfirmDialog
          title={`Delete this ${source}?`}
          message={source === 'post' ? 'It will disappear for everyone.' : undefined}
          confirmLabel="Delete"
          busy={state.isBusy}
          error={state.error}
          onConfirm={onDelete}
          onCancel={() => setDeleting(false)}
        />
      )}
    </div>
  );
}

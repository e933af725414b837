/*
 * Shows one comment with its byline, its text and the actions open to the viewer. It keeps no copy
 * of the comment: changes and deletions are sent to the service, and the parent learns of the
 * outcome through onChange or onRemoved and passes new props. Both requests run through one action
 * state, so they share the busy flag and the error.
 */
import type { FeedComment } from '#shared/api/feeds';
import { feedCommentActions } from '#shared/feed/feed-moderation';
import { classNames } from '#shared/lib/class-names';
import { Byline } from './byline';
import { ContributionActions } from './contribution-actions';
import { FeedError } from './feed-error';
import { deleteComment, updateComment } from './feed-requests';
import { useFeedAction } from './use-feed-action';

interface CommentRowProps {
  comment: FeedComment;
  /** Called with undefined if the answer doesn't contain the changed comment. */
  onChange: (comment: FeedComment | undefined) => void;
  /**
   * The id is taken from the props, because the answer to a deletion has no content that could
   * name the comment.
   */
  onRemoved: (commentId: string) => void;
}

export function CommentRow({ comment, onChange, onRemoved }: CommentRowProps) {
  const { id, body, hidden } = comment;
  const state = useFeedAction();
  return (
    <article className={classNames('qlmr-contribution', hidden && 'is-hidden')}>
      <header className="qlmr-contribution__head">
        <Byline {...comment} />
        {hidden && <span className="qlmr-badge qlmr-badge--red">Hidden</span>}
        <ContributionActions
          source="comment"
          item={comment}
          actions={feedCommentActions(comment)}
          state={state}
          onChange={(changes) =>
            state.run(
              () => updateComment(id, changes),
              (answer) => onChange(answer.comment),
            )
          }
          onDelete={() =>
            state.run(
              () => deleteComment(id),
              () => onRemoved(id),
            )
          }
        />
      </header>
      <p className="qlmr-contribution__body">{body}</p>
      <FeedError>{state.error}</FeedError>
    </article>
  );
}

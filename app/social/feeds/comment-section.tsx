/*
 * Shows the comments on a post page by page, with a form below them. The list lives in
 * useFeedPages. A posted or changed comment is put into it directly if the answer contains it, and
 * otherwise the list is reloaded. The text being written is a draft kept by the composer, apart
 * from the list, so reloading doesn't touch it.
 */
import { type FormEvent, useEffect, useEffectEvent } from 'react';
import type { FeedComment, FeedPost } from '#shared/api/feeds';
import { FEED_COMMENT_MAX } from '#shared/feed/feed-posts';
import { writtenSince } from '#shared/lib/texts';
import { FailedState } from '../../core/kit/notices/failed-state';
import { Skeleton } from '../../core/kit/notices/skeleton';
import { useDraft } from '../../core/session/use-draft';
import { CommentRow } from './comment-row';
import { confirmSent } from './confirm-sent';
import { FeedError } from './feed-error';
import { createPostComment, listPostComments } from './feed-requests';
import { LimitHint } from './limit-hint';
import { useFeedAction } from './use-feed-action';
import { replaceItem, useFeedPages, withoutItem } from './use-feed-pages';
import './comment-section.css';

/**
 * useFeedPages reads each page from "items", while the service calls them "comments". A failed
 * result is passed on unchanged.
 */
async function fetchComments(postId: string, cursor: string | null) {
  const result = await listPostComments(postId, cursor);
  return result.ok ? { ...result, items: result.comments } : result;
}

interface CommentSectionProps {
  post: FeedPost;
  /** Change this number to reload the comments. A comment that is being written stays. */
  refreshCount: number;
}

/** The comments on a post, with a form to write one. */
export function CommentSection({ post, refreshCount }: CommentSectionProps) {
  const comments = useFeedPages((cursor) => fetchComments(post.id, cursor));
  const { items, nextCursor, isLoading, error, reload, edit } = comments;
  // The effect below can call the latest reload without depending on it. As a dependency, a reload
  // that is a new function on each render would start the effect every time.
  const refresh = useEffectEvent(reload);
  useEffect(() => {
    // A count of 0 means that nobody has asked for a reload yet.
    if (refreshCount > 0) void refresh();
  }, [refreshCount]);
  // The form needs both this right and an unlocked post. On a locked post the note appears
  // instead, whatever the viewer may do.
  const canComment = post.viewerCan.includes('comment');

  // If the answer doesn't contain the comment, reload the list.
  const onPosted = (comment: FeedComment | undefined) =>
    comment ? edit((now) => [...now, comment]) : void reload();
  const onChange = (comment: FeedComment | undefined) =>
    comment ? edit((now) => replaceItem(now, comment)) : void reload();

  return (
    <section className="qlmr-comments" aria-label="Comments">
      <h3>Comments</h3>
      {error && items.length === 0 ? (
        <FailedState onRetry={reload}>{error}</FailedState>
      ) : (
        <FeedError>{error}</FeedError>
      )}
      {isLoading && items.length === 0 && <Skeleton count={2} height="3rem" label="Loading comments…" />}
      {!isLoading && !error && items.length === 0 && <p>No comments yet.</p>}
      {items.map((comment) => (
        <CommentRow
          key={comment.id}
          comment={comment}
          onChange={onChange}
          onRemoved={(id) => edit((now) => withoutItem(now, id))}
        />
      ))}
      {nextCursor !== null && (
        <button type="button" className="qlmr-btn" disabled={isLoading} onClick={comments.loadMore}>
          {isLoading ? 'Loading…' : 'Load more comments'}
        </button>
      )}
      {post.commentsLocked && <p className="qlmr-comments__locked">Comments are locked</p>}
      {!post.commentsLocked && canComment && <CommentComposer postId={post.id} onPosted={onPosted} />}
    </section>
  );
}

interface CommentComposerProps {
  postId: string;
  onPosted: (comment: FeedComment | undefined) => void;
}

function CommentComposer({ postId, onPosted }: CommentComposerProps) {
  // The key contains the post's id, so that an unfinished comment doesn't turn up under another
  // post.
  const [draft, write] = useDraft(`comment ${postId}`);
  const { isBusy, error, run } = useFeedAction();
  // Text of nothing but spaces counts as empty. The length is measured before trimming, as
  // LimitHint gets the same draft: with a limit of 1000, 1000 letters and a trailing space are too
  // long, although the space wouldn't be sent.
  const isReady = draft.trim() !== '' && draft.length <= FEED_COMMENT_MAX && !isBusy;

  const submit = (event: FormEvent<HTMLFormElement>) => {
    event.preventDefault();
    // Must be read now: React resets currentTarget after the handler, and the callback below runs
    // only once the answer is there.
    const form = event.currentTarget;
    if (!isReady) return;
    void run(
      () => createPostComment(postId, draft.trim()),
      ({ comment }) => {
        // The field stays editable while the comment is being sent. "draft" is the text at the
        // time of submitting, "now" the text when the answer arrives, and they differ if the
        // player has gone on writing.
        write((now) => writtenSince(draft, now));
        onPosted(comment);
        confirmSent(form, 'Comment sent.');
      },
    );
  };
  return (
    <form className="qlmr-comments__composer" onSubmit={submit}>
      <textarea
        name="comment"
        aria-label="Write a comment"
        placeholder="Write a comment"
        rows={2}
        value={draft}
        onChange={({ target }) => write(target.value)}
      />
      <LimitHint text={draft} max={FEED_COMMENT_MAX} />
      <div className="qlmr-actions">
        <FeedError>{error}</FeedError>
        <button type="submit" className="qlmr-btn qlmr-btn--primary" disabled={!isReady}>
          {isBusy ? 'Sending…' : 'Comment'}
        </button>
      </div>
    </form>
  );
}

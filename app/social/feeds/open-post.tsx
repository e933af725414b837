/*
 * Shows an opened post and keeps it current. The post belongs to the parent: `loadPost` fetches it
 * and reports the result with `onChange` or `onRemoved`, and the new version comes back as the
 * `post` prop. CommentSection learns of a refresh from the raised `refreshCount`.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { FeedPost } from '#shared/api/feeds';
import { CommentSection } from './comment-section';
import { getFeedPost } from './feed-requests';
import { PostCard } from './post-card';

interface OpenPostProps {
  post: FeedPost;
  feedTitle: string;
  onClose: () => void;
  onChange: (post: FeedPost) => void;
  onRemoved: (postId: string) => void;
}

/** A post with its comments. Shown instead of the list. */
export function OpenPost({ post, feedTitle, onClose, onChange, onRemoved }: OpenPostProps) {
  const [refreshCount, setRefreshCount] = useState(0);
  const back = useRef<HTMLButtonElement>(null);

  async function loadPost(): Promise<void> {
    const result = await getFeedPost(post.id);
    if (result.ok && result.post) onChange(result.post);
    // Only a 404 means that the post is gone. After other failures it stays as it was.
    if (!result.ok && result.status === 404) onRemoved(post.id);
  }
  // `loadPost` is a new function in each rendering; the effect event lets the effect below run
  // just once.
  const loadOpened = useEffectEvent(loadPost);
  useEffect(() => void loadOpened(), []);

  // Move the focus to the post, and back to the list afterwards. This also scrolls there.
  useEffect(() => {
    // Has to be read before the next line moves the focus.
    const opener = document.activeElement;
    back.current?.focus();
    // Runs after the rendering that shows the list again, since a hidden button couldn't take the
    // focus.
    return () => {
      if (opener instanceof HTMLElement) opener.focus();
    };
  }, []);

  const refresh = () => {
    setRefreshCount(refreshCount + 1);
    void loadPost();
  };
  return (
    <div className="qlmr-feed">
      <header className="qlmr-feed__head">
        <button ref={back} type="button" className="qlmr-btn qlmr-btn--ghost" onClick={onClose}>
          ← Back to {feedTitle}
        </button>
        <button type="button" className="qlmr-btn qlmr-btn--sm" aria-label="Refresh post" onClick={refresh}>
          Refresh
        </button>
      </header>
      <PostCard
        post={post}
        onChange={(changed) => (changed ? onChange(changed) : void loadPost())}
        onRemoved={onRemoved}
      />
      <CommentSection post={post} refreshCount={refreshCount} />
    </div>
  );
}

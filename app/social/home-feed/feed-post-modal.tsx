/*
 * Shows one news item in a modal dialog with its title, day, picture and text. It keeps no state
 * of its own: `FeedAsideCard` mounts it while a post is chosen and removes it in `onClose`.
 */
import type { NewsItem } from '#shared/api/home-feed';
import { safeHttpUrl } from '../../core/dom/safe-url';
import { ModalOverlay } from '../../core/kit/overlays/modal-overlay';
import { shortDateLabel } from './feed-dates';
import './feed-post-modal.css';

interface FeedPostModalProps {
  post: NewsItem;
  onClose: () => void;
}

/** A dialog with the full text of a news item that has no link. */
export function FeedPostModal({ post, onClose }: FeedPostModalProps) {
  const { title, body, publishedAt, imageUrl } = post;
  // Without an accepted address the picture is left out and the rest is still shown.
  const picture = safeHttpUrl(imageUrl);
  return (
    <ModalOverlay ariaLabel={title} className="qlmr-overlay__panel" onClose={onClose}>
      <article className="qlmr-feed-post">
        <h2>{title}</h2>
        <time dateTime={publishedAt}>{shortDateLabel(publishedAt)}</time>
        {picture && <img src={picture} alt="" />}
        <p>{body}</p>
      </article>
    </ModalOverlay>
  );
}

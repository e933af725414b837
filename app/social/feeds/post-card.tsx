/*
 * Shows a post as a card, in the list with its text as a button that opens it, or as the opened
 * post with plain text. Reacting, moderating and deleting go through one `useFeedAction` state and
 * so share its busy flag and the error below the card. The card doesn't alter the post itself: it
 * reports a successful change to the parent, which passes the new version down.
 */
import type { FeedPost } from '#shared/api/feeds';
import { feedPostActions } from '#shared/feed/feed-moderation';
import { classNames } from '#shared/lib/class-names';
import { Byline } from './byline';
import { ContributionActions } from './contribution-actions';
import { FeedError } from './feed-error';
import { FEED_GAME_OPTIONS } from './feed-games';
import { clearPostReaction, deleteFeedPost, setPostReaction, updateFeedPost } from './feed-requests';
import { ReactionPicker } from './reaction-picker';
import { useFeedAction } from './use-feed-action';
import './contribution.css';

interface PostCardProps {
  post: FeedPost;
  /** Called with undefined if the answer doesn't contain the changed post. */
  onChange: (post: FeedPost | undefined) => void;
  /**
   * Gets just the id, since the answer to a deletion may have no content.
   */
  onRemoved: (postId: string) => void;
  /** Missing if the post is already open. */
  onOpen?: (post: FeedPost) => void;
}

/**
 * Each action gives `run` a request and a function for its successful answer, so a refused
 * deletion leaves the card in place. The answer to a reaction is merged into the post as
 * `myReaction`, while that to an update should hold the whole post and is passed on even if it
 * doesn't. Picking the current reaction again gives no key and clears it.
 */
export function PostCard({ post, onChange, onRemoved, onOpen }: PostCardProps) {
  const { id, title, body, pinned, hidden, commentsLocked, gameType, myReaction, viewerCan } = post;
  // A single state for the whole card, so the post can't be pinned, for example, while it is still
  // being hidden.
  const state = useFeedAction();
  // Undefined if the post has no game or one that isn't among the options; then there is no badge.
  const game = FEED_GAME_OPTIONS.find((option) => option.gameType === gameType);
  return (
    <article
      className={classNames('qlmr-contribution qlmr-post', pinned && 'is-pinned', hidden && 'is-hidden')}
    >
      <header className="qlmr-contribution__head">
        {pinned && <span className="qlmr-badge qlmr-badge--gold">Pinned</span>}
        {hidden && <span className="qlmr-badge qlmr-badge--red">Hidden</span>}
        {game && <span className="qlmr-badge qlmr-badge--cyan">{game.label}</span>}
        {commentsLocked && <span className="qlmr-badge">Locked</span>}
        <Byline {...post} />
      </header>
      {onOpen ? (
        <button type="button" className="qlmr-post__text" onClick={() => onOpen(post)}>
          <strong>{title}</strong>
          <span className="qlmr-contribution__body">{body}</span>
        </button>
      ) : (
        <div className="qlmr-post__text">
          <h2>{title}</h2>
          <p className="qlmr-contribution__body">{body}</p>
        </div>
      )}
      <footer className="qlmr-post__foot">
        {viewerCan.includes('react') && (
          <ReactionPicker
            current={myReaction}
            isBusy={state.isBusy}
            onPick={(key) =>
              state.run(
                () => (key ? setPostReaction(id, key) : clearPostReaction(id)),
                ({ myReaction }) => onChange({ ...post, myReaction }),
              )
            }
          />
        )}
        <ContributionActions
          source="post"
          item={post}
          actions={feedPostActions(post)}
          state={state}
          onChange={(changes) =>
            state.run(
              () => updateFeedPost(id, changes),
              (answer) => onChange(answer.post),
            )
          }
          onDelete={() =>
            state.run(
              () => deleteFeedPost(id),
              () => onRemoved(id),
            )
          }
        />
      </footer>
      <FeedError>{state.error}</FeedError>
    </article>
  );
}

/*
 * Renders the form for writing a post into one feed. Title and body live in drafts keyed by the
 * feed, while the game tag and the chosen shop are plain state of the mounted form. On submit, the
 * trimmed texts go through `useFeedAction`, which yields the busy flag and the error shown below
 * the form. Only a successful answer touches the drafts, tells the parent and confirms; after a
 * failure the text stays for another try.
 */
import { type FormEvent, useState } from 'react';
import type { FeedPost } from '#shared/api/feeds';
import { FEED_BODY_MAX, FEED_TITLE_MAX } from '#shared/feed/feed-posts';
import { type FeedRef, STORE_EVENTS_FEED, sameFeed } from '#shared/feed/feed-refs';
import type { GameType } from '#shared/games/game-types';
import { writtenSince } from '#shared/lib/texts';
import { SelectField } from '../../core/kit/fields/select-field';
import { FormMessage } from '../../core/kit/notices/form-message';
import { useDraft } from '../../core/session/use-draft';
import { feedKeyString } from '../social-routes';
import { confirmSent } from './confirm-sent';
import { FEED_GAME_OPTIONS } from './feed-games';
import { createFeedPost } from './feed-requests';
import { LimitHint } from './limit-hint';
import { useFeedAction } from './use-feed-action';
import './post-composer.css';

/** A shop for which the viewer can write posts. */
export interface PostableShop {
  id: string;
  name: string;
}

/**
 * The empty value stands for no tag, so the select can work with plain strings instead of null.
 */
const GAME_TAGS: readonly { value: GameType | ''; label: string }[] = [
  { value: '', label: 'No game tag' },
  ...FEED_GAME_OPTIONS.map(({ gameType, label }) => ({ value: gameType, label })),
];

interface PostComposerProps {
  feed: FeedRef;
  /** The game of the feed, or null if it isn't about a single game. */
  gameType: GameType | null;
  postableShops: readonly PostableShop[];
  /** Called with undefined if the answer doesn't contain the new post. */
  onPosted: (post: FeedPost | undefined) => void;
}

export function PostComposer({ feed, gameType, postableShops, onPosted }: PostComposerProps) {
  const [title, setTitle] = useDraft(`title ${feedKeyString(feed)}`);
  const [body, setBody] = useDraft(`post ${feedKeyString(feed)}`);
  // The game of the feed is only the initial choice, and the writer can still change or remove it.
  const [gameTag, setGameTag] = useState<GameType | ''>(gameType ?? '');
  const [chosenShopId, setChosenShopId] = useState('');
  const { isBusy, error, run } = useFeedAction();

  // All posts in this feed are written for a shop.
  const isForShops = sameFeed(feed, STORE_EVENTS_FEED);
  // Until a shop is chosen, or if the chosen one is no longer in the list, the first shop is used.
  // It is undefined if the list is empty.
  const shop = postableShops.find(({ id }) => id === chosenShopId) ?? postableShops[0];
  // Measured on the untrimmed text, the same text that the hints get, so surrounding spaces count
  // towards the limits here.
  const isTooLong = title.length > FEED_TITLE_MAX || body.length > FEED_BODY_MAX;
  // Texts of only spaces count as empty. A shop is required just in the feed for shops; elsewhere
  // a missing shop doesn't block the post.
  const isReady = title.trim() !== '' && body.trim() !== '' && !isTooLong && (!isForShops || shop);

  const post = (event: FormEvent<HTMLFormElement>) => {
    event.preventDefault();
    // Read now, because React resets `currentTarget` once the handler has returned, and the form
    // is needed after the answer.
    const form = event.currentTarget;
    // The disabled button isn't enough, since this handler decides for itself whether a submit may
    // start a request.
    if (!isReady || isBusy) return;
    const draft = { title: title.trim(), body: body.trim(), gameType: gameTag };
    void run(
      () => createFeedPost(feed, { ...draft, shopId: isForShops ? (shop?.id ?? '') : '' }),
      (answer) => {
        // The fields stay editable during the request. So the draft isn't simply emptied: the text
        // at the time of submitting is compared with the current one, to keep what was added
        // meanwhile.
        setTitle((now) => writtenSince(title, now));
        setBody((now) => writtenSince(body, now));
        onPosted(answer.post);
        confirmSent(form, 'Posted.');
      },
    );
  };

  return (
    <form className="qlmr-post-composer" onSubmit={post}>
      <input
        name="post-title"
        aria-label="Post title"
        placeholder="Title"
        value={title}
        onChange={({ target }) => setTitle(target.value)}
      />
      <LimitHint text={title} max={FEED_TITLE_MAX} />
      <textarea
        name="post-body"
        aria-label="Post body"
        placeholder="What's on your mind? Plain text only, no links."
        rows={3}
        value={body}
        onChange={({ target }) => setBody(target.value)}
      />
      <LimitHint text={body} max={FEED_BODY_MAX} />
      <div className="qlmr-post-composer__foot">
        <SelectField label="Game tag" options={GAME_TAGS} value={gameTag} onChange={setGameTag} />
        {isForShops && (
          <SelectField
            label="Post as"
            options={postableShops.map(({ id, name }) => ({ value: id, label: name }))}
            value={shop?.id ?? ''}
            onChange={setChosenShopId}
          />
        )}
        <button type="submit" className="qlmr-btn qlmr-btn--primary" disabled={!isReady || isBusy}>
          {isBusy ? 'Posting…' : 'Post'}
        </button>
      </div>
      <FormMessage tone="error" isWaiting={isBusy}>
        {error}
      </FormMessage>
    </form>
  );
}

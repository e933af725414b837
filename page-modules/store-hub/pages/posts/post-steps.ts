/*
 * Turns a draft into the list of requests that post it, and sends nothing itself. Each type has
 * its own checks: a `Problem` names the field to correct, while a plain string concerns the form
 * as a whole. News can lead to two requests, an announcement or release plus a feed post, and a
 * message leads to one per TV.
 */
import { Problem } from '#modules/kit/frame/problem';
import { shopPath } from '#modules/kit/frame/shop-path';
import { screenPath } from '#modules/store-hub/pages/screens/screen-list';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { isIsoDate } from '#shared/lib/dates';
import { serviceNow } from '#shared/lib/now';
import { composer, type PostDraft } from './composer';
import { shopFeedAllowed } from './feed-right';
import { expiryFor, normalizeMessage } from './message-text';

/** A request that sends the post to one of its targets. */
export interface PostStep {
  /**
   * Identifies the step across attempts, so it must stay the same when the steps are rebuilt.
   * "msg:a" is the message for TV a whatever its text.
   */
  key: string;
  label: string;
  method: 'POST' | 'PUT';
  path: string;
  body: object;
}

/** The requests for a draft, or an error if it is invalid. */
export function buildPostSteps(visit: StoreVisit, draft: PostDraft): PostStep[] | Problem | string {
  switch (draft.type) {
    case 'event':
      return 'Open the Calendar to add an event.';
    case 'news':
      return newsSteps(visit, draft);
    case 'message':
      return messageSteps(visit, draft);
    case 'ad':
      return draft.mediaId
        ? [post('ad', 'Ad slide', shopPath(visit.shopId, 'ad-slides'), { mediaId: draft.mediaId })]
        : 'Pick an image for the slide.';
  }
}

function post(key: string, label: string, path: string, body: object): PostStep {
  return { key, label, method: 'POST', path, body };
}

function newsSteps(visit: StoreVisit, draft: PostDraft): PostStep[] | Problem | string {
  const { isRelease, releaseDate, onScreens, onPage, toFeed } = draft;
  const [title, body] = [draft.title.trim(), draft.body.trim()];
  if (title === '')
    return new Problem('title', isRelease ? 'Give the release a name.' : 'Give the news a title.');
  if (isRelease && !isIsoDate(releaseDate)) return new Problem('releaseDate', 'Pick a release date.');
  // A release needs no target, because it is sent to the shop's releases in any case.
  if (!isRelease && !onScreens && !onPage && !toFeed) return 'Choose where the news shows.';

  const steps: PostStep[] = [];
  if (isRelease) {
    const release = { name: title, releaseDate, mediaId: null };
    // A release ignores `onScreens`, `onPage` and the body; only the feed tick still matters.
    steps.push(post('release', `Release "${title}"`, shopPath(visit.shopId, 'releases'), release));
  } else if (onScreens || onPage) {
    const announcement = { title, body, pinned: false, startsAt: null, endsAt: null, onScreens, onPage };
    steps.push(post('news', `News "${title}"`, shopPath(visit.shopId, 'announcements'), announcement));
  }
  if (toFeed) {
    // Checked again here because the draft's tick alone doesn't prove the right. Returning early
    // also discards the step above, so nothing is posted halfway.
    if (!shopFeedAllowed(visit)) return 'You cannot post to the shop feed.';
    // The feed needs text. A release always has some, such as "Release date: 2027-03-05", but for
    // news the body may be empty.
    const told = isRelease ? `Release date: ${releaseDate}` : body;
    if (told === '') return new Problem('body', 'Add some text to post to the shop feed.');
    const path = `/feeds/shop/${encodeURIComponent(visit.shopId)}/posts`;
    steps.push(post('feed', 'Shop feed', path, { title, body: told }));
  }
  return steps;
}

function messageSteps(
  visit: StoreVisit,
  { message, hours, screenIds }: PostDraft,
): PostStep[] | Problem | string {
  const { value, error } = normalizeMessage(message);
  if (error !== undefined) return new Problem('message', error);
  // Starting from the loaded TVs drops ticked ids that are no longer in the list, and keeps the
  // list's order.
  const screens = (composer(visit).screens ?? []).filter(({ id }) => screenIds.has(id));
  if (screens.length === 0) return 'Choose at least one TV.';
  // At 12:00, "4" gives 16:00. With "" the result is null, and the body has no `expiresAt` at all.
  const expiresAt = expiryFor(hours, serviceNow());
  return screens.map(({ id, name }) => ({
    key: `msg:${id}`,
    label: `Message on ${name || 'TV'}`,
    method: 'PUT',
    path: screenPath(visit, id, 'message'),
    body: { text: value, ...(expiresAt && { expiresAt }) },
  }));
}

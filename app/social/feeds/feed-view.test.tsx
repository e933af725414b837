/*
 * Renders FeedView in a memory router against faked answers and checks what the viewer sees and
 * which requests are sent. `open` does the setup and returns functions that read the page anew, so
 * a test can look again after each step. Several tests change the `answers` object after opening,
 * so that a later request for the same path gets another answer. The clock is fake: `pass`
 * simulates the waiting, and the recorded requests show whether a refresh took place.
 */
import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { parse } from 'valibot';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { FeedChannel } from '#shared/api/feeds';
import { useAuthStore } from '../../core/session/auth-store';
import { fill, press } from '../../core/testing/controls';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { FeedView } from './feed-view';

const POSTS = '/api/feeds/topic/general/posts';
const RIGHTS = ['react', 'comment', 'moderate', 'pin', 'delete'];

/**
 * Grants the viewer the whole of RIGHTS unless `given`, which is spread last, says otherwise.
 */
const post = (id: string, given: object = {}) => ({
  id,
  title: `Post ${id}`,
  body: `Text ${id}`,
  author: { id: 'p2', displayName: 'Ada' },
  viewerCan: RIGHTS,
  ...given,
});
/**
 * Goes through the shared schema, so the feed looks like parsed data, with whatever defaults the
 * schema sets. `parse` throws on an invalid override.
 */
const channel = (given: object = {}) =>
  parse(FeedChannel, {
    kind: 'topic',
    key: 'general',
    title: 'General',
    viewerCan: ['read', 'post'],
    ...given,
  });

beforeEach(() => {
  vi.useFakeTimers();
  // The posts are by p2, so this viewer sees them as somebody else's.
  useAuthStore.setState({ playerId: 'p1' });
});
afterEach(() => vi.useRealTimers());

/**
 * Advances the clock inside `act`, so React has applied the resulting changes before the next
 * expectation. With 0 ms, just promises and timers that are already due get their turn.
 */
const pass = (ms = 0) => act(async () => vi.advanceTimersByTimeAsync(ms));

async function open(
  answers: Parameters<typeof fakeService>[0],
  props: Partial<Parameters<typeof FeedView>[0]> = {},
) {
  // Has to come before the rendering, because the feed requests its posts as soon as it is
  // mounted.
  const requests = fakeService(answers);
  const { host } = render(
    <MemoryRouter>
      <FeedView feed={channel()} {...props} />
    </MemoryRouter>,
  );
  await pass();
  // An open post has the class `qlmr-feed` too, but is rendered before the list, so `:last-child`
  // finds the list in both cases.
  const list = () => host.querySelector<HTMLElement>('.qlmr-feed:last-child');
  return {
    host,
    requests,
    calls: () => requests.map(({ call }) => call),
    /** The titles of the visible posts. */
    titles: () => [...(list()?.querySelectorAll('strong') ?? [])].map(({ textContent }) => textContent),
    // Compares with `false`, so a missing list doesn't count as shown.
    isListShown: () => list()?.hidden === false,
    text: () => host.textContent,
  };
}

/**
 * `page('a b', 'next')` is an answer with the posts a and b and a further page; without a cursor
 * the feed ends there.
 */
const page = (ids: string, nextCursor: string | null = null) => ({
  posts: ids.split(' ').map((id) => post(id)),
  nextCursor,
});

test("a feed that the viewer may not read isn't requested", async () => {
  const { text, calls } = await open({}, { feed: channel({ viewerCan: [] }) });
  // Waits for a whole refresh interval, as a timer could send the request later.
  await pass(60_000);
  expect(text()).toBe('You cannot view this feed.');
  expect(calls()).toEqual([]);
});

test('a feed is updated regularly, except while it is hidden or after more pages were loaded', async () => {
  const answers: Parameters<typeof fakeService>[0] = { [`GET ${POSTS}`]: page('a b', 'next') };
  const { titles, calls } = await open(answers);
  answers[`GET ${POSTS}`] = page('c a', 'next');
  await pass(60_000);
  expect(titles()).toEqual(['Post c', 'Post a']);

  // Applies to a single read, so just the tick of the next minute finds the page hidden.
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValueOnce('hidden');
  await pass(60_000);
  // The first load and one refresh; the tick while hidden sent nothing.
  expect(calls()).toHaveLength(2);

  // If this answer arrived after the next page, it would remove that page.
  answers[`GET ${POSTS}`] = () => new Promise((resolve) => setTimeout(() => resolve(page('e')), 1000));
  // Post a occurs on both pages, as happens when newer posts push it down. It must still be listed
  // once.
  answers[`GET ${POSTS}?cursor=next`] = page('a d');
  // Starts the third request, which stays unanswered for another second.
  await pass(60_000);
  await press('Load more');
  // Now the late answer with post e arrives and has to be ignored.
  await pass(1000);
  expect(titles()).toEqual(['Post c', 'Post a', 'Post d']);
  await pass(60_000);
  // First load, refresh, overtaken refresh and next page make four. With a second page loaded, the
  // last minute adds none.
  expect(calls()).toHaveLength(4);
});

test('a failed request can be repeated, and keeps the loaded posts', async () => {
  const answers: Parameters<typeof fakeService>[0] = { [`GET ${POSTS}`]: refusal(500) };
  const { text, titles } = await open(answers);
  expect(text()).toContain('Something went wrong. Try again.');
  answers[`GET ${POSTS}`] = page('a', 'next');
  await press('Try again');
  // There is no answer for `?cursor=next`, so this request fails as if the server were
  // unreachable, unlike the refusal above.
  await press('Load more');
  expect(text()).toContain('Could not reach the server.');
  expect(titles()).toEqual(['Post a']);
});

test('a new post is inserted below the pinned ones, and a refused one stays in the form', async () => {
  const pinned = [post('a', { pinned: true }), post('b', { pinned: true }), post('c')];
  const answers: Parameters<typeof fakeService>[0] = {
    [`GET ${POSTS}`]: { posts: pinned },
    [`POST ${POSTS}`]: refusal(400, { code: 'LINK_BLOCKED' }),
  };
  const { host, requests, text, titles } = await open(answers);
  await fill('post-title', ' Hello ');
  await fill('post-body', 'Anybody there?');
  await press('Post');
  expect(text()).toContain("Links aren't allowed in posts");
  expect(host.querySelector('textarea')?.value).toBe('Anybody there?');

  answers[`POST ${POSTS}`] = { post: post('new') };
  // Nothing is typed again, so this succeeds only because the refused text was kept.
  await press('Post');
  expect(requests.at(-1)?.body).toEqual({ title: 'Hello', body: 'Anybody there?' });
  // The first post that isn't pinned is at index 2, and the new one takes its place.
  expect(titles()).toEqual(['Post a', 'Post b', 'Post new', 'Post c']);
  expect(host.querySelector('textarea')?.value).toBe('');

  // The answer may lack the post.
  answers[`POST ${POSTS}`] = {};
  answers[`GET ${POSTS}`] = page('d');
  await fill('post-title', 'x');
  await fill('post-body', 'x');
  await press('Post');
  // Lets the answer of the reload arrive, which replaces the whole list with post d.
  await pass();
  expect(titles()).toEqual(['Post d']);
});

// Tries each upper limit at its last allowed value and one above: 120 and 2000 can be sent, 121 or
// 2001 can't.
test.each([
  [120, 2000, true],
  [121, 2000, false],
  [120, 2001, false],
  [0, 1, false],
])('a post with a title of %i and a text of %i characters can be sent: %s', async (title, body, canSend) => {
  const { host } = await open({ [`GET ${POSTS}`]: {} });
  // A length of 0 gives an empty string, which is falsy, so two spaces are typed instead: a blank
  // title must not count as a title.
  await fill('post-title', 'x'.repeat(title) || '  ');
  await fill('post-body', 'x'.repeat(body));
  expect(host.querySelector<HTMLButtonElement>('[type="submit"]')?.disabled).toBe(!canSend);
});

test('posts in the events feed are written for a shop', async () => {
  const path = '/api/feeds/topic/store-events/posts';
  const answers = { [`GET ${path}`]: {}, [`POST ${path}`]: {} };
  const feed = channel({ key: 'store-events', gameType: 'MTG' });
  const write = async () => {
    await fill('post-title', 'x');
    await fill('post-body', 'x');
  };
  const { host } = await open(answers, { feed });
  await write();
  // Both fields are filled, so what keeps the button disabled is the lack of a shop to post for.
  expect(host.querySelector<HTMLButtonElement>('[type="submit"]')?.disabled).toBe(true);
  // `fill` and `press` aren't given a host, so the first form has to leave the page before the
  // second one is opened.
  host.remove();

  const { requests } = await open(answers, { feed, postableShops: [{ id: 's1', name: 'The Copper Die' }] });
  await write();
  await press('Post');
  // Searched by method, since the empty answer makes the feed reload and a GET may come last. The
  // only shop is sent without having been picked.
  expect(requests.find(({ call }) => call.startsWith('POST'))?.body).toEqual({
    title: 'x',
    body: 'x',
    gameType: 'MTG',
    asShopId: 's1',
  });
});

test('a post opens in place of the list, and closing it restores the focus', async () => {
  const answers: Parameters<typeof fakeService>[0] = {
    [`GET ${POSTS}`]: page('a b'),
    'GET /api/posts/a': { post: post('a', { body: 'The whole text' }) },
    'GET /api/posts/a/comments': { comments: [] },
  };
  const { host, text, titles, isListShown } = await open(answers);
  const opener = [...host.querySelectorAll<HTMLElement>('button.qlmr-post__text')][0];
  // A scripted click doesn't move the focus, but the open post remembers the focused element to
  // return to it.
  opener?.focus();
  await act(async () => opener?.click());
  expect(isListShown()).toBe(false);
  expect(document.activeElement?.textContent).toBe('← Back to General');
  expect(text()).toContain('The whole text');
  expect(text()).toContain('No comments yet.');
  await press('← Back to General');
  expect(isListShown()).toBe(true);
  // This is the same element as before, because the list was only hidden and not built anew.
  expect(document.activeElement).toBe(opener);

  // A post that no longer exists closes by itself and also leaves the list.
  answers['GET /api/posts/a'] = refusal(404);
  await act(async () => opener?.click());
  expect(isListShown()).toBe(true);
  expect(titles()).toEqual(['Post b']);
});

test('a post can be reacted to, hidden and deleted', async () => {
  const answers: Parameters<typeof fakeService>[0] = {
    [`GET ${POSTS}`]: { posts: [post('a', { myReaction: 'gg', gameType: 'MTG' })] },
    'DELETE /api/posts/a/reaction': {},
    'PATCH /api/posts/a': { post: post('a', { hidden: true }) },
    'DELETE /api/posts/a': refusal(403, { code: 'FORBIDDEN' }),
  };
  const { host, text, titles } = await open(answers);
  expect(text()).toContain('Magic: The GatheringAda');
  // GG is already the viewer's reaction, so pressing it takes the reaction back with the DELETE
  // request.
  await press('GG');
  expect(host.querySelector('[aria-pressed="true"]')).toBeNull();
  expect(host.querySelector('[aria-label="Report message"]')).not.toBeNull();
  await press('Hide');
  // The badge and the author's name adjoin in the text content, hence no space.
  expect(text()).toContain('HiddenAda');
  expect(host.querySelector('[aria-label="Report message"]')).toBeNull();

  // Searched in the whole document, so it is found even if it is rendered outside the host.
  const dialog = () => document.querySelector('[role="dialog"]');
  const confirm = () => act(async () => dialog()?.querySelector<HTMLElement>('.qlmr-btn--danger')?.click());
  await press('Delete');
  expect(dialog()?.textContent).toContain('It will disappear for everyone.');
  await confirm();
  // A refusal keeps the dialog open with the reason, so the deletion can be confirmed again.
  expect(dialog()?.textContent).toContain("You don't have permission to do that.");
  answers['DELETE /api/posts/a'] = new Response(null, { status: 204 });
  await confirm();
  expect(titles()).toEqual([]);
  expect(dialog()).toBeNull();
});

test('while an action runs, its button keeps the focus and no second action can be started', async () => {
  // Receives the `resolve` function of the pending PATCH request, so the test decides when the
  // action ends.
  let answer = (_post: object) => {};
  const { host, calls } = await open({
    [`GET ${POSTS}`]: page('a'),
    'PATCH /api/posts/a': () => new Promise<object>((resolve) => (answer = resolve)),
  });
  const hide = [...host.querySelectorAll('button')].find(({ textContent }) => textContent === 'Hide');
  hide?.focus();
  await press('Hide');
  // A disabled button could lose the focus, so the block on further actions must work without
  // `disabled`.
  expect(hide?.disabled).toBe(false);
  for (const label of ['Hide', 'Pin', 'GG']) await press(label);
  expect(calls()).toEqual([`GET ${POSTS}`, 'PATCH /api/posts/a']);
  await act(async () => answer({ post: post('a', { hidden: true }) }));
  expect(document.activeElement?.textContent).toBe('Unhide');
});

const comment = (id: string, given: object = {}) => ({
  id,
  body: `Comment ${id}`,
  author: { id: 'p2', displayName: 'deleted_5eed1e55' },
  viewerCan: ['moderate', 'delete'],
  ...given,
});

test('comments can be written and hidden, and are loaded in pages', async () => {
  const path = '/api/posts/a/comments';
  const answers: Parameters<typeof fakeService>[0] = {
    [`GET ${POSTS}`]: page('a'),
    'GET /api/posts/a': { post: post('a') },
    [`GET ${path}`]: { comments: [comment('1')], nextCursor: 'next' },
    // Goes on typing while the comment is being sent, before its answer arrives.
    async [`POST ${path}`]() {
      await fill('comment', ' Yes  And now');
      return { comment: comment('3') };
    },
    [`GET ${path}?cursor=next`]: { comments: [comment('2'), comment('3')] },
    'PATCH /api/comments/1': { comment: comment('1', { hidden: true }) },
  };
  const { host, requests } = await open(answers);
  // The name of the button is the title and the text of the post, joined without a space.
  await press('Post aText a');
  const section = () => host.querySelector('section');
  const bodies = () => [...(section()?.querySelectorAll('article > p') ?? [])].map((p) => p.textContent);
  const button = () => section()?.querySelector<HTMLButtonElement>('[type="submit"]');
  expect(section()?.textContent).toContain('Deleted player');

  // With the trailing space these are 1001 characters, and sending is refused although trimming
  // would leave 1000.
  await fill('comment', `${'x'.repeat(1000)} `);
  expect(button()?.disabled).toBe(true);
  await fill('comment', ' Yes ');
  await press('Comment');
  expect(requests.at(-1)?.body).toEqual({ body: 'Yes' });
  expect(bodies()).toEqual(['Comment 1', 'Comment 3']);
  const draft = () => section()?.querySelector('textarea')?.value;
  // The sent part and the spaces around it are removed: ` Yes  And now` becomes `And now`.
  expect(draft(), 'what was written on meanwhile').toBe('And now');
  await press('← Back to General');
  await press('Post aText a');
  // Closing unmounts the open post, yet the draft has to be there when the post is opened again.
  expect(draft()).toBe('And now');
  await press('Load more comments');
  // Comment 3 was written here and is also on the second page, but appears once, after comment 2.
  expect(bodies()).toEqual(['Comment 1', 'Comment 2', 'Comment 3']);

  answers['GET /api/posts/a'] = { post: post('a', { commentsLocked: true }) };
  await press('Refresh post');
  expect(section()?.textContent).toContain('Comments are locked');
  expect(button()).toBeNull();
});

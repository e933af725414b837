/*
 * Tests the feed requests against a fake service: the paths and bodies they send, and what they
 * make of odd, refused or absent answers. Each test names the answers it needs, and a request that
 * isn't among them fails as if the server couldn't be reached. The last test mounts useFeeds in a
 * component that renders nothing and hands the hook's result out through a variable.
 */
import { act } from 'react';
import { expect, test } from 'vitest';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import {
  clearPostReaction,
  createFeedPost,
  createPostComment,
  getFeedPost,
  listFeedPosts,
  listFeeds,
} from './feed-requests';
import { useFeeds } from './use-feeds';

const GENERAL = { kind: 'topic', key: 'general' } as const;

test('an invalid answer counts as an empty last page', async () => {
  fakeService({
    'GET /api/feeds': new Response('<html>'),
    'GET /api/feeds/topic/general/posts?cursor=a%2Fb': { posts: [{}], nextCursor: 5 },
    'DELETE /api/posts/p1/reaction': { myReaction: 'like' },
  });
  expect(await listFeeds()).toEqual({ ok: true, feeds: [] });
  // The slash in the cursor has to be sent as "%2F", or the fake service would have no answer. The
  // post without any fields is dropped, and the numeric cursor becomes null.
  expect(await listFeedPosts(GENERAL, 'a/b')).toEqual({ ok: true, posts: [], nextCursor: null });
  // The service still claims "like" here, but after a successful DELETE the result is null
  // whatever the body says.
  expect(await clearPostReaction('p1')).toEqual({ ok: true, myReaction: null });
});

test('a post is sent with its game and shop, and the answer may lack the post', async () => {
  const path = 'POST /api/feeds/shop/s%2F1/posts';
  const requests = fakeService({ [path]: {} });
  const draft = { title: 'Hello', body: 'Anybody there?' };
  const shop = { kind: 'shop', key: 's/1' } as const;
  // An empty game and shop are left out of the body altogether, which is why the first body
  // expected below is just the draft.
  expect(await createFeedPost(shop, { ...draft, gameType: '', shopId: '' })).toEqual({ ok: true });
  await createFeedPost(shop, { ...draft, gameType: 'MTG', shopId: 's1' });
  expect(requests.map(({ body }) => body)).toEqual([draft, { ...draft, gameType: 'MTG', asShopId: 's1' }]);
});

// Each row has the answer, the text expected, the code and the status. The service's own "No."
// must not show up, "toString" must not find an inherited property, and the code 7 is reported as
// null because it isn't a string.
test.each([
  [refusal(400, { code: 'TOO_LONG' }), 'That is too long (limit 1000 characters).', 'TOO_LONG', 400],
  [
    refusal(403, { code: 'FORBIDDEN', error: 'No.' }),
    "You don't have permission to do that.",
    'FORBIDDEN',
    403,
  ],
  [refusal(403, { code: 'toString' }), 'Something went wrong. Try again.', 'toString', 403],
  [refusal(404), 'That is no longer available.', null, 404],
  [refusal(429, { code: 7 }), "You're posting too fast", null, 429],
  [refusal(500), 'Something went wrong. Try again.', null, 500],
])('a refused comment has our own error text: %#', async (answer, error, code, status) => {
  fakeService({ 'POST /api/posts/p1/comments': answer });
  expect(await createPostComment('p1', 'Hi')).toEqual({ ok: false, error, code, status });
});

test('a request without a response fails as well', async () => {
  fakeService({});
  // Status 0 stands for no response. Only then is the message of the call itself kept instead of a
  // text from feedErrorMessage.
  expect(await getFeedPost('p1')).toEqual({
    ok: false,
    error: 'Could not reach the server.',
    code: null,
    status: 0,
  });
});

/**
 * Set anew on each render of Feeds, so it holds the latest result of the hook.
 */
let list: ReturnType<typeof useFeeds> | undefined;

function Feeds() {
  list = useFeeds();
  return null;
}

test('a failed reload keeps the list of feeds', async () => {
  fakeService({});
  render(<Feeds />);
  expect(list?.feeds).toBeNull();
  // Lets the pending request and the state updates that follow it finish. Before that the list is
  // null, meaning not loaded yet.
  await act(async () => {});
  expect(list).toMatchObject({ feeds: [], error: 'Could not reach the server.' });

  fakeService({ 'GET /api/feeds': { feeds: [{ ...GENERAL, title: 'General' }] } });
  await act(async () => list?.reload());
  expect(list).toMatchObject({ feeds: [{ title: 'General' }], error: null });
  // From here on nothing answers again: the reload has to set the error and leave the loaded feed
  // in place.
  fakeService({});
  await act(async () => list?.reload());
  expect(list).toMatchObject({ feeds: [{ title: 'General' }], error: 'Could not reach the server.' });
});

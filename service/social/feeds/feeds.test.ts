/*
 * Tests the feeds through the HTTP API and the live connection, as players with different rights
 * would use them. Every test starts its own service with the seeded players and posts and signs in
 * two of them: juniper as an ordinary player, hollis as one who can moderate the general topic.
 * Posts and mentions made in one test therefore can't affect the next. Time is moved by hand with
 * the service's clock where a limit depends on it.
 */
import { beforeEach, expect, test } from 'vitest';
import type { FeedComment, FeedErrorCode, FeedPost } from '#shared/api/feeds';
import { DAY_MS, MINUTE_MS } from '#shared/lib/dates';
import { clock } from '../../core/clock';
import { connect, next, signInAs, startTestService } from '../../testing/visitors';

const GENERAL = '/api/feeds/topic/general/posts';

let service: Awaited<ReturnType<typeof startTestService>>;
let juniper: ReturnType<typeof signInAs>;
let hollis: typeof juniper;

beforeEach(async () => {
  service = await startTestService();
  juniper = signInAs(service, 'JuniperVale');
  hollis = signInAs(service, 'WardenHollis');
});

/**
 * Reads exactly two pages and checks that the second is the last. The seeded posts must therefore
 * fill more than one page and at most two, for either viewer.
 */
async function allPosts({ call }: typeof juniper): Promise<FeedPost[]> {
  const first = (await call(`GET ${GENERAL}`)).body;
  const second = (await call(`GET ${GENERAL}?cursor=${first.nextCursor}`)).body;
  expect([first.nextCursor, second.nextCursor]).toEqual([expect.any(String), null]);
  return [...first.posts, ...second.posts];
}

test('a feed is read in pages, with pinned posts first and hidden ones only for moderators', async () => {
  const seen = await allPosts(juniper);
  expect(seen[0]).toMatchObject({ pinned: true, commentsLocked: true });
  expect(seen.filter(({ pinned }) => pinned)).toHaveLength(1);
  // No id appears twice, so the second page starts where the first one ended.
  expect(new Set(seen.map(({ id }) => id)).size).toBe(seen.length);
  const moderated = await allPosts(hollis);
  const hidden = moderated.filter((post) => post.hidden);
  // The moderator sees exactly one post more, the hidden one.
  expect(moderated).toHaveLength(seen.length + 1);
  expect(hidden).toMatchObject([{ viewerCan: ['react', 'comment', 'moderate', 'pin', 'delete'] }]);
  // To others a hidden post looks the same as a deleted one, even with its id.
  expect((await juniper.call(`GET /api/posts/${hidden[0]?.id}`)).status).toBe(404);
});

test("a mention in a House's feed doesn't notify players who can't read it", async () => {
  const connection = await connect(service, hollis.token);
  const notice = next(connection, 'chat:mention');
  const secret = { title: 'Hush', body: 'Not a word to @WardenHollis.' };
  // The secret post goes first on purpose: if it did notify Hollis, its text would arrive before
  // the greeting and the last check would fail.
  expect((await juniper.call('POST /api/feeds/house/critical-misses/posts', secret)).status).toBe(201);
  await juniper.call(`POST ${GENERAL}`, { title: 'Hello', body: 'Hello, @WardenHollis.' });
  expect(await notice).toMatchObject({ snippet: 'Hello, @WardenHollis.' });
});

test('"@WardenHollis" doesn\'t notify a player called Warden', async () => {
  const marlo = signInAs(service, 'MarloTinderbox');
  marlo.player.displayName = 'Warden';
  const heard: unknown[] = [];
  for (const { token, player } of [hollis, marlo]) {
    const connection = await connect(service, token);
    connection.on('chat:mention', ({ snippet }) => heard.push([player.displayName, snippet]));
  }
  for (const body of ['Hello, @WardenHollis.', 'Hello, @Warden.']) {
    await juniper.call(`POST ${GENERAL}`, { title: 'Hello', body });
  }
  // Mentions arrive over the connection and not with the HTTP answer, so the list is polled. A
  // wrong notice to Warden for the first text would be an additional entry, and the lists would
  // differ.
  await expect
    .poll(() => heard)
    .toEqual([
      ['WardenHollis', 'Hello, @WardenHollis.'],
      ['Warden', 'Hello, @Warden.'],
    ]);
});

test('a post notifies the mentioned player, who can comment and react', async () => {
  const connection = await connect(service, hollis.token);
  const notice = next(connection, 'chat:mention');
  // The spaces around the title are there to show that they are trimmed, as the answer has
  // "Tonight".
  const draft = { title: ' Tonight ', body: 'At eight, @WardenHollis?', gameType: 'MTG' };
  const { post } = (await juniper.call(`POST ${GENERAL}`, draft)).body;
  expect(post).toMatchObject({
    title: 'Tonight',
    gameType: 'MTG',
    viewerCan: ['react', 'comment', 'delete'],
  });
  expect(await notice).toMatchObject({ from: { name: 'JuniperVale' }, snippet: draft.body });

  await hollis.call(`PUT /api/posts/${post.id}/reaction`, { key: 'gg' });
  const { comment } = (await hollis.call(`POST /api/posts/${post.id}/comments`, { body: 'Yes' })).body;
  // Reads the post as one player, since myReaction depends on who asks: Hollis has "gg" and
  // Juniper has none.
  const seenBy = async ({ call }: typeof juniper) => (await call(`GET /api/posts/${post.id}`)).body.post;
  expect([await seenBy(juniper), await seenBy(hollis)]).toMatchObject([
    { myReaction: null },
    { myReaction: 'gg' },
  ]);

  const comments = async (): Promise<FeedComment[]> =>
    (await juniper.call(`GET /api/posts/${post.id}/comments`)).body.comments;
  // Juniper wrote the post but not the comment, and that gives no right to delete it.
  expect(await comments()).toMatchObject([{ body: 'Yes', viewerCan: [] }]);
  expect((await juniper.call(`DELETE /api/comments/${comment.id}`)).body.code).toBe('FORBIDDEN');
  // Hiding is the moderator's right. The comment then vanishes from Juniper's list, although it
  // isn't deleted.
  await hollis.call(`PATCH /api/comments/${comment.id}`, { hidden: true });
  expect(await comments()).toEqual([]);
  await juniper.call(`DELETE /api/posts/${post.id}`);
  expect((await hollis.call(`GET /api/posts/${post.id}`)).status).toBe(404);
});

// The checks run in a fixed order, and the first that fails gives the code: 121 times "x" would
// also count as a flood, but the length is checked before. Nine times "buy" is one more than the
// eight that a flood needs.
test.each<[object, FeedErrorCode]>([
  [{ title: ' ', body: 'x' }, 'EMPTY'],
  [{ title: 'x'.repeat(121), body: 'x' }, 'TOO_LONG'],
  [{ title: 'x', body: 'Look at www.example.com' }, 'LINK_BLOCKED'],
  [{ title: 'x', body: 'buy '.repeat(9) }, 'FLOOD'],
  [{ title: 'x', body: 'For a shop that is not mine', asShopId: 'late-bid' }, 'FORBIDDEN'],
])('refuses %j', async (draft, code) => {
  expect((await juniper.call(`POST ${GENERAL}`, draft)).body.code).toBe(code);
});

test('refuses posts without permission, repeated posts and too many in a short time', async () => {
  // Gives the error code of the answer, or undefined when the post was accepted.
  const write = async (visitor: typeof juniper, feed: string, body: string) =>
    (await visitor.call(`POST /api/feeds/${feed}/posts`, { title: 'x', body })).body.code;
  expect(await write(signInAs(service, 'NewtAtDawn'), 'topic/general', 'Hello')).toBe('INELIGIBLE');
  expect(await write(juniper, 'house/double-sleeved', 'Hello')).toBe('FORBIDDEN');
  expect(await write(juniper, 'topic/nothing', 'Hello')).toBe('BAD_FEED');
  expect(await write(signInAs(service, 'MarloTinderbox'), 'topic/store-events', 'Hello')).toBe('FORBIDDEN');

  const statuses: number[] = [];
  // Sends eleven posts, numbered 0 to 10. Ten are accepted and the eleventh is one too many. The
  // numbers keep the bodies different, as equal ones would be refused as repeated. Juniper's two
  // refused attempts above don't count, as they failed before the limit was reached.
  for (let count = 0; count <= 10; count++) {
    const draft = { title: 'x', body: `Number ${count}` };
    statuses.push((await juniper.call(`POST ${GENERAL}`, draft)).status);
  }
  expect(statuses).toEqual([...Array(10).fill(201), 429]);
  // After a minute the pace limit is over, but "Number 9" is still Juniper's last accepted post,
  // as "Number 10" was refused. Repeating it is a duplicate until more than ten minutes have
  // passed, so a day later it goes through.
  service.use(clock).advance(MINUTE_MS);
  expect(await write(juniper, 'topic/general', 'Number 9')).toBe('DUPLICATE');
  service.use(clock).advance(DAY_MS);
  expect(await write(juniper, 'topic/general', 'Number 9')).toBeUndefined();
});

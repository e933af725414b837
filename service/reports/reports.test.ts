/*
 * Files reports through the HTTP routes and checks the answers against what the `reports` family
 * has stored. One test covers reports about a post, the other reports about a player with and
 * without a match. Both end by counting Juniper's stored reports, so a duplicate or refused
 * attempt that was stored anyway would show up.
 */
import { beforeEach, expect, test } from 'vitest';
import type { ReportSource } from '#shared/api/reports';
import { matchBook } from '../matches/match-book';
import { playedMatch } from '../matches/testing/played-matches';
import { signInAs, startTestService } from '../testing/visitors';
import { reports } from './reports';

const GAME = 'b4a1c9de-0000-4000-8000-000000000001';

let service: Awaited<ReturnType<typeof startTestService>>;
let juniper: ReturnType<typeof signInAs>;
let marlo: typeof juniper;

beforeEach(async () => {
  service = await startTestService();
  juniper = signInAs(service, 'JuniperVale');
  marlo = signInAs(service, 'MarloTinderbox');
});

const filedBy = ({ player }: typeof juniper) =>
  service.use(reports).all.filter(({ reporter }) => reporter === player);

test('a player can report a message once, but not their own', async () => {
  const { posts } = (await juniper.call('GET /api/feeds/topic/general/posts')).body;
  // The post has to be Marlo's, so that Juniper can report it while Marlo is refused for reporting
  // his own.
  const post = posts.find(({ author }: { author: { id: string } }) => author.id === marlo.player.id);
  const report = async ({ call }: typeof juniper, messageId = post.id, source: ReportSource = 'post') => {
    const { status, body } = await call('POST /api/chat/reports', { source, messageId, reason: 'spam' });
    // Accepted reports state `duplicate` as true or false. Refusals lack it, so their status is
    // returned instead.
    return body.duplicate ?? status;
  };
  // The elements are awaited one after the other, so the first report is stored before the second
  // is sent.
  expect([await report(juniper), await report(juniper)]).toEqual([false, true]);
  // The author's own post, an unknown id and a real id under the wrong source all give the same
  // answer.
  expect([
    await report(marlo),
    await report(juniper, 'x'),
    await report(juniper, post.id, 'comment'),
  ]).toEqual([404, 404, 404]);
  expect(await report(signInAs(service, 'NewtAtDawn'))).toBe(403);
  const [filed, ...others] = filedBy(juniper);
  expect(filed).toMatchObject({ reported: marlo.player, message: { text: `${post.title}\n\n${post.body}` } });
  expect(others).toEqual([]);
});

test('reporting a match requests frames from both players, once, and only for a match that they played', async () => {
  const reported = { reportedId: marlo.player.id, reason: 'cheating' };
  const report = (details: object) => juniper.call('POST /api/reports', { ...reported, ...details });
  const pending = async ({ call }: typeof juniper) => (await call('GET /api/evidence-requests/pending')).body;

  // The match isn't in the match book yet. The same report succeeds once it has been added with
  // both players.
  expect((await report({ gameId: GAME })).status).toBe(403);
  service.use(matchBook).add(playedMatch(GAME, [juniper.player, marlo.player]));
  // The body claims Marlo as the reporter, yet the report is found among Juniper's below: the
  // session decides who reports.
  const first = await report({ gameId: GAME, reporterId: marlo.player.id });
  expect(first.status).toBe(201);
  expect(await pending(juniper)).toEqual([{ requestId: first.body.evidenceRequestId, gameId: GAME }]);
  expect(await pending(marlo)).toHaveLength(1);
  // Repeating the report returns the id of the first one instead of filing another.
  expect(await report({ gameId: GAME })).toMatchObject({ status: 409, body: { id: first.body.id } });

  // Without a match there are no frames to request, and the earlier report about the match doesn't
  // block this one.
  expect((await report({})).body.evidenceRequestId).toBeNull();
  expect((await report({ reason: 'bad luck' })).status).toBe(400);
  expect(filedBy(juniper)).toMatchObject([{ gameId: GAME }, { gameId: null }]);
});

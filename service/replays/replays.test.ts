/*
 * Drives the replay and reel routes as signed-in test players and compares the answers with the
 * player's match history. The first test follows one match from the list to its replay and on to a
 * reel, then tries the same data as another player. The second reads one match before and after it
 * is settled.
 */
import { expect, test } from 'vitest';
import type { ReplayEvent } from '#shared/api/replays';
import type { MatchHistoryEntry } from '#shared/api/stats';
import { sumOf } from '#shared/stats/measures';
import { matchBook } from '../matches/match-book';
import { playedMatch } from '../matches/testing/played-matches';
import { signInAs, startTestService } from '../testing/visitors';

test('players can watch replays and save reels of their own matches only', async () => {
  const service = await startTestService();
  const { call, player } = signInAs(service, 'JuniperVale');
  const stranger = signInAs(service, 'NewtAtDawn');

  const games = (await call(`GET /api/games?playerId=${player.id}&limit=50`)).body;
  expect(games).toHaveLength(50);
  const history: MatchHistoryEntry[] = (await call(`GET /api/stats/${player.id}/history?limit=50`)).body;
  // The entry must state a damage figure, because the sum of the replay's blows is compared with
  // it below.
  const dealt = history.find(({ damageDealt }) => damageDealt !== undefined);
  const { events } = (await call(`GET /api/games/${dealt?.id}/replay`)).body;
  // Event data carries display names instead of ids, so the player's own blows are found by
  // `displayName`.
  const blows = events.filter(({ eventType, data }: ReplayEvent) => {
    return eventType === 'damage_dealt' && (data as { player: string }).player === player.displayName;
  });
  expect(sumOf(blows.map(({ data }: { data: { amount: number } }) => data.amount))).toBe(dealt?.damageDealt);

  const reel = { playerId: player.id, gameId: dealt?.id, title: ' Comeback ', startEvent: 2, endEvent: 5 };
  const { body } = await call('POST /api/reels', reel);
  expect(body).toMatchObject({ title: 'Comeback', startEventIndex: 2, endEventIndex: 5 });
  // Indexes count from 0, so `events.length` is one past the last event and the stretch is
  // refused.
  expect((await call('POST /api/reels', { ...reel, endEvent: events.length })).status).toBe(400);

  // A list names its player in the query and is refused with 403. A single match or reel is looked
  // up among the stranger's own, so it gives 404 as if it didn't exist. The owner's deletion below
  // still succeeds, which shows that the stranger's attempt removed nothing.
  const refusals = await Promise.all([
    stranger.call(`GET /api/games?playerId=${player.id}`),
    stranger.call(`GET /api/games/${dealt?.id}/replay`),
    stranger.call(`GET /api/reels?playerId=${player.id}`),
    stranger.call(`DELETE /api/reels/${body.id}`),
  ]);
  expect(refusals.map(({ status }) => status)).toEqual([403, 404, 403, 404]);
  expect((await call(`DELETE /api/reels/${body.id}`)).status).toBe(204);
  expect((await call(`GET /api/reels?playerId=${player.id}`)).body).toEqual([]);
});

test("the replay of a match that ended without a result doesn't show it as still running", async () => {
  const service = await startTestService();
  const { call, player } = signInAs(service, 'NewtAtDawn');
  const { seats, ...match } = playedMatch('dusk', [player]);
  service
    .use(matchBook)
    .add({ ...match, endedAt: null, seats: seats.map((seat) => ({ ...seat, result: null })) });
  const resultOf = async () => (await call('GET /api/games/dusk/replay')).body.metadata.players[0].result;
  expect(await resultOf()).toBeNull();
  service.use(matchBook).settle(
    'dusk',
    Date.now(),
    seats.map((seat) => ({ ...seat, result: null })),
  );
  // Once `endedAt` is set, a seat that still has no result is reported as unconfirmed instead of
  // null.
  expect(await resultOf()).toBe('UNCONFIRMED');
});

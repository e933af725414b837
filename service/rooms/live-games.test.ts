/*
 * Checks through the HTTP route which match a player is offered to return to, first as time passes
 * and then with two matches at once. Each test starts its own service, so no matches carry over.
 */
import { expect, test } from 'vitest';
import { LIVE_GAME_RECONNECT_MS } from '#shared/api/live-game';
import { clock } from '../core/clock';
import { signInAs, startTestService } from '../testing/visitors';
import { liveGames } from './live-games';

test('a match that a player has left stays available until it is forfeited', async () => {
  const service = await startTestService();
  const { call, player } = signInAs(service, 'JuniperVale');
  expect((await call('GET /api/me/live-game')).body).toEqual({ game: null });

  service.use(liveGames).start(player, { roomCode: 'ATTIC' });
  expect((await call('GET /api/me/live-game')).body.game).toMatchObject({ roomCode: 'ATTIC' });
  // Advancing by exactly the reconnect time is enough, since a match goes on only while its
  // deadline is later than now.
  service.use(clock).advance(LIVE_GAME_RECONNECT_MS);
  expect((await call('GET /api/me/live-game')).body).toEqual({ game: null });
});

test('when one match ends, the player can still return to another one that is running', async () => {
  const service = await startTestService();
  const { call, player } = signInAs(service, 'JuniperVale');
  const { start, end } = service.use(liveGames);
  start(player, { roomCode: 'ATTIC' });
  // The room codes must differ: starting a second match with the same code would replace the
  // first.
  start(player, { roomCode: 'CELLAR' });
  expect((await call('GET /api/me/live-game')).body.game).toMatchObject({ roomCode: 'CELLAR' });
  end(player, 'CELLAR');
  expect((await call('GET /api/me/live-game')).body.game).toMatchObject({ roomCode: 'ATTIC' });
});

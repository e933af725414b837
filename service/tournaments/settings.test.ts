/*
 * Tests how format settings, drop-outs and repeated sign-ups affect a running tournament. Each
 * test plants its own tournament in a fresh test service through `evening`, plays it by sending
 * the host's requests, and then checks the record that the service returns. The order of requests
 * matters, since a round has to be finished before the next one can be paired.
 */
import { expect, test } from 'vitest';
import type { FormatConfigV2 } from '#shared/tournament/formats/format-config';
import { startTestService } from '../testing/visitors';
import type { TournamentSeed } from './seed-tournaments';
import { organizerOf } from './testing/organizer';
import { tournamentBook } from './tournament-book';

const ID = 'evening';

/** Creates a tournament that JuniperVale hosts, with these changes to its format. */
async function evening(seed: Partial<TournamentSeed>, format: Partial<FormatConfigV2> = {}) {
  const service = await startTestService();
  const { plant } = service.use(tournamentBook);
  const planted = plant({ id: ID, name: 'Evening', owner: 'juniper', startsInHours: 0, ...seed });
  // Writes straight into the planted tournament, before any request, so the tests start with this
  // format without going through the route that `changeFormat` uses.
  Object.assign(planted.format, format);
  const host = organizerOf(service, 'JuniperVale', ID);
  return {
    ...host,
    async changeFormat(changes: Partial<FormatConfigV2>) {
      // Sends the whole format with the changes merged in, so it reads the current one first. The
      // result is a newly fetched record, not the answer to the PUT.
      await host.send('PUT format', { ...(await host.record()).formatConfigV2, ...changes });
      return host.record();
    },
  };
}

const anybody = () => true;

// Nine players make four tables and a bye. In a best of three, the first table stands at 1-0, the
// second at 1-1 and the third has one drawn game, so all three are still open. The fourth ends
// when a player drops out.
test('changing the format ends the matches that are decided by it, and changes nothing else', async () => {
  const { record, send, openMatches, playGame, playRound, changeFormat } = await evening(
    { guests: 9 },
    { gamesPerMatch: 3 },
  );
  await send('POST next-round');
  await send('POST timer', { action: 'add', minutes: 5 });
  const tables = await openMatches();
  const [ahead = '', level = '', drawn = ''] = tables.map(({ id }) => id);
  await playGame(ahead, 2);
  await playGame(level, 1);
  await playGame(level, 2);
  await playGame(drawn, null);
  await send(`POST players/${tables[3]?.player1Id}/drop`);
  const { timer } = await record();

  // A change to the rules text must leave the number of rounds and the clock alone.
  expect(await changeFormat({ rules: 'No dice on the floor.' })).toMatchObject({
    totalRounds: 4,
    timer: { clock: timer.clock },
  });
  // With one game per match, 1-0 is a win for the second player and the single drawn game a draw.
  // The match at 1-1 has no winner and must stay open.
  await changeFormat({ gamesPerMatch: 1 });
  const [first, , third] = (await record()).rounds[0]?.matches ?? [];
  expect(first).toMatchObject({ status: 'complete', isDraw: false, winnerId: first?.player2Id });
  expect(third).toMatchObject({ status: 'complete', isDraw: true });
  expect((await openMatches())[0]?.id).toBe(level);
  await playRound(anybody);
  await send('POST next-round');
  // The second round is already paired, so asking for one round gives two, and the tournament
  // stays active.
  expect(await changeFormat({ swissRounds: 1 })).toMatchObject({ totalRounds: 2, status: 'active' });
  expect(await changeFormat({ swissRounds: 'auto' })).toMatchObject({ totalRounds: 4 });
  await playRound(anybody);
  // Now the second round is finished, so the same kind of change ends the tournament at once.
  expect(await changeFormat({ swissRounds: 2 })).toMatchObject({ status: 'complete', currentRound: 2 });
});

test('a tournament without a top cut ends after its last round', async () => {
  // The explicit undefined matters: `Object.assign` copies it over any top cut that the planted
  // format has.
  const { record, send, playRound } = await evening(
    { guests: 4 },
    { structure: 'swiss_topcut', topCut: undefined, swissRounds: 1 },
  );
  await send('POST next-round');
  await playRound(anybody);
  expect(await record()).toMatchObject({ status: 'complete', nextAction: 'complete', stage: 'swiss' });
});

test.each(['single_elim', 'swiss_topcut'] as const)(
  'in %s, best of 3 in the elimination stage needs two wins',
  async (structure) => {
    const { send, openMatches, playGame, playRound } = await evening(
      { guests: 4 },
      { structure, swissRounds: 1, topCut: { size: 4 }, topCutGamesPerMatch: 3 },
    );
    await send('POST next-round');
    // Here the elimination stage only begins after the single Swiss round, while in `single_elim`
    // the first round already belongs to it.
    if (structure === 'swiss_topcut') {
      await playRound(anybody);
      await send('POST next-round');
    }
    const [{ id = '' } = {}] = await openMatches();
    // Both semifinals must still be open before each of the two wins. One win closing the match
    // would fail the check in the second pass.
    for (let game = 1; game <= 2; game += 1) {
      expect(await openMatches()).toHaveLength(2);
      await playGame(id, 1);
    }
    expect(await openMatches()).toHaveLength(1);
  },
);

test('a finalist who drops out before the final loses it', async () => {
  const { record, send, playRound } = await evening({ guests: 4 }, { structure: 'single_elim' });
  await send('POST next-round');
  await playRound(anybody);
  const [best, other] = (await record()).standings;
  // The final hasn't been paired yet. The drop alone must complete the tournament, make the other
  // finalist champion and keep the dropped one in second place.
  await send(`POST players/${best?.id}/drop`);
  const { status, standings, bracketView } = await record();
  expect(status).toBe('complete');
  expect(bracketView?.champion?.name).toBe(other?.name);
  expect(standings.slice(0, 2).map(({ id }) => id)).toEqual([other?.id, best?.id]);
});

test('a semifinalist who drops out is ranked behind the other three', async () => {
  const { record, send, playRound } = await evening({ guests: 8 }, { structure: 'single_elim' });
  await send('POST next-round');
  await playRound(anybody);
  const [best] = (await record()).standings;
  await send(`POST players/${best?.id}/drop`);
  // Four of eight players are left after the first round, so last among them is fourth place, at
  // index 3.
  expect((await record()).standings[3]?.id).toBe(best?.id);
});

test("a match uses the game's own extra turns unless the organizer has set a number", async () => {
  const { record, changeFormat } = await evening({ gameType: 'MTG' });
  expect((await record()).timer).toMatchObject({
    extraTurnsRule: { kind: 'turns', n: 5, unit: 'turns' },
    extraTurnsLabel: 'Finish in 5 extra turns',
  });
  // Zero is a number that the organizer has set and must not fall back to the game's five turns.
  expect((await changeFormat({ extraTurns: 0 })).timer.extraTurnsLabel).toBe('No extra turns');
});

test('a player who was dropped and signs up again is ranked by the better of the two entries', async () => {
  const { call, send, record, player, playRound } = await evening(
    { guests: 3, lateRegistration: true },
    { swissRounds: 3 },
  );
  const signUp = async () => {
    await send('POST players', { roster: ['monk', 'druid', 'duelist'] });
    // After a round has been played, the dropped entry stays on the list, so the same player can
    // occur twice. The last one is the new entry.
    const seat = (await record()).players.findLast(({ playerId }) => playerId === player.id);
    await send(`POST players/${seat?.id}/approve`);
    return seat?.id;
  };
  const first = await signUp();
  await send('POST next-round');
  // The first entry wins one round before the drop, the second wins rounds two and three. The
  // expected 2 is therefore the better entry's result and not the sum of 3.
  await playRound((one) => one.id === first);
  await send(`POST players/${first}/drop`);
  const second = await signUp();
  for (let round = 2; round <= 3; round += 1) {
    await send('POST next-round');
    await playRound((one) => one.id === second);
  }
  expect((await call('GET /api/tournament/playing')).body).toContainEqual(
    expect.objectContaining({ id: ID, standing: expect.objectContaining({ wins: 2, dropped: false }) }),
  );
  const [played] = (await call(`GET /api/players/${player.id}/tournaments`)).body;
  // Three guests and the player make 4, although the player has two entries.
  expect(played).toMatchObject({ tournamentName: 'Evening', placement: 1, playersCount: 4 });
});

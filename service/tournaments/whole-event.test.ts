/*
 * Plays whole tournaments through the API, from creating them to the last result, and checks the
 * record, the public pages and the players' histories. Each account gets a helper that sends its
 * requests; the host's helper also plays the matches, with a function that decides who wins. The
 * order of calls matters, because a new round is refused while matches of the current one are
 * open. The tests cover a top cut, a change of players between rounds, and online matches that
 * coincide with paired ones.
 */
import { expect, test } from 'vitest';
import type { TournamentPlayer } from '#shared/api/tournaments';
import { FORMAT_PRESETS_V2 } from '#shared/tournament/formats/format-presets';
import { clock } from '../core/clock';
import { matchBook } from '../matches/match-book';
import { playedMatch } from '../matches/testing/played-matches';
import { signInAs, startTestService } from '../testing/visitors';
import { organizerOf } from './testing/organizer';

test('a tournament with nine players, from the first sign-up through Swiss rounds and a top cut to the prizes', async () => {
  const service = await startTestService();
  const { call } = signInAs(service, 'JuniperVale');
  // The overrides fix the length of the event: three Swiss rounds, then a cut to four, which adds
  // a semifinal and a final.
  const created = await call('POST /api/tournament/tournaments', {
    name: 'Nine Lives',
    gameType: 'DICE_THRONE',
    formatConfig: { ...FORMAT_PRESETS_V2.qualifier_elim.config, swissRounds: 3, topCut: { size: 4 } },
    prizeList: [{ place: 1, label: 'The good dice tray' }],
  });
  expect(created).toMatchObject({ status: 201, body: { ownerKey: expect.any(String) } });
  const host = organizerOf(service, 'JuniperVale', created.body.id);
  // Reads the record anew on each call, so ids and flags are current. A missing name throws here
  // instead of sending a request with an undefined id.
  const named = async (name: string) => {
    const found = (await host.record()).players.find((player) => player.name === name);
    if (!found) throw new Error(`${name} is not on the list`);
    return found;
  };

  // Eight players are entered at the desk and one signs up; the one who doesn't check in is removed.
  for (const name of ['Ann', 'Bea', 'Cy', 'Dov', 'Eve', 'Fay', 'Gus', 'Hal']) await host.walkIn(name);
  const newt = organizerOf(service, 'NewtAtDawn', created.body.id);
  await newt.send('POST players', { roster: ['monk', 'druid', 'barbarian'] });
  expect(await named('NewtAtDawn')).toMatchObject({ approved: false, playerId: newt.player.id });
  await host.send(`POST players/${(await named('NewtAtDawn')).id}/approve`, { approved: true });
  await host.send('POST check-in', { action: 'open' });
  for (const { id, name } of (await host.record()).players) {
    if (name !== 'Hal') await host.send(`PATCH players/${id}`, { checkedIn: true });
  }
  await host.send('POST check-in', { action: 'remove-unchecked' });
  await host.walkIn('Ivy');
  // Eight entries at the desk and one sign-up make 9, the removal of Hal leaves 8, and Ivy makes 9
  // again. Nobody checks Ivy in by a request, so a walk-in at this point must count as present.
  expect(await host.record()).toMatchObject({ playerCount: 9, checkedIn: 9, nextAction: 'next_round' });

  // The first match of round 1 is a draw, and in round 2 a player drops out during a match.
  const alphabetically = (a: TournamentPlayer, b: TournamentPlayer) => a.name < b.name;
  await host.send('POST next-round');
  // Nine players fill four tables, and the ninth has a bye, which isn't an open match.
  expect(await host.openMatches()).toHaveLength(4);
  expect(await host.ask('POST next-round')).toMatchObject({
    status: 409,
    body: { pendingTables: [1, 2, 3, 4] },
  });
  const [first] = await host.openMatches();
  // Null stands for a draw. The call to `playRound` after it deals with the matches that are still
  // open.
  await host.playGame(first?.id ?? '', null);
  await host.playRound(alphabetically);
  await host.send('POST next-round');
  // Gus leaves while round 2 is being played and Jo comes too late for it. That makes nine players
  // again for round 3, hence four open matches below.
  await host.send(`POST players/${(await named('Gus')).id}/drop`);
  await host.walkIn('Jo');
  await host.playRound(alphabetically);
  await host.send('POST next-round');
  expect(await host.openMatches()).toHaveLength(4);
  await host.playRound(alphabetically);

  const beforeCut = await host.record();
  expect(beforeCut).toMatchObject({ nextAction: 'start_top_cut', stage: 'swiss', status: 'active' });
  // Sorting the two ids gives both orders of a pair the same key, so a rematch would make the set
  // smaller than the list. A missing opponent becomes an empty string, so a second bye for the
  // same player would show up as well.
  const met = beforeCut.rounds.flatMap(({ matches }) =>
    matches.map(({ player1Id, player2Id }) => [player1Id, player2Id].toSorted().join()),
  );
  expect(new Set(met).size).toBe(met.length);

  await host.send('POST next-round');
  expect(await host.record()).toMatchObject({
    stage: 'elimination',
    bracketView: { header: { roundLabel: 'Semifinal', tablesTotal: 2, tablesReported: 0 } },
  });
  // In the elimination stage a drawn game is replayed.
  const [semifinal] = await host.openMatches();
  await host.playGame(semifinal?.id ?? '', null);
  // Both semifinals are still open, so the draw hasn't settled the first one.
  expect(await host.openMatches()).toHaveLength(2);
  await host.playGame(semifinal?.id ?? '', 1);
  const replayed = (await host.record()).rounds.at(-1)?.matches.find(({ id }) => id === semifinal?.id);
  // The pattern needs at least one character, so the game after the draw must have a hero on
  // record for the first player.
  expect(replayed?.games.at(-1)).toMatchObject({ player1Character: expect.stringMatching(/./) });
  await host.playRound(alphabetically);
  await host.send('POST next-round');
  // No request for another round follows the final, as its result completes the tournament.
  await host.playRound(alphabetically);

  const { status, nextAction, standings, bracketView, joinCode } = await host.record();
  expect([status, nextAction]).toEqual(['complete', 'complete']);
  // Ten players took part after Hal's removal: seven of the first eight, Newt, Ivy and Jo. The
  // standings leave out Gus, who dropped, while the history further down counts all 10.
  expect(standings).toHaveLength(9);
  expect(standings[0]).toMatchObject({ name: bracketView?.champion?.name, prize: 'The good dice tray' });
  const [onRecord] = (await call(`GET /api/players/${newt.player.id}/tournaments`)).body;
  expect(onRecord).toMatchObject({
    tournamentName: 'Nine Lives',
    system: 'in_person',
    // Includes the player who dropped out.
    playersCount: 10,
    placement: standings.find(({ name }) => name === 'NewtAtDawn')?.rank,
  });
  expect(await host.ask('POST next-round')).toMatchObject({ status: 409 });
  expect((await call(`GET /t/${joinCode}`)).body).toContain('The good dice tray');
  expect((await call(`GET /v/${joinCode}`)).body).toContain(`${standings[0]?.name} has won.`);
});

test('a player who hands over their entry keeps their own matches, and one who drops out is ranked last', async () => {
  const service = await startTestService();
  const { call } = signInAs(service, 'MarloTinderbox');
  const { body } = await call('POST /api/tournament/tournaments', {
    name: 'Early Train',
    gameType: 'DICE_THRONE',
    formatConfig: { ...FORMAT_PRESETS_V2.b3b1_ranked.config, swissRounds: 3 },
  });
  const host = organizerOf(service, 'MarloTinderbox', body.id);
  const names = ['NewtAtDawn', 'JuniperVale', 'LastCallLou', 'WardenHollis'];
  for (const name of names) {
    await organizerOf(service, name, body.id).send('POST players', {
      roster: ['monk', 'druid', 'barbarian'],
    });
  }
  const idOf = async (name: string) => (await host.record()).players.find((one) => one.name === name)?.id;
  for (const name of names) await host.send(`POST players/${await idOf(name)}/approve`, { approved: true });
  // The name that comes first in the list wins. A name that isn't in it has index -1, so Sam, who
  // takes over Newt's entry, beats everybody.
  const byName = (a: TournamentPlayer, b: TournamentPlayer) => names.indexOf(a.name) < names.indexOf(b.name);
  // One pass for each of the three rounds. Only after the second does Newt hand over and Lou drop
  // out, which leaves three players for the last round.
  for (const leaver of [null, 'LastCallLou', null]) {
    await host.send('POST next-round');
    await host.playRound(byName);
    if (!leaver) continue;
    await host.send(`POST players/${await idOf('NewtAtDawn')}/swap`, { name: 'Sam' });
    await host.send(`POST players/${await idOf(leaver)}/drop`);
  }
  expect((await host.record()).status).toBe('complete');
  const entries = await Promise.all(
    names.map(async (name) => {
      // Looks the player up by account, since Newt's name is no longer on the tournament's list.
      // `Promise.all` keeps the order of the names, so `entries[0]` is Newt's.
      const { id } = signInAs(service, name).player;
      return (await call(`GET /api/players/${id}/tournaments`)).body[0];
    }),
  );
  // Newt has the two wins from before the swap and nothing from Sam's round. The count stays at 4,
  // as Sam took over an entry and didn't add one.
  expect(entries[0]).toMatchObject({ wins: 2, losses: 0, playersCount: 4 });
  // Newt and Lou both share the last place of four: neither was still playing at the end.
  expect(entries.map(({ placement }) => placement)).toEqual([4, expect.any(Number), 4, expect.any(Number)]);
  expect(entries[1].placement).toBeLessThan(4);
  expect(entries[3].placement).toBeLessThan(4);
});

test.each([
  ['before', true],
  ['only after', false],
])(
  'an online match that its players confirm %s the tournament ends is recorded only once',
  async (_, isSettled) => {
    const service = await startTestService();
    const { call } = signInAs(service, 'MarloTinderbox');
    const { body } = await call('POST /api/tournament/tournaments', {
      name: 'Home and Away',
      gameType: 'DICE_THRONE',
      formatConfig: { ...FORMAT_PRESETS_V2.b3b1_ranked.config, swissRounds: 3 },
    });
    const host = organizerOf(service, 'MarloTinderbox', body.id);
    const newt = organizerOf(service, 'NewtAtDawn', body.id);
    const juniper = organizerOf(service, 'JuniperVale', body.id);
    const lou = organizerOf(service, 'LastCallLou', body.id);
    for (const { send } of [newt, juniper, lou]) {
      await send('POST players', { roster: ['monk', 'druid', 'barbarian'] });
    }
    for (const { id } of (await host.record()).players) {
      await host.send(`POST players/${id}/approve`, { approved: true });
    }

    const book = service.use(matchBook);
    const now = () => service.use(clock).now().getTime();
    // Newt and Juniper play online in every round, but are paired only once in the tournament.
    const tables = [1, 2, 3].map((round) => playedMatch(`round ${round}`, [newt.player, juniper.player]));
    // Goes through all three tables on every call. In the first case the table of round 1 is
    // settled four times, once in each round and once at the end, and must still be recorded once.
    const settle = () => {
      for (const { id, seats } of tables) book.settle(id, now(), seats);
    };
    for (const table of tables) {
      await host.send('POST next-round');
      // The results are blanked and the end is left open, so the match enters the book as still
      // running. `settle` passes the real seats later.
      const seats = table.seats.map((seat) => ({ ...seat, result: null }));
      book.add({ ...table, startedAt: now(), endedAt: null, seats });
      if (isSettled) settle();
      // Newt wins from either side: if he is the second player, the function returns false for his
      // opponent.
      await host.playRound((a) => a.name === 'NewtAtDawn');
    }
    settle();
    const played = book
      .playsOf(newt.player)
      .map(({ match }) => `${match.surface} ${match.tournament?.name ?? ''}`);
    // With three players, Newt meets Juniper once, Lou once and has a bye. The online match from
    // the round with Juniper counts for the tournament, the other two remain plain online matches,
    // and the one against Lou is the fourth entry.
    expect(played.toSorted()).toEqual([
      'online ',
      'online ',
      'online Home and Away',
      'throne_room Home and Away',
    ]);
  },
);

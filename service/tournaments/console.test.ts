/*
 * Exercises the organizers' requests against a running local service: rights, simultaneous steps,
 * reports and confirmations, payments, the waiting list and check-in. Each test starts its own
 * service, so nothing carries over between them. A test either uses a tournament that is already
 * there or plants one with the traits it needs, then acts through `organizerOf`, which ties a
 * person to one tournament. `ask` gives back a status to compare, while `record` and `openMatches`
 * read the state that a step has left behind.
 */
import { expect, test } from 'vitest';
import { MINUTE_MS } from '#shared/lib/dates';
import { clock } from '../core/clock';
import { startTestService } from '../testing/visitors';
import { organizerOf } from './testing/organizer';
import { tournamentBook } from './tournament-book';

const PAPER_CROWN = 'paper-crown-open';

test('organizers can do exactly what their role allows', async () => {
  const service = await startTestService();
  const people = {
    host: organizerOf(service, 'JuniperVale', PAPER_CROWN),
    judge: organizerOf(service, 'WardenHollis', PAPER_CROWN),
    venue: organizerOf(service, 'LastCallLou', PAPER_CROWN),
    stranger: organizerOf(service, 'NewtAtDawn', PAPER_CROWN),
  };
  const [match] = await people.host.openMatches();
  // Each row ends with the people who may do it, in the order of `people`, since the names are
  // collected in that order below. An empty text means that not even the host may.
  for (const [request, content, allowed] of [
    [`PATCH matches/${match?.id}/table`, { table: 4 }, 'host judge'],
    [`POST matches/${match?.id}/ban-order`, { playerId: match?.player1Id }, 'host judge'],
    ['POST timer', { action: 'start' }, 'host venue'],
    ['PUT view-settings', { layout: 'break' }, 'host venue'],
    ['PUT banlist', { characters: [] }, 'host'],
    ['GET organizers', {}, 'host'],
    ['GET players/export', {}, 'host'],
    ['GET entries', {}, 'host judge venue'],
    ['POST simulate-all', {}, ''],
  ] as const) {
    const passed: string[] = [];
    for (const [name, { ask }] of Object.entries(people)) {
      // Only 403 counts as forbidden. A request that fails for another reason, such as a 409, has
      // got past the check of rights.
      if ((await ask(request, content)).status !== 403) passed.push(name);
    }
    expect([request, passed.join(' ')]).toEqual([request, allowed]);
  }
  // A stranger may read the record, but it grants no actions and leaves out the view code.
  expect(await people.stranger.record()).toMatchObject({ viewerCan: [], role: null });
  expect(await people.stranger.record()).not.toHaveProperty('viewCode');
});

test('when two organizers do the same step at once, it counts only once', async () => {
  const service = await startTestService();
  service.use(tournamentBook).plant({
    id: 'crowded-desk',
    name: 'Crowded Desk',
    owner: 'juniper',
    staff: { hollis: 'scorekeeper' },
    startsInHours: 0,
    guests: 8,
    rounds: 1,
  });
  const host = organizerOf(service, 'JuniperVale', 'crowded-desk');
  const judge = organizerOf(service, 'WardenHollis', 'crowded-desk');
  const both = async (request: string, content: object) => {
    // Either request may be served first, so the statuses are sorted: [204, 409] means one
    // success, whoever had it.
    const answers = await Promise.all([host.ask(request, content), judge.ask(request, content)]);
    return answers.map(({ status }) => status).toSorted();
  };
  const [first, second] = await host.openMatches();
  const table = `POST matches/${first?.id}`;
  expect(await both(`${table}/ban-order`, { playerId: first?.player1Id })).toEqual([204, 409]);
  const { players } = await host.record();
  const rosterOf = (id?: string | null) => players.find((player) => player.id === id)?.roster ?? [];
  const ban = { playerId: first?.player1Id, bannedCharacter: rosterOf(first?.player2Id)[0] };
  expect(await both(`${table}/ban`, ban)).toEqual([204, 409]);

  await host.playGame(second?.id ?? '', 1);
  // The game has already gone to player 1, and both organizers now claim the opposite. Two
  // refusals and the unchanged winner show that a late report can't overwrite a finished match.
  const report = { winnerId: second?.player2Id, player1HealthRemaining: 0, player2HealthRemaining: 3 };
  expect(await both(`POST matches/${second?.id}/report`, report)).toEqual([409, 409]);
  const reported = (await host.record()).rounds.at(-1)?.matches.find(({ id }) => id === second?.id);
  expect(reported).toMatchObject({ winnerId: second?.player1Id, player1Character: null });

  // This pair tests rights, not timing: the host may add players and the scorekeeper may not. The
  // second Zoe below is then refused although only the case of the name differs.
  expect(await both('POST players', { name: 'Zoe', roster: ['monk', 'druid'], walkIn: true })).toEqual([
    201, 403,
  ]);
  expect(
    await host.ask('POST players', { name: 'zoe', roster: ['monk', 'druid'], walkIn: true }),
  ).toMatchObject({
    status: 409,
  });
  // Every open match is brought to an end here: the first, where a ban has already been made,
  // through the drop of a player, the others by a game.
  for (const { id } of await host.openMatches()) if (id !== first?.id) await host.playGame(id, 1);
  await host.send(`POST players/${first?.player1Id}/drop`);
  expect(await both('POST next-round', {})).toEqual([204, 409]);
  // The round was 2 before, so 3 means that the two requests together added a single one.
  expect((await host.record()).currentRound).toBe(3);
});

test("a player's report waits for the opponent's confirmation, unless the opponent is a guest", async () => {
  const service = await startTestService();
  const seed = { name: 'Duel', owner: 'juniper', startsInHours: 0, preset: 'single_hero' } as const;
  const { plant } = service.use(tournamentBook);
  plant({ ...seed, id: 'duel', playing: ['newt', 'marlo'] });
  plant({ ...seed, id: 'guest', playing: ['newt'], guests: 1 });

  const reportAsNewt = async (id: string) => {
    const host = organizerOf(service, 'JuniperVale', id);
    const newt = organizerOf(service, 'NewtAtDawn', id);
    await host.send('POST next-round');
    const [match] = await host.openMatches();
    // Matches refer to entries in the tournament, not to accounts, so Newt's id has to be looked
    // up through `playerId`.
    const own = (await host.record()).players.find(({ playerId }) => playerId === newt.player.id)?.id;
    const table = `POST matches/${match?.id}`;
    await newt.send(`${table}/first-player`, { winnerId: own, choice: 'first', gameNumber: 1 });
    await newt.send(`${table}/report`, {
      winnerId: own,
      player1HealthRemaining: 5,
      player2HealthRemaining: 5,
    });
    return { host, newt, table, own };
  };
  const { host, newt, table, own } = await reportAsNewt('duel');
  // The match stays open with the claim attached. The reporter can't confirm it, and only the
  // opponent's confirmation closes the match.
  expect((await host.openMatches())[0]?.pendingResult).toEqual({
    reportedBy: own,
    winnerId: own,
    isDraw: false,
  });
  expect((await newt.ask(`${table}/confirm`)).status).toBe(403);
  await organizerOf(service, 'MarloTinderbox', 'duel').send(`${table}/confirm`);
  expect(await host.openMatches()).toEqual([]);

  const { host: other } = await reportAsNewt('guest');
  // With a guest on the other side, the same report settles the match at once.
  expect(await other.openMatches()).toEqual([]);
});

test("players who haven't paid aren't paired, and cancelling a tournament refunds everybody", async () => {
  const service = await startTestService();
  const host = organizerOf(service, 'JuniperVale', 'velvet-pawn');
  // Lists each pair of method and state once, in order of first appearance, so the expected lists
  // depend on the order of the entries.
  const states = async () => {
    const { body } = await host.ask('GET entries');
    return [
      ...new Set(
        body.entries.map((entry: { method: string; state: string }) => `${entry.method} ${entry.state}`),
      ),
    ];
  };
  expect(await states()).toEqual(['online paid', 'cash paid', 'comp paid', 'online pending_payment']);
  const { body } = await host.ask('GET entries');
  // The entries were read once, so `refund(0)` means the same entry both times, even after its
  // state has changed. An index of -2 counts from the end.
  const refund = (index: number) =>
    host.call(
      `POST /api/shops/ninth-pip/tournaments/velvet-pawn/entries/${body.entries.at(index).entryId}/refund`,
    );
  expect(await refund(0)).toMatchObject({ status: 200, body: { state: 'refund_pending' } });
  expect(await refund(0)).toMatchObject({ status: 409, body: { error: 'nothing_to_refund' } });
  expect(await refund(-2)).toMatchObject({ status: 409, body: { error: 'nothing_to_refund' } });

  // One unpaid entry holds up the pairing until the organizer confirms. The round then starts
  // without that player, which leaves 11.
  expect(await host.ask('POST next-round')).toMatchObject({
    status: 409,
    body: { error: 'payments_pending', pending: 1 },
  });
  await host.send('POST next-round', { confirmPendingPayments: true });
  expect(await host.record()).toMatchObject({ currentRound: 1, playerCount: 11 });
  await host.send('POST cancel');
  // A refund is only `refund_pending` when it is requested, so the clock moves on a minute before
  // the final states are read. The comp entry stays paid.
  service.use(clock).advance(MINUTE_MS);
  expect(await states()).toEqual(['online refunded', 'cash refunded', 'comp paid']);
  const { joinCode } = await host.record();
  expect((await host.call(`GET /r/${joinCode}`)).body).toContain('This tournament was cancelled.');
});

test.each([
  ['taken off the list', 'DELETE players/:id'],
  ['dropped', 'POST players/:id/drop'],
])("the next round doesn't wait for the payment of a player who was %s", async (_, request) => {
  const host = organizerOf(await startTestService(), 'JuniperVale', 'velvet-pawn');
  const { entries } = (await host.ask('GET entries')).body;
  const unpaid = entries.find(({ state }: { state: string }) => state === 'pending_payment');
  const player = (await host.record()).players.find(({ entryId }) => entryId === unpaid.entryId);
  await host.send(request.replace(':id', player?.id ?? ''));
  // This leaves out `confirmPendingPayments`: the same tournament would answer 409 if the unpaid
  // player still counted, as the test above shows.
  await host.send('POST next-round');
  expect(await host.record()).toMatchObject({ currentRound: 1 });
});

test('a free seat goes to the waiting list first, and players who get one after the check-in count as checked in', async () => {
  const service = await startTestService();
  // Four guests fill the cap of four, so the first sign-up already has to wait.
  service.use(tournamentBook).plant({
    id: 'late',
    name: 'Late Lamps',
    owner: 'juniper',
    startsInHours: 0,
    guests: 4,
    playerCap: 4,
    checkIn: 'closed',
    lateRegistration: true,
    rounds: 1,
  });
  const host = organizerOf(service, 'JuniperVale', 'late');
  const roster = ['monk', 'druid', 'barbarian'];
  const signUp = async (name: string) =>
    (await organizerOf(service, name, 'late').send('POST players', { roster })).waitlisted;
  expect(await signUp('NewtAtDawn')).toBe(true);
  const [guest] = (await host.record()).players;
  await host.send(`POST players/${guest?.id}/drop`);
  // The dropped guest's seat has gone to Newt by now, so Marlo has to wait although a seat was
  // freed.
  expect(await signUp('MarloTinderbox')).toBe(true);
  const { players, waitlist } = await host.record();
  expect(players.at(-1)).toMatchObject({ name: 'NewtAtDawn', checkedIn: true });
  expect(waitlist).toMatchObject([{ name: 'MarloTinderbox' }]);
});

test('a player who pays at the desk is checked in', async () => {
  const service = await startTestService();
  const host = organizerOf(service, 'JuniperVale', 'velvet-pawn');
  // Opening makes everybody unchecked, and Otto signs up afterwards without checking in, so
  // `checkedIn` at the end comes from the promotion with a payment.
  await host.send('POST check-in', { action: 'open' });
  const { joinCode } = await host.record();
  await fetch(`${service.origin}/r/${joinCode}`, {
    method: 'POST',
    body: new URLSearchParams({ name: 'Otto' }),
  });
  const { players, waitlist } = await host.record();
  await host.send(`POST players/${players[0]?.id}/drop`);
  const waiting = waitlist.at(-1);
  await host.send(`POST waitlist/${waiting?.id}/promote`, { payment: 'cash' });
  expect((await host.record()).players.at(-1)).toMatchObject({ name: 'Otto', checkedIn: true });
});

test("a result that waits for confirmation can't be replaced by another one", async () => {
  const service = await startTestService();
  service.use(tournamentBook).plant({
    id: 'duel',
    name: 'Duel',
    owner: 'juniper',
    startsInHours: 0,
    preset: 'single_hero',
    playing: ['newt', 'marlo'],
  });
  const host = organizerOf(service, 'JuniperVale', 'duel');
  await host.send('POST next-round');
  const [match] = await host.openMatches();
  const [newt, marlo] = ['NewtAtDawn', 'MarloTinderbox'].map((name) => organizerOf(service, name, 'duel'));
  const idOf = async (who: typeof newt) =>
    (await host.record()).players.find(({ playerId }) => playerId === who?.player.id)?.id;
  const [newtId, marloId] = [await idOf(newt), await idOf(marlo)];
  const path = `POST matches/${match?.id}`;
  await newt?.send(`${path}/first-player`, { winnerId: newtId, choice: 'first', gameNumber: 1 });
  // Newt first reports Marlo as the winner, then tries to claim the win instead. The health
  // defaults to 5, so each call states only what differs.
  const say = (who: typeof newt, winnerId?: string, player1HealthRemaining = 5) =>
    who?.ask(`${path}/report`, { winnerId, player1HealthRemaining, player2HealthRemaining: 5 });
  // Sending the same report again, as after a lost response, also succeeds.
  for (const _ of [1, 2]) expect(await say(newt, marloId)).toMatchObject({ status: 204 });
  expect(await say(newt, newtId)).toMatchObject({ status: 409 });
  // A different health value counts as a different result, too.
  expect(await say(marlo, marloId, 50)).toMatchObject({ status: 409 });
  // The refused reports left the first one in place, so this confirmation makes Marlo the winner.
  await marlo?.send(`${path}/confirm`);
  expect((await host.record()).rounds.at(-1)?.matches).toMatchObject([{ winnerId: marloId }]);
});

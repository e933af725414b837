/*
 * Tests the tournament routes against a running test service, with requests from signed-in players
 * and form posts from guests. The first test holds the answers against the client's schemas; the
 * others check that nobody gets two entries and that the waiting list has a limit. Each test
 * starts its own service and reads the tournament book directly where the answers don't show
 * enough.
 */
import { expect, test } from 'vitest';
import { TournamentRecord, TournamentRow } from '#shared/api/tournaments';
import { list, read } from '#shared/lib/reading';
import { signInAs, startTestService } from '../testing/visitors';
import { tournamentBook } from './tournament-book';

test("the client's schemas read every sample tournament without loss, for all kinds of viewers", async () => {
  const service = await startTestService();
  for (const username of ['JuniperVale', 'WardenHollis', 'LastCallLou']) {
    const { call } = signInAs(service, username);
    // Takes the ids from the book and not from a list route, so archived tournaments and those in
    // which the viewer has no part are read too.
    for (const { id } of service.use(tournamentBook).all()) {
      const { body } = await call(`GET /api/tournament/tournaments/${id}`);
      // `toMatchObject`, because the schema also adds the name of the format.
      expect(read(TournamentRecord, body).output).toMatchObject(body);
    }
    // A field that the server sends but the schema drops would be missing from the output and fail
    // the match.
    for (const rows of ['mine', 'playing']) {
      const { body } = await call(`GET /api/tournament/${rows}`);
      expect(read(list(TournamentRow), body).output).toMatchObject(body);
    }
  }
});

test('a player cannot sign up twice under different names', async () => {
  const service = await startTestService();
  const { body } = await signInAs(service, 'WardenHollis').call('POST /api/tournament/tournaments', {
    name: 'One Seat Each',
    gameType: 'DICE_THRONE',
  });
  const roster = ['monk', 'druid', 'barbarian'];
  const signUp = async (username: string, displayName: string) => {
    // The account is renamed before each sign-up, so the second attempt brings a new name with the
    // same player. The 409 below therefore can't come from comparing names.
    const { call, player } = signInAs(service, username);
    await call(`PATCH /api/players/${player.id}`, { displayName });
    return (await call(`POST /api/tournament/tournaments/${body.id}/players`, { roster })).status;
  };
  expect(await signUp('NewtAtDawn', 'NewtAtDusk')).toBe(201);
  expect(await signUp('NewtAtDawn', 'NewtAtNoon')).toBe(409);
});

test('guests can sign up by name through the link, once, and are sent to the desk when there is a fee', async () => {
  const service = await startTestService();
  const { existing } = service.use(tournamentBook);
  // The test keeps this array and looks into it after the sign-ups, so it relies on new entrants
  // being added to the same array.
  const { joinCode, entrants } = existing('lantern-cup');
  const signUp = async (name: string, code = joinCode) => {
    // The key is repeated for each hero, as a form with three selects of one name would send it.
    const heroes = ['monk', 'ninja', 'druid'].map((hero) => ['hero', hero]);
    const body = new URLSearchParams([['name', name], ...heroes]);
    return (await fetch(`${service.origin}/r/${code}`, { method: 'POST', body })).text();
  };
  expect(await signUp('<Otto>')).toContain('<b>&lt;Otto&gt;</b> is signed up.');
  // Differs from the first name only in case, which must still count as the same guest.
  const refused = await signUp('<otto>');
  expect(refused).toContain('is on the list already.');
  // The form keeps the input after a refusal.
  expect(refused).toContain('value="&lt;otto&gt;"');
  expect(refused).toContain('<option value="ninja" selected>');
  expect(entrants.filter(({ name }) => name.toLowerCase() === '<otto>')).toMatchObject([
    { roster: ['monk', 'ninja', 'druid'] },
  ]);

  const { joinCode: paid, waitlist } = existing('velvet-pawn');
  expect(await signUp('Otto', paid)).toContain('Pay $15.00 at the desk');
  expect(waitlist.at(-1)?.name).toBe('Otto');
  // The page must say this before anybody fills in the form.
  const page = async () => (await fetch(`${service.origin}/r/${paid}`)).text();
  expect(await page()).toContain('All seats are taken.');
  // With Otto already waiting, 25 more guests exceed the limit of 20, so the last ones must be
  // turned away.
  for (let guest = 0; guest < 25; guest += 1) await signUp(`Guest ${guest}`, paid);
  expect(existing('velvet-pawn').waitlist.length).toBeLessThanOrEqual(20);
  expect(await page()).toContain('The waiting list is full.');
});

/*
 * Checks the organizer routes from invitation to transfer of ownership, through requests sent as
 * different players. Each test calls `staffed` for a service of its own with one planted
 * tournament, so changes don't carry over between tests. Within a test the order matters, because
 * later requests build on what earlier ones changed.
 */
import { expect, test } from 'vitest';
import { TournamentStaff } from '#shared/api/tournament-calls';
import { read } from '#shared/lib/reading';
import { startTestService } from '../testing/visitors';
import { organizerOf } from './testing/organizer';
import { tournamentBook } from './tournament-book';

/**
 * Signs in the owner, a host, a scorekeeper (called `judge` here) and a newcomer who isn't on the
 * staff.
 */
async function staffed() {
  const service = await startTestService();
  service.use(tournamentBook).plant({
    id: 'harbour-lights',
    name: 'Harbour Lights',
    owner: 'juniper',
    staff: { marlo: 'host', hollis: 'scorekeeper' },
    startsInHours: 2,
  });
  const as = (username: string) => organizerOf(service, username, 'harbour-lights');
  const [owner, host, judge, newcomer] = ['JuniperVale', 'MarloTinderbox', 'WardenHollis', 'NewtAtDawn'].map(
    as,
  );
  if (!owner || !host || !judge || !newcomer) throw new Error('Four players must be signed in');
  // Reads the list anew with each call, as the owner, so it shows the effect of the requests
  // before it. Gives undefined for somebody who isn't on the staff.
  const memberOf = async ({ player }: typeof owner) => {
    const { output } = read(TournamentStaff, await owner.send('GET organizers'));
    const { organizers } = output as TournamentStaff;
    return organizers.find(({ playerId }) => playerId === player.id);
  };
  return { owner, host, judge, newcomer, memberOf };
}

test('an invited organizer has no permissions before accepting', async () => {
  const { owner, newcomer, memberOf } = await staffed();
  const invitation = {
    playerId: newcomer.player.id,
    role: 'venue',
    grants: { add: ['round.pair'], remove: [] },
  };
  await owner.send('POST organizers', invitation);
  // A pending invitation already counts as being on the staff, so a second one is a conflict.
  expect((await owner.ask('POST organizers', invitation)).status).toBe(409);
  expect((await newcomer.record()).viewerCan).toEqual([]);
  await newcomer.send('POST organizers/accept');
  expect((await newcomer.record()).viewerCan).toContain('round.pair');
  expect(await memberOf(newcomer)).toMatchObject({ role: 'venue', status: 'ACTIVE' });
});

test("organizers can't grant permissions that they lack, give a role as high as their own, or change equals", async () => {
  const { owner, host, judge, newcomer, memberOf } = await staffed();
  const ofHost = `PATCH organizers/${host.player.id}`;
  const ofJudge = `PATCH organizers/${judge.player.id}`;
  await owner.send(ofHost, { grants: { add: [], remove: ['event.prizes'] } });
  // The host has just lost 'event.prizes' and doesn't hold 'event.delete' either. The request
  // still succeeds, but only 'event.format' is granted.
  await host.send(ofJudge, { grants: { add: ['event.prizes', 'event.delete', 'event.format'], remove: [] } });
  expect((await memberOf(judge))?.permissions).toEqual({ add: ['event.format'], remove: [] });

  const refused = [
    await host.ask('POST organizers', { playerId: newcomer.player.id, role: 'host' }),
    await host.ask(ofJudge, { role: 'host' }),
    await host.ask(ofHost, { grants: { add: ['event.prizes'], remove: [] } }),
    await host.ask(`DELETE organizers/${owner.player.id}`),
    await judge.ask(ofHost, { role: 'venue' }),
    await host.ask('POST transfer', { playerId: host.player.id }),
  ];
  // The statuses follow the order of the requests above. Removing the owner gives 409 and not 403,
  // because the route checks for ownership before it compares ranks.
  expect(refused.map(({ status }) => status)).toEqual([403, 403, 403, 409, 403, 403]);
});

test('only a host can take over a tournament, and gets control of its helper links', async () => {
  const { owner, host, judge } = await staffed();
  // A scorekeeper can't become the owner, so the transfer is a conflict even though the owner asks
  // for it.
  expect((await owner.ask('POST transfer', { playerId: judge.player.id })).status).toBe(409);
  await owner.send('POST transfer', { playerId: host.player.id });
  expect(await owner.record()).toMatchObject({ isPrimary: false, role: 'host' });
  expect((await owner.ask('POST staff')).status).toBe(403);
  await host.send('POST staff');
  // Exactly one key: the refused request of the former owner has added none.
  expect((await host.record()).coOwnerKeys).toHaveLength(1);
  // The former owner is an ordinary host now and can leave, which the route refuses to an owner.
  await owner.send(`DELETE organizers/${owner.player.id}`);
  expect((await owner.record()).role).toBeNull();
});

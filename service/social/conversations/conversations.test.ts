/*
 * Checks how conversations open and how message requests are listed, accepted and declined, by
 * calling the HTTP routes as several sample players. Each test starts its own service, so requests
 * and declines do not carry over. The sample data already holds some conversations and requests,
 * which some of the expectations rely on.
 */
import { expect, test } from 'vitest';
import { signInAs, startTestService } from '../../testing/visitors';

test('until it is accepted, a message request is only listed as a conversation for its sender', async () => {
  const service = await startTestService();
  const juniper = signInAs(service, 'JuniperVale');
  const newt = signInAs(service, 'NewtAtDawn');

  // Newt's request comes from the sample data, where one message is waiting for Juniper.
  const { requests } = (await juniper.call('GET /api/conversations/requests')).body;
  expect(requests).toMatchObject([{ requester: { displayName: 'NewtAtDawn' }, waiting: 1 }]);
  const [{ conversationId }] = requests;
  const sent = (await newt.call('GET /api/conversations')).body;
  expect(sent).toMatchObject([
    { id: conversationId, pendingOutgoing: true, peer: { displayName: 'JuniperVale' } },
  ]);
  const known = (await juniper.call('GET /api/conversations')).body;
  expect(known).not.toContainEqual(expect.objectContaining({ id: conversationId }));
  // Juniper's list must not be empty, or the check before this one would prove nothing.
  expect(known).toContainEqual(expect.objectContaining({ kind: 'group', role: 'owner', memberCount: 4 }));
});

test('players can write to friends at once, and send others a message request', async () => {
  const service = await startTestService();
  const juniper = signInAs(service, 'JuniperVale');
  const hollis = signInAs(service, 'WardenHollis');
  const marlo = signInAs(service, 'MarloTinderbox');
  const open = async (from: typeof juniper, to: typeof juniper) =>
    (await from.call('POST /api/conversations', { memberIds: [to.player.id] })).body;
  const first = await open(marlo, hollis);
  expect(first.pending).toBe(true);
  // Opening the same direct conversation twice returns the same id, not a second conversation.
  expect(await open(marlo, hollis)).toEqual(first);
  // Hollis has to answer Marlo's request instead of opening a conversation over it.
  expect((await open(hollis, marlo)).code).toBe('REQUEST_INCOMING');
  expect((await open(marlo, juniper)).pending).toBe(false);
});

test('becoming friends accepts an open message request', async () => {
  const service = await startTestService();
  const marlo = signInAs(service, 'MarloTinderbox');
  const hollis = signInAs(service, 'WardenHollis');
  await marlo.call('POST /api/conversations', { memberIds: [hollis.player.id] });
  const isPending = async () =>
    (await marlo.call('GET /api/conversations')).body.some(
      (talk: { pendingOutgoing: boolean }) => talk.pendingOutgoing,
    );
  expect(await isPending()).toBe(true);
  await marlo.call('POST /api/friends/request', { receiverId: hollis.player.id });
  // One friend request alone is not enough; the two are friends once Hollis has asked back.
  await hollis.call('POST /api/friends/request', { receiverId: marlo.player.id });
  expect(await isPending()).toBe(false);
  const { requests } = (await hollis.call('GET /api/conversations/requests')).body;
  expect(JSON.stringify(requests)).not.toContain('MarloTinderbox');
});

test("a player who was declined can't reach the other one through a group either", async () => {
  const service = await startTestService();
  const marlo = signInAs(service, 'MarloTinderbox');
  const hollis = signInAs(service, 'WardenHollis');
  const requests = async () =>
    (await hollis.call('GET /api/conversations/requests')).body.requests.map(
      ({ conversationId }: { conversationId: string }) => conversationId,
    );
  const group = (title: string) =>
    marlo.call('POST /api/conversations', { memberIds: [hollis.player.id], title });
  // Hollis already has a sample request from Juniper, so the end is compared with this list and
  // not with an empty one.
  const before = await requests();
  const { id } = (await group('Soup')).body;
  expect(await requests()).toContain(id);
  await hollis.call(`POST /api/conversations/${id}/requests/reject`);
  // Deleting the group must not wipe out the refusal. Marlo then tries both ways in, a new group
  // and a direct message, and neither may show up.
  await marlo.call(`DELETE /api/conversations/${id}`);
  await group('You will regret this');
  await marlo.call('POST /api/conversations', { memberIds: [hollis.player.id] });
  expect(await requests()).toEqual(before);
});

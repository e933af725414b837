/*
 * Reads one waiting request from both sides: the receiver finds it among her requests, the sender
 * among his conversations.
 */
import { expect, test } from 'vitest';
import { signInAs, startTestService } from '../testing/visitors';

test('a request to talk is a conversation to its sender only, until it is accepted', async () => {
  const service = await startTestService();
  const juniper = signInAs(service, 'JuniperVale');
  const newt = signInAs(service, 'NewtAtDawn');

  const { requests } = (await juniper.call('GET /api/conversations/requests')).body;
  expect(requests).toMatchObject([{ requester: { displayName: 'NewtAtDawn' }, waiting: 1 }]);
  // The id ties the request to the conversation that the sender sees.
  const [{ conversationId }] = requests;
  const sent = (await newt.call('GET /api/conversations')).body;
  expect(sent).toMatchObject([
    { id: conversationId, pendingOutgoing: true, peer: { displayName: 'JuniperVale' } },
  ]);
  const known = (await juniper.call('GET /api/conversations')).body;
  // Other conversations may be listed; just the unanswered one must be absent, while an accepted
  // group still shows.
  expect(known).not.toContainEqual(expect.objectContaining({ id: conversationId }));
  expect(known).toContainEqual(expect.objectContaining({ kind: 'group', role: 'owner', memberCount: 4 }));
});

/*
 * Checks that an announced message request reaches the conversation store and raises a toast, with
 * a fake connection and a fake service in place of the real ones.
 */
import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { expect, test, vi } from 'vitest';
import { beginSession } from '../../core/session/session';
import { fakeConnection } from '../../core/testing/fake-connection';
import { fakeService } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { useToastStore } from '../../core/toasts/toast-store';
import { useConversationStore } from '../chats/conversation-store';
import { SocialNotificationListener } from './social-notification-listener';

// Vitest moves this call above the imports, so the factory has to import the fake module itself.
vi.mock(
  '../../core/realtime/socket',
  async () => (await import('../../core/testing/fake-connection')).fakeSocketModule,
);

test('a message request is loaded as soon as the service announces it', async () => {
  beginSession({ token: 't1', playerId: 'p1', remember: false });
  fakeService({ 'GET /api/conversations/requests': { requests: [] } });
  render(
    <MemoryRouter>
      <SocialNotificationListener />
    </MemoryRouter>,
  );
  // The first answer was empty, for the load on mounting. With this one in place before the event,
  // the request can only come from the load that the event starts.
  fakeService({
    'GET /api/conversations/requests': { requests: [{ conversationId: 'c1', requester: { id: 'p2' } }] },
  });
  await act(async () => fakeConnection.tell('chat:request', {}));
  expect(useConversationStore.getState().requests).toMatchObject([{ conversationId: 'c1' }]);
  expect(useToastStore.getState().toasts).toMatchObject([{ title: 'New message request' }]);
});

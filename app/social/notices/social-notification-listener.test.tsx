import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { expect, test, vi } from 'vitest';
import { beginSession } from '../../core/session/session';
import { fakeConnection } from '../../core/testing/fake-connection';
import { fakeService } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { useConversationStore } from '../chats/conversation-store';
import { SocialNotificationListener } from './social-notification-listener';

vi.mock(
  '../../core/realtime/socket',
  async () => (await import('../../core/testing/fake-connection')).fakeSocketModule,
);

test('whoever asked to talk during an outage is not overlooked', async () => {
  beginSession({ token: 't1', playerId: 'p1', remember: false });
  fakeService({});
  fakeConnection.setConnected(true);
  render(
    <MemoryRouter>
      <SocialNotificationListener />
    </MemoryRouter>,
  );
  await act(async () => fakeConnection.setConnected(false));
  fakeService({
    'GET /api/conversations/requests': { requests: [{ conversationId: 'c1', requester: { id: 'p2' } }] },
  });
  await act(async () => fakeConnection.setConnected(true));
  expect(useConversationStore.getState().requests).toMatchObject([{ conversationId: 'c1' }]);
});

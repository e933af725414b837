/*
 * Connects the social events of the app-wide socket to the stores that keep conversations,
 * mentions and House invitations. It renders nothing and has to stay mounted to listen. Mentions
 * pass the visibility check first, while the other events go straight to their store or toast.
 */
import { useEffect, useEffectEvent } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { type MentionNotice, SocialServerEvents } from '#shared/api/social-notices';
import { isWithin } from '../../core/paths';
import { handleEvents } from '../../core/realtime/handle-events';
import { getConnectedSocket } from '../../core/realtime/socket';
import { useAuthStore } from '../../core/session/auth-store';
import { useToastStore } from '../../core/toasts/toast-store';
import { useConversationStore } from '../chats/conversation-store';
import { useHouseInviteStore } from './house-invite-store';
import { isMentionSuppressed, useMentionStore } from './mention-store';

/** Shows toasts for mentions, invitations and message requests, whatever screen is open. */
export function SocialNotificationListener(): null {
  const playerId = useAuthStore((store) => store.playerId);
  const { pathname, search } = useLocation();
  const navigate = useNavigate();

  // As an effect event it sees the current address and player at each mention, without making them
  // dependencies of the subscription below.
  const onMention = useEffectEvent((notice: MentionNotice) => {
    const activeConversationId = useConversationStore.getState().active?.id;
    if (isMentionSuppressed(notice, { activeConversationId, pathname, search })) return;
    useMentionStore.getState().notify(notice, { myId: playerId, navigate });
  });

  useEffect(() => {
    const { loadConversations, loadRequests } = useConversationStore.getState();
    // The returned function becomes the cleanup of the effect, so a new subscription doesn't add
    // to the old one.
    return handleEvents(
      getConnectedSocket(),
      {
        'chat:mention': (notice) => onMention(notice),
        'chat:request'() {
          void loadRequests();
          useToastStore.getState().push({
            title: 'New message request',
            body: 'Someone wants to message you.',
            onClick: () => navigate('/social/chats'),
          });
        },
        'chat:request:accepted'() {
          void loadConversations();
          void loadRequests();
        },
        'house:invite': (notice) => useHouseInviteStore.getState().notify(notice, navigate),
      },
      SocialServerEvents,
    );
  }, [navigate]);

  // Fetches the requests that came in before the listener was there, and again when another player
  // signs in.
  useEffect(() => {
    if (playerId) void useConversationStore.getState().loadRequests();
  }, [playerId]);

  // Only a change of the path clears the count. A mention that arrives while the hub is open stays
  // unread until the path changes or its toast is clicked.
  useEffect(() => {
    if (isWithin(pathname, ['/social'])) useMentionStore.getState().clear();
  }, [pathname]);

  return null;
}

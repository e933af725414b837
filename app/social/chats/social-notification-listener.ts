/*
 * Turns social events from the socket into toasts, mention notices and a reload of the
 * conversations. The component renders nothing and works through two effects: one binds the
 * handlers for the current player, the other clears the mentions once the path is within /social.
 * The stores are read through getState outside of rendering, so their changes neither render the
 * component again nor bind the handlers anew.
 */
import { useEffect } from 'react';
import { type NavigateFunction, useLocation, useNavigate } from 'react-router';
import { SocialServerEvents } from '#shared/api/social-notices';
import { isWithin } from '../../core/frame/paths';
import { handleEvents } from '../../core/realtime/handle-events';
import { getConnectedSocket } from '../../core/realtime/socket';
import { useAuthStore } from '../../core/session/auth-store';
import { useToastStore } from '../../core/toasts/toast-store';
import { useConversationStore } from './conversation-store';
import { useMentionStore } from './mention-store';

/**
 * Longer names are cut to this many characters before they go into the title of a toast.
 */
const HOUSE_NAME_MAX = 60;

function notices(myId: string | null, navigate: NavigateFunction): SocialServerEvents {
  const { push } = useToastStore.getState();
  return {
    'chat:mention': (notice) => useMentionStore.getState().notify(notice, { myId, navigate }),
    'chat:request': () =>
      push({
        title: 'New message request',
        body: 'Someone wants to message you.',
        onClick: () => navigate('/social/chats'),
      }),
    'chat:request:accepted': () => void useConversationStore.getState().loadConversations(),
    'house:invite': (invite) =>
      push({
        title: `${(invite?.house?.name ?? 'A House').slice(0, HOUSE_NAME_MAX)} - you're invited`,
        body: 'View',
        onClick: () => navigate('/social?tab=houses'),
      }),
  };
}

/** Tells players what others want of them while they are somewhere else. */
export function SocialNotificationListener(): null {
  const playerId = useAuthStore((store) => store.playerId);
  const { pathname } = useLocation();
  const navigate = useNavigate();

  // What handleEvents returns serves React as the cleanup. The handlers hold the player's id, so
  // they have to be replaced when another player signs in.
  useEffect(
    () => handleEvents(getConnectedSocket(), notices(playerId, navigate), SocialServerEvents),
    [playerId, navigate],
  );

  useEffect(() => {
    if (isWithin(pathname, ['/social'])) useMentionStore.getState().clear();
  }, [pathname]);

  return null;
}

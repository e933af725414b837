/*
 * Gathers what waits for the player from six stores into one list and shows it as a dropdown under
 * a bell. `useNotices` turns the store contents into entries of one shape, and the component draws
 * them and counts them for the label and the dot. House invites are loaded once per player; the
 * player's houses and the offers are polled. Friend requests, conversations and mentions are just
 * read here, so something else has to fill those stores. Nothing is loaded or polled without a
 * `playerId`.
 */
import { useEffect } from 'react';
import { useMatch, useNavigate } from 'react-router';
import { displayPlayerName } from '#shared/account/deleted-players';
import { MINUTE_MS } from '#shared/lib/dates';
import { countText, pluralWord } from '#shared/lib/texts';
import { leaveScreen } from '#shared/ui/dom/on-link';
import { startPolling } from '../../../core/async/polling';
import { ShellIcon } from '../../../core/kit/icons/shell-icon';
import { DropdownMenu } from '../../../core/kit/menus/dropdown-menu';
import { useHub } from '../../../core/paths';
import { useAuthStore } from '../../../core/session/auth-store';
import { houseManagePath } from '../../../houses/house-path';
import { useHouseStore } from '../../../houses/house-store';
import { useFriendsStore } from '../../../players/friends-store';
import { conversationName } from '../../../social/chats/conversation-name';
import { useConversationStore } from '../../../social/chats/conversation-store';
import { useHouseInviteStore } from '../../../social/notices/house-invite-store';
import { useMentionStore } from '../../../social/notices/mention-store';
import { chatPath, socialHref } from '../../../social/social-routes';
import { useOfferStore } from './offer-store';

/** Nobody tells of these. */
const OFFERS_POLL_MS = MINUTE_MS;

/**
 * Starts both loads without waiting for either, so a slow answer to one doesn't hold up the other.
 * The results reach the menu through the stores.
 */
function loadOffers(): void {
  void useOfferStore.getState().load();
  void useHouseStore.getState().loadMine();
}

interface Notice {
  /**
   * Must be unique across all kinds of notices, as they are siblings in one list. Hence the
   * prefixes: a friend request and a house invite that both have the id 7 become `friend-7` and
   * `house-7`.
   */
  key: string;
  text: string;
  path: string;
}

/** What others wait for the player to see or to answer, wherever in the client it stands. */
export function NotificationMenu() {
  const notices = useNotices();
  const navigate = useNavigate();
  const playerId = useAuthStore((store) => store.playerId);
  const hub = useHub();
  // Reduced to a boolean on purpose: the match itself would differ between houses, while this
  // changes just on entering or leaving a manage screen.
  const isManagingHouse = useMatch('/social/houses/:id/manage') !== null;
  useEffect(() => {
    if (playerId) void useHouseInviteStore.getState().load();
  }, [playerId]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the consoles are where offers are answered.
  useEffect(() => {
    // What `startPolling` returns becomes the cleanup of the effect, so the old polling ends
    // before a new one begins. `hub` and `isManagingHouse` aren't read inside; they are
    // dependencies so that polling starts afresh when the player moves to or from a console, where
    // the lists are likely to have changed.
    if (playerId) return startPolling(loadOffers, OFFERS_POLL_MS);
  }, [playerId, hub, isManagingHouse]);

  return (
    <DropdownMenu
      label={notices.length > 0 ? `Notifications: ${notices.length}` : 'Notifications'}
      triggerClassName="qlmr-btn qlmr-btn--ghost qlmr-btn--icon qlmr-bell"
      menuClassName="qlmr-menu qlmr-notices"
      align="right"
      trigger={
        <>
          <ShellIcon name="bell" />
          {notices.length > 0 && <span className="qlmr-bell__dot" />}
        </>
      }
    >
      {notices.length === 0 && <p className="qlmr-notices__none">Nothing new. You are all caught up.</p>}
      {notices.map(({ key, text, path }) => (
        <button key={key} type="button" role="menuitem" onClick={() => leaveScreen(() => navigate(path))}>
          {text}
        </button>
      ))}
    </DropdownMenu>
  );
}

/** What waits for an answer comes before what is only to be read. */
function useNotices(): Notice[] {
  // These selectors pick single fields, so a change to some other field of a store doesn't draw
  // the menu again.
  const friendRequests = useFriendsStore((store) => store.requests);
  const invites = useHouseInviteStore((store) => store.invites);
  const houses = useHouseStore((store) => store.mine);
  const offers = useOfferStore((store) => store.offers);
  const messageRequests = useConversationStore((store) => store.requests);
  const conversations = useConversationStore((store) => store.conversations);
  const mentions = useMentionStore((store) => store.unread);
  const mentionPath = useMentionStore((store) => store.latestPath);
  // The order of the spreads is the order in the menu. Houses may not be there yet, hence the
  // fallback to an empty list. Mentions share one entry however many there are, and a chat gives
  // one entry for all its unread messages: 2 friend requests, 5 mentions and one chat with 9
  // unread messages make the label say 4.
  return [
    ...friendRequests.map(({ id, sender }) => ({
      key: `friend-${id}`,
      text: `${displayPlayerName(sender?.displayName)} wants to be friends`,
      path: socialHref({ tab: 'friends' }),
    })),
    ...invites.map(({ id, house }) => ({
      key: `house-${id}`,
      text: `${house.name} invites you`,
      path: socialHref({ tab: 'houses' }),
    })),
    ...(houses ?? [])
      .filter(({ pendingCount }) => pendingCount > 0)
      .map(({ id, name, pendingCount }) => ({
        key: `asked-${id}`,
        text: `${countText(pendingCount, 'player')} ${pluralWord(pendingCount, 'wants', 'want')} to join ${name}`,
        path: houseManagePath(id),
      })),
    ...offers.map((offer) => ({ ...offer, path: '/organizer' })),
    ...messageRequests.map(({ conversationId, requester }) => ({
      key: `request-${conversationId}`,
      text: `${displayPlayerName(requester.displayName)} wants to talk to you`,
      path: socialHref({ tab: 'chats' }),
    })),
    ...(mentions > 0
      ? [{ key: 'mentions', text: countText(mentions, 'new mention'), path: mentionPath }]
      : []),
    ...conversations
      .filter(({ unreadCount }) => unreadCount > 0)
      .map((conversation) => ({
        key: `chat-${conversation.id}`,
        text: `${conversationName(conversation)}: ${conversation.unreadCount} unread`,
        path: chatPath(conversation.id),
      })),
  ];
}

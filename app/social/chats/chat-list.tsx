/*
 * Shows the player's conversations beside the open one, the form for a new chat or a hint to
 * select something. What is open comes from the props, and entries are links, so selecting a chat
 * goes through the address. `Conversations` loads the list and the message requests into the
 * conversation store when it mounts, and draws from that store. Approving a message request leads
 * straight to its conversation.
 */
import { useEffect, useRef, useState } from 'react';
import { Link, useNavigate } from 'react-router';
import type { Conversation } from '#shared/api/conversations';
import { classNames } from '#shared/lib/class-names';
import { GoButton } from '../../core/kit/buttons/go-button';
import { Icon } from '../../core/kit/icons/icon';
import { EmptyState } from '../../core/kit/notices/empty-state';
import { FailedState } from '../../core/kit/notices/failed-state';
import { LoadedList } from '../../core/kit/notices/loaded-list';
import { Skeleton } from '../../core/kit/notices/skeleton';
import { chatPath } from '../social-routes';
import { ChatPeerAvatar } from './chat-peer-avatar';
import { conversationName } from './conversation-name';
import { useConversationStore } from './conversation-store';
import { ConversationView } from './conversation-view';
import { CreateGroupChatDialog } from './create-group-chat-dialog';
import { MessageRequests } from './message-requests';
import './chat-list.css';

/**
 * The badge changes at this value, not above it: 98 shows "98", while 99 and 120 both show "99+".
 * The label for screen readers keeps the exact number.
 */
const UNREAD_MAX = 99;

interface ChatListProps {
  /** The id of the open conversation. */
  selectedId: string | null;
  /** The form for a new conversation is open. */
  creating: boolean;
}

/** The list of conversations, with the open one beside it. */
export function ChatList({ selectedId, creating }: ChatListProps) {
  const navigate = useNavigate();
  const box = useRef<HTMLDivElement>(null);
  // An open form counts as well, so both the `has-open` class and the scrolling apply to a new
  // chat.
  const hasOpen = creating || selectedId !== null;
  // In a low window, scroll the page header away to make room for the conversation.
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs for each conversation that is opened.
  useEffect(() => {
    // `nearest` moves the page as little as possible and not at all if the box is already in view.
    if (hasOpen) box.current?.scrollIntoView({ block: 'nearest' });
  }, [hasOpen, selectedId]);
  // `creating` wins over a selected id. The `key` on `ConversationView` remounts it for each
  // conversation, so local state such as a half-written message can't carry over from one chat to
  // another.
  return (
    <div ref={box} className={classNames('qlmr-chats', hasOpen && 'has-open')}>
      <div className="qlmr-chats__list">
        <GoButton className="qlmr-btn qlmr-btn--primary" to="/social/chats/new">
          + New chat
        </GoButton>
        <MessageRequests onApproved={(id) => navigate(chatPath(id))} />
        <Conversations selectedId={selectedId} />
      </div>
      <div className="qlmr-chats__open">
        {creating ? (
          <CreateGroupChatDialog />
        ) : selectedId ? (
          <ConversationView key={selectedId} id={selectedId} />
        ) : (
          <EmptyState icon={<Icon name="chat" />}>Select a chat, or start a new one.</EmptyState>
        )}
      </div>
    </div>
  );
}

function Conversations({ selectedId }: { selectedId: string | null }) {
  const conversations = useConversationStore((store) => store.conversations);
  // Null until the first load has finished, then its result: true for success, false for failure.
  // An empty store alone can't tell "still loading" from "no chats".
  const [isLoaded, setLoaded] = useState<boolean | null>(null);
  // Also used for retrying. `isLoaded` keeps its old value until the new attempt ends, so the
  // failure isn't cleared the moment the player retries.
  const load = () => void useConversationStore.getState().loadConversations().then(setLoaded);
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs only when the page is opened.
  useEffect(() => {
    // Neither load waits for the other, so slow message requests don't hold up the list.
    void useConversationStore.getState().loadRequests();
    load();
  }, []);

  // Conversations already in the store are shown at once while a fresh load runs. With none stored
  // and no successful load, the list is given null, which keeps "No chats yet" from appearing too
  // early.
  return (
    <LoadedList
      items={isLoaded || conversations.length > 0 ? conversations : null}
      hasFailed={isLoaded === false}
      loading={<Skeleton height="3rem" label="Loading chats…" />}
      failed={<FailedState onRetry={load}>Could not load your chats.</FailedState>}
      empty={<p className="qlmr-chats__none">No chats yet. Start one with a friend.</p>}
    >
      {(entries) => (
        <nav aria-label="Chats">
          {entries.map((conversation) => (
            <Entry
              key={conversation.id}
              conversation={conversation}
              isSelected={conversation.id === selectedId}
            />
          ))}
        </nav>
      )}
    </LoadedList>
  );
}

/**
 * One link in the list. A direct chat without a known `peer` falls back to the group icon. The
 * open conversation shows no unread badge, even if its stored count is above zero.
 */
function Entry({ conversation, isSelected }: { conversation: Conversation; isSelected: boolean }) {
  const { id, kind, peer, unreadCount, pendingOutgoing, memberCount, role } = conversation;
  return (
    <Link className="qlmr-chats__entry" to={chatPath(id)} aria-current={isSelected ? 'page' : undefined}>
      {kind === 'dm' && peer ? (
        <ChatPeerAvatar peer={peer} />
      ) : (
        <span className="qlmr-chats__group">
          <Icon name="users" />
        </span>
      )}
      <span className="qlmr-chats__name">{conversationName(conversation)}</span>
      {unreadCount > 0 && !isSelected && (
        <span className="qlmr-badge qlmr-badge--magenta" role="img" aria-label={`${unreadCount} unread`}>
          {unreadCount >= UNREAD_MAX ? `${UNREAD_MAX}+` : unreadCount}
        </span>
      )}
      {pendingOutgoing && <span className="qlmr-badge">Pending</span>}
      {kind === 'group' && (
        <small>
          {memberCount}
          <span className="qlmr-unseen"> members</span>
        </small>
      )}
      {role === 'owner' && (
        <small>
          ★<span className="qlmr-unseen"> yours</span>
        </small>
      )}
    </Link>
  );
}

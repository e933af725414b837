/*
 * Shows one conversation, from loading or failure to the open thread. The outer component asks the
 * store to open the id it was given and renders what the store then holds: the active
 * conversation, a loading line, or the error with a retry. Once a conversation is active, header,
 * messages, notices and message box appear together, and the connection status and the limit of a
 * pending request decide whether the player can write.
 */
import { useEffect, useState } from 'react';
import { displayPlayerName } from '#shared/account/deleted-players';
import { type OpenConversation, PENDING_REQUEST_MESSAGE_LIMIT } from '#shared/api/conversations';
import { classNames } from '#shared/lib/class-names';
import { countText } from '#shared/lib/texts';
import { FailedState } from '../../core/kit/notices/failed-state';
import { LoadingLine } from '../../core/kit/notices/loading-line';
import { useAuthStore } from '../../core/session/auth-store';
import { useFriendsStore } from '../../players/friends-store';
import { useLfgStore } from '../../players/lfg-store';
import { MessageBox } from './composer/message-box';
import { BackToChats, ConversationHeader } from './conversation-header';
import { conversationName } from './conversation-name';
import { useConversationStore } from './conversation-store';
import { MembersPanel } from './members-panel';
import { MessageList } from './message-list';
import { messagesLeftInPendingRequest } from './pending-request';
import './conversation-view.css';

/** A conversation. It is open in the store while this is mounted. */
export function ConversationView({ id }: { id: string }) {
  const active = useConversationStore((store) => store.active);
  const error = useConversationStore((store) => store.error);

  // React runs the cleanup before the effect of a changed id, so the old conversation is closed
  // before the next one is opened. The friends are requested here as well, because the invitation
  // form in the members panel only reads them from their store.
  useEffect(() => {
    const { openConversation, closeConversation } = useConversationStore.getState();
    void openConversation(id);
    void useFriendsStore.getState().loadFriends();
    return closeConversation;
  }, [id]);

  // An active conversation wins over an error, so a failure that comes up while the thread is open
  // doesn't replace it. Notices shows the text above the message box instead.
  if (active) return <ActiveConversation active={active} />;
  if (!error) return <LoadingLine>Loading conversation…</LoadingLine>;
  const retry = () => {
    const { clearError, openConversation } = useConversationStore.getState();
    // With the old error gone, the loading line takes the place of the failure while the
    // conversation is opened again.
    clearError();
    void openConversation(id);
  };
  return (
    <div className="qlmr-conversation__failed">
      <BackToChats />
      <FailedState onRetry={retry}>{error}</FailedState>
    </div>
  );
}

function ActiveConversation({ active }: { active: OpenConversation }) {
  const { id, members } = active;
  const myId = useAuthStore((store) => store.playerId);
  const status = useLfgStore((store) => store.status);
  const messagesLeft = useMessagesLeft(id, myId);
  // Zero is compared explicitly because null means no limit. On a live connection null or 3 leaves
  // the box enabled and 0 disables it; with any other status it is disabled whatever the number.
  const isWaiting = status !== 'live' || messagesLeft === 0;
  // This only switches a class and informs the header. MembersPanel stays mounted either way, so a
  // friend chosen in its form is kept while the panel is toggled.
  const [hasMembers, setMembers] = useState(false);
  return (
    <div className={classNames('qlmr-conversation', hasMembers && 'has-members')}>
      <section className="qlmr-conversation__thread" aria-label={conversationName(active)}>
        <ConversationHeader {...{ active, hasMembers }} onMembers={() => setMembers(!hasMembers)} />
        <MessageList myId={myId} />
        <Notices messagesLeft={messagesLeft} />
        <MessageBox
          conversationId={id}
          members={members.map(({ playerId, displayName }) => ({
            id: playerId,
            name: displayPlayerName(displayName),
          }))}
          disabled={isWaiting}
          placeholder={placeholderFor(status, messagesLeft)}
          onSend={(text) => useConversationStore.getState().sendGroupMessage(text)}
        />
      </section>
      <MembersPanel active={active} />
    </div>
  );
}

/** How many messages the player may still send before the other one accepts. Null for no limit. */
function useMessagesLeft(id: string, myId: string | null): number | null {
  return useConversationStore(({ conversations, messages }) => {
    // A conversation that isn't in the list counts as not pending, so no limit applies to it here.
    const isPending = conversations.some((listed) => listed.id === id && listed.pendingOutgoing);
    return isPending ? messagesLeftInPendingRequest(messages, myId) : null;
  });
}

type ConnectionStatus = ReturnType<typeof useLfgStore.getState>['status'];

/**
 * The order matters: a missing connection comes first because it blocks sending whatever the limit
 * is. Then 0 asks the player to wait and null gives the usual hint, so only a real remainder such
 * as 2 reaches the last line, where it reads "Request pending — 2 of" the limit.
 */
function placeholderFor(status: ConnectionStatus, messagesLeft: number | null): string {
  if (status !== 'live') return 'Reconnecting…';
  if (messagesLeft === 0) return 'Waiting for them to accept your request';
  if (messagesLeft === null) return 'Message…  @name to tag · start with # to announce';
  return `Request pending — ${messagesLeft} of ${PENDING_REQUEST_MESSAGE_LIMIT} messages left`;
}

/**
 * Each notice has its own condition, so all three can show at once. The number is tested against
 * null, not for truth, so that the pending notice stays when 0 messages are left.
 */
function Notices({ messagesLeft }: { messagesLeft: number | null }) {
  const status = useLfgStore((store) => store.status);
  const error = useConversationStore((store) => store.error);
  return (
    <div className="qlmr-conversation__notices">
      {status !== 'live' && (
        <p className={`qlmr-conversation__connection is-${status}`} role="status">
          {status === 'connecting' ? 'Connecting…' : 'Offline — reconnecting…'}
        </p>
      )}
      {messagesLeft !== null && (
        <p>
          Message request pending. They have not accepted yet, so you can send{' '}
          {countText(messagesLeft, 'more message')}.
        </p>
      )}
      {error && (
        <p className="qlmr-conversation__error" role="alert">
          {error}
        </p>
      )}
    </div>
  );
}

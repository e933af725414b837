/*
 * Holds the player's conversations, the open one with its latest messages, and the message
 * requests of others. Lists and changes go over HTTP, while messages are sent and received over
 * the socket. `openConversation` loads a conversation, starts the listeners, joins it on the
 * socket and marks it as read; the socket events then fill `messages`. Changes to the open
 * conversation go through `changeActive`, which loads it again afterwards. Since the player can
 * open or close a conversation during any wait, the actions compare ids again before they touch
 * the open one.
 */
import {
  type ConversationMessage,
  ConversationServerEvents,
  SentMessageAnswer,
} from '#shared/api/conversation-messages';
import {
  Conversation,
  type ConversationChanges,
  type ConversationInviteRequest,
  type MessageRequest,
  MessageRequestsAnswer,
  NewConversationAnswer,
  type NewConversationRequest,
  OpenConversation,
} from '#shared/api/conversations';
import { forgiving, list, nothing } from '#shared/lib/reading';
import { isRefusal, loadQuietly } from '../../core/api/call-service';
import { jsonRequest } from '../../core/api/json-request';
import { latestRequest } from '../../core/async/latest-request';
import { askService } from '../../core/realtime/ask-service';
import { handleEvents } from '../../core/realtime/handle-events';
import { getConnectedSocket, getSocket } from '../../core/realtime/socket';
import { useAuthStore } from '../../core/session/auth-store';
import { createPlayerStore } from '../../core/session/player-store';
import { useToastStore } from '../../core/toasts/toast-store';
import { askConversations, respondToMessageRequest } from './ask-conversations';
import { messageRequestError } from './message-request-error';
import { messagesSince } from './messages-since';

/** The number of messages to keep. Older ones are removed. */
const MESSAGES_MAX = 200;

interface ConversationState {
  conversations: readonly Conversation[];
  /** The open conversation. */
  active: OpenConversation | null;
  /** The latest messages of the open conversation, oldest first. */
  messages: readonly ConversationMessage[];
  /** Why the last action failed. */
  error: string | null;
  /** Requests by other players who want to write to the player. */
  requests: readonly MessageRequest[];
  /** The ids of the conversations whose request is being answered. */
  requestBusy: readonly string[];
  /**
   * Kept apart from `error`, so that a failed answer to a request doesn't appear as an error of
   * the open conversation.
   */
  requestError: string | null;
}

/** Actions that return a boolean return whether they succeeded. If not, `error` says why. */
interface ConversationStore extends ConversationState {
  /** Returns whether the service answered. */
  loadConversations(): Promise<boolean>;
  loadRequests(): Promise<void>;
  /** Resolves to the id of the new group, or rejects with the error text. */
  createConversation(title: string, memberIds: string[]): Promise<string>;
  /**
   * Doesn't reject if loading fails: the reason is put into `error`.
   */
  openConversation(id: string): Promise<void>;
  closeConversation(): void;
  markRead(id: string): Promise<void>;
  sendGroupMessage(text: string): Promise<boolean>;
  /**
   * Like `kick`, `rename` and `toggleAllowInvite`, this takes no conversation id: it changes the
   * open conversation and returns false if there is none.
   */
  invite(playerId: string): Promise<boolean>;
  kick(playerId: string): Promise<boolean>;
  leave(id: string): Promise<boolean>;
  rename(title: string): Promise<boolean>;
  toggleAllowInvite(allowMemberInvite: boolean): Promise<boolean>;
  deleteConversation(id: string): Promise<boolean>;
  clearError(): void;
  /**
   * If it fails, the reason is in `requestError`, not in `error`. Also returns false while an
   * earlier answer for the same conversation is under way.
   */
  approveRequest(conversationId: string): Promise<boolean>;
  rejectRequest(conversationId: string): Promise<boolean>;
}

/**
 * Both fields are reset together, so that messages never remain without their conversation.
 */
const NONE_OPEN = { active: null, messages: [] } as const;

/**
 * Finds a message by its author and text. The same text may have been sent before, so callers
 * should pass just the messages that are new.
 */
function isAmong(messages: readonly ConversationMessage[], text: string): boolean {
  const myId = useAuthStore.getState().playerId;
  return messages.some((message) => message.playerId === myId && message.text === text);
}

/** The conversations of the signed-in player. */
export const useConversationStore = createPlayerStore<ConversationStore>((set, get, ended) => {
  // Lets only the latest opening take effect. If the player opens A and then B, a late answer for
  // A is dropped.
  const openings = latestRequest();

  // Shows the service's own text if it refused, otherwise `failure`. Returns false so that callers
  // can return the result directly.
  function fail(error: unknown, failure: string): false {
    set({ error: isRefusal(error) ? error.message : failure });
    return false;
  }

  /** Sends a request and returns whether it succeeded. Otherwise it sets `error`. */
  const succeeds = (failure: string, path: readonly string[], request: RequestInit): Promise<boolean> =>
    askConversations(path, nothing, { ...request, failure }).then(
      () => true,
      (error) => {
        // 404 for a DELETE: the member or conversation was already removed, which is what the player wanted.
        const isGone = request.method === 'DELETE' && isRefusal(error) && error.status === 404;
        return isGone || fail(error, failure);
      },
    );

  /** Changes the open conversation and reloads it. */
  async function changeActive(
    failure: string,
    path: readonly string[],
    request: RequestInit,
  ): Promise<boolean> {
    // Remember the id now, because another conversation may be open when the answer arrives.
    const id = get().active?.id;
    if (!id) return false;
    const isDone = await succeeds(failure, [id, ...path], request);
    const { active, error, clearError, openConversation } = get();
    if (active?.id === id) {
      if (isDone) await openConversation(id);
    } else if (!isDone && error) {
      // The player has moved on, so the error that was just set would appear in the wrong
      // conversation. Show it as a toast instead.
      clearError();
      useToastStore.getState().push({ title: error, tone: 'error' });
    }
    return isDone;
  }

  function join(): void {
    const conversationId = get().active?.id;
    const socket = getConnectedSocket();
    // Without a connection there is nothing to do: this function is called again when it is back.
    if (conversationId && socket.connected) socket.emit('chat:group:join', { conversationId });
  }

  /** True if a message arrived in the open conversation while the window was hidden. */
  let hasUnseen = false;
  function readUnseen(): void {
    const id = get().active?.id;
    if (!hasUnseen || !id || document.visibilityState !== 'visible') return;
    // Reset before the request, so that another change of visibility doesn't send it again.
    hasUnseen = false;
    void get().markRead(id);
  }

  // `listen` is called at every opening, but the handlers may be registered just once, or each
  // message would be added several times.
  let isListening = false;
  function listen(): void {
    if (isListening) return;
    isListening = true;
    document.addEventListener('visibilitychange', readUnseen, { signal: ended });
    const stopListening = handleEvents(
      getConnectedSocket(),
      {
        connect: join,
        'chat:group:history'({ conversationId, messages }) {
          // The history replaces the list instead of adding to it, so joining again after an
          // outage creates no duplicates. It may belong to a conversation that was left meanwhile,
          // hence the check.
          if (conversationId === get().active?.id) set({ messages: messages.slice(-MESSAGES_MAX) });
        },
        'chat:group:message'(message) {
          const { conversationId, playerId } = message;
          if (conversationId !== get().active?.id) return;
          // With 200 messages in the list, the new one makes 201 and the oldest is cut off.
          set({ messages: [...get().messages, message].slice(-MESSAGES_MAX) });
          if (playerId === useAuthStore.getState().playerId) return;
          hasUnseen = true;
          readUnseen();
        },
        'chat:group:error': ({ error }) => set({ error }),
      },
      ConversationServerEvents,
    );
    // The document listener ends through its `signal`, but the socket handlers have to be removed
    // by hand when the session of this store ends.
    ended.addEventListener('abort', stopListening);
  }

  async function respond(conversationId: string, action: 'accept' | 'reject'): Promise<boolean> {
    // Two quick clicks must not send two answers. Other conversations can still be answered at the
    // same time.
    if (get().requestBusy.includes(conversationId)) return false;
    set({ requestBusy: [...get().requestBusy, conversationId], requestError: null });
    const { isDone, requestError } = await respondToMessageRequest(conversationId, action);
    // Read the list again instead of using the one from before the wait, since other conversations
    // may have been added to it.
    set({ requestBusy: get().requestBusy.filter((id) => id !== conversationId) });
    // Don't clear the error of another request that failed meanwhile.
    if (requestError) set({ requestError });
    // Load both even after a failure: the request may have been withdrawn or answered elsewhere,
    // and an accepted one can change the conversations.
    await Promise.all([get().loadRequests(), get().loadConversations()]);
    return isDone;
  }

  return {
    ...NONE_OPEN,
    conversations: [],
    error: null,
    requests: [],
    requestBusy: [],
    requestError: null,

    async loadConversations() {
      const conversations = await loadQuietly('/api/conversations', list(Conversation));
      // Keep the previous list if loading failed. An empty list is a valid answer and does replace
      // it.
      if (!conversations) return false;
      set({ conversations });
      return true;
    },

    async loadRequests() {
      const answer = await loadQuietly('/api/conversations/requests', forgiving(MessageRequestsAnswer));
      if (answer) set({ requests: answer.requests });
    },

    async createConversation(title, memberIds) {
      const request = jsonRequest<NewConversationRequest>('POST', { title, memberIds });
      const failure = 'Failed to create group chat.';
      const options = { ...request, failure, noAnswer: failure };
      // Not caught here, unlike in the other actions: the caller gets the error and `error` stays
      // unchanged.
      const { id } = await askConversations([], NewConversationAnswer, options);
      await get().loadConversations();
      return id;
    },

    async openConversation(id) {
      const isWanted = openings.begin();
      const failure = 'Could not open conversation.';
      try {
        const active = await askConversations([id], OpenConversation, { failure });
        // The conversation was closed or another one was opened while this one was loading.
        if (!isWanted()) return;
        // If the open conversation is reloaded, keep its messages until the new ones arrive.
        set({ ...(get().active?.id !== id && NONE_OPEN), active, error: null });
        // Listen before joining, so that the history sent in reply finds its handler.
        listen();
        join();
        void get().markRead(id);
      } catch (error) {
        if (isWanted()) fail(error, failure);
      }
    },

    closeConversation() {
      // Without this, a conversation that is still loading would open after the player has closed
      // it.
      openings.cancel();
      // Read the id before the state is cleared below, or the server would never be told.
      const conversationId = get().active?.id;
      const socket = getSocket();
      if (conversationId && socket.connected) socket.emit('chat:group:leave', { conversationId });
      set({ ...NONE_OPEN, error: null });
    },

    async markRead(id) {
      // Show the count as 0 without waiting for the service. If the request fails, the error is
      // ignored and the count stays 0 until the list is loaded again.
      set({
        conversations: get().conversations.map((conversation) =>
          conversation.id === id ? { ...conversation, unreadCount: 0 } : conversation,
        ),
      });
      await askConversations([id, 'read'], nothing, { method: 'POST' }).catch(() => {});
    },

    async sendGroupMessage(text) {
      const conversationId = get().active?.id;
      const message = { conversationId: conversationId ?? '', text: text.trim() };
      if (!conversationId || !message.text) return false;
      set({ error: null });
      // The last message before sending marks where the new ones begin. It is undefined if the
      // list is empty.
      const before = get().messages.at(-1)?.id;
      const answer = await askService('chat:group:send', message, SentMessageAnswer);
      // The answer was lost, but the message may have arrived: then it is in the list.
      const hasArrived = !answer && isAmong(messagesSince(get().messages, before), message.text);
      // An answer that says no is final: the search in the list counts only if there was no answer
      // at all.
      if (answer?.ok || hasArrived) return true;
      const isPending = answer?.code === 'REQUEST_PENDING';
      const error = isPending ? messageRequestError(answer) : (answer?.error ?? 'Failed to send message.');
      // The error belongs to the conversation the message was written in. If that one is no longer
      // open, a toast has to show it.
      if (get().active?.id === conversationId) set({ error });
      else useToastStore.getState().push({ title: 'Message not sent', body: error, tone: 'error' });
      if (isPending) await get().loadConversations();
      return false;
    },

    invite: (playerId) =>
      changeActive(
        'Failed to invite.',
        ['invite'],
        jsonRequest<ConversationInviteRequest>('POST', { playerId }),
      ),

    kick: (playerId) => changeActive('Failed to remove member.', ['members', playerId], { method: 'DELETE' }),

    async rename(title) {
      const request = jsonRequest<ConversationChanges>('PATCH', { title });
      const isDone = await changeActive('Failed to rename.', [], request);
      // The open conversation was already reloaded by `changeActive`, but the list has its own
      // copy of the title.
      if (isDone) await get().loadConversations();
      return isDone;
    },

    toggleAllowInvite: (allowMemberInvite) =>
      changeActive(
        'Failed to change who may invite.',
        [],
        jsonRequest<ConversationChanges>('PATCH', { allowMemberInvite }),
      ),

    async leave(id) {
      const { playerId } = useAuthStore.getState();
      // The player leaves by removing their own membership, so the request needs their id.
      if (!playerId) return false;
      const isDone = await succeeds('Failed to leave.', [id, 'members', playerId], { method: 'DELETE' });
      if (!isDone) return false;
      // Closing also tells the socket. If another conversation was opened meanwhile, it has to
      // stay open.
      if (get().active?.id === id) get().closeConversation();
      await get().loadConversations();
      return true;
    },

    async deleteConversation(id) {
      if (!(await succeeds('Failed to delete.', [id], { method: 'DELETE' }))) return false;
      // Checked after the answer, for the same reason as in `leave`.
      if (get().active?.id === id) set(NONE_OPEN);
      await get().loadConversations();
      return true;
    },

    // For callers that show the error themselves, such as a dialog, so that it doesn't appear
    // twice.
    clearError: () => set({ error: null }),
    approveRequest: (conversationId) => respond(conversationId, 'accept'),
    rejectRequest: (conversationId) => respond(conversationId, 'reject'),
  };
});

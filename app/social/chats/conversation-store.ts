import { Conversation, type MessageRequest, MessageRequestsAnswer } from '#shared/api/conversations';
import { list } from '#shared/lib/reading';
import { refreshFromService } from '../../core/api/call-service';
import { createPlayerStore } from '../../core/session/player-store';

interface ConversationStore {
  conversations: readonly Conversation[];
  /** The one that is open on screen. */
  active: Pick<Conversation, 'id'> | null;
  /** Of others who want to talk to the player. */
  requests: readonly MessageRequest[];
  loadConversations(): Promise<void>;
  loadRequests(): Promise<void>;
}

/** The signed-in player's conversations. */
export const useConversationStore = createPlayerStore<ConversationStore>((set) => ({
  conversations: [],
  active: null,
  requests: [],
  async loadConversations() {
    const conversations = await refreshFromService('/api/conversations', list(Conversation));
    if (conversations) set({ conversations });
  },
  async loadRequests() {
    const answer = await refreshFromService('/api/conversations/requests', MessageRequestsAnswer);
    if (answer) set({ requests: answer.requests });
  },
}));

import { Conversation } from '#shared/api/conversations';
import { list } from '#shared/lib/reading';
import { refreshFromService } from '../../core/api/call-service';
import { createPlayerStore } from '../../core/session/player-store';

interface ConversationStore {
  conversations: readonly Conversation[];
  loadConversations(): Promise<void>;
}

/** The signed-in player's conversations. */
export const useConversationStore = createPlayerStore<ConversationStore>((set) => ({
  conversations: [],
  async loadConversations() {
    const conversations = await refreshFromService('/api/conversations', list(Conversation));
    if (conversations) set({ conversations });
  },
}));

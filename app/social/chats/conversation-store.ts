import type { Conversation } from '#shared/api/conversations';
import { isRecord } from '#shared/lib/records';
import { fetchForPlayer } from '../../core/api/fetch-for-player';
import { createPlayerStore } from '../../core/session/player-store';

interface ConversationStore {
  conversations: readonly Conversation[];
  loadConversations(): Promise<void>;
}

function isConversation(value: unknown): value is Conversation {
  return isRecord(value) && typeof value.id === 'string';
}

/** The signed-in player's conversations. */
export const useConversationStore = createPlayerStore<ConversationStore>((set) => ({
  conversations: [],
  async loadConversations() {
    const answer = await fetchForPlayer('/api/conversations');
    if (Array.isArray(answer)) set({ conversations: answer.filter(isConversation) });
  },
}));

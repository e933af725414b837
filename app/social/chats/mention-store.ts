/*
 * Counts mentions of the player and announces them with toasts. The caller passes in the player's
 * id and a navigate function with each notice; clicking the toast uses that function to open the
 * place of the mention.
 */
import type { MentionNotice } from '#shared/api/social-notices';
import { stripMessageTokens } from '#shared/chat/message-tokens';
import { createPlayerStore } from '../../core/session/player-store';
import { useToastStore } from '../../core/toasts/toast-store';

const SENDER_MAX = 40;
const MENTION_SNIPPET_MAX = 120;

interface Viewer {
  myId: string | null;
  navigate(path: string): unknown;
}

interface MentionStore {
  /** Mentions since the player was last in the social hub. */
  unread: number;
  clear(): void;
  notify(notice: MentionNotice, viewer: Viewer): void;
}

export const useMentionStore = createPlayerStore<MentionStore>((set, get) => ({
  unread: 0,
  clear: () => set({ unread: 0 }),
  notify({ from, snippet, conversationId }, { myId, navigate }) {
    // This comes before the count and the toast, so an ignored mention leaves no trace in either.
    if (!from || from.playerId === myId) return;
    set(({ unread }) => ({ unread: unread + 1 }));
    useToastStore.getState().push({
      title: `${from.name.slice(0, SENDER_MAX)} mentioned you`,
      body: shortened(stripMessageTokens(snippet ?? '')),
      onClick() {
        // Resets the whole count, not just this mention: with 3 unread, following one toast leaves
        // 0.
        get().clear();
        navigate(
          conversationId ? `/social/chats/${encodeURIComponent(conversationId)}` : '/social?tab=feeds',
        );
      },
    });
  },
}));

function shortened(snippet: string): string {
  // The ellipsis uses one place of the limit, so 120 characters stay whole and 121 become 119 and
  // the ellipsis.
  return snippet.length > MENTION_SNIPPET_MAX ? `${snippet.slice(0, MENTION_SNIPPET_MAX - 1)}…` : snippet;
}

/*
 * Turns a mention into a toast and an unread count, and decides separately whether it is worth
 * announcing. The store doesn't apply that decision itself, so callers have to ask
 * isMentionSuppressed before they call notify.
 */
import type { MentionNotice } from '#shared/api/social-notices';
import { stripMessageTokens } from '#shared/chat/message-tokens';
import { cutText } from '#shared/lib/texts';
import { createPlayerStore } from '../../core/session/player-store';
import { useToastStore } from '../../core/toasts/toast-store';
import { chatPath, normalizeSocialTab } from '../social-routes';

const SENDER_MAX = 40;
const MENTION_SNIPPET_MAX = 120;

interface Viewer {
  myId: string | null;
  navigate(path: string): unknown;
}

interface MentionStore {
  /** The number of mentions since the player last opened the social hub. */
  unread: number;
  clear(): void;
  notify(notice: MentionNotice, viewer: Viewer): void;
}

export const useMentionStore = createPlayerStore<MentionStore>((set, get) => ({
  unread: 0,
  clear: () => set({ unread: 0 }),
  notify({ from, snippet, conversationId }, { myId, navigate }) {
    // The title needs a sender, and players aren't told of their own mentions. This comes before
    // the count, so an ignored notice leaves no trace.
    if (!from || from.playerId === myId) return;
    set(({ unread }) => ({ unread: unread + 1 }));
    useToastStore.getState().push({
      title: `${cutText(from.name, SENDER_MAX)} mentioned you`,
      body: shortened(stripMessageTokens(snippet ?? '')),
      onClick() {
        get().clear();
        navigate(conversationId ? chatPath(conversationId) : '/social?tab=feeds');
      },
    });
  },
}));

function shortened(snippet: string): string {
  // The ellipsis takes one of the 120 places: 121 characters become 119 and "…", while exactly 120
  // stay whole.
  return snippet.length > MENTION_SNIPPET_MAX ? `${cutText(snippet, MENTION_SNIPPET_MAX - 1)}…` : snippet;
}

interface Screen {
  activeConversationId: string | undefined;
  pathname: string;
  search: string;
}

/** Whether the player is already looking at the place of the mention. */
export function isMentionSuppressed(
  { conversationId }: MentionNotice,
  { activeConversationId, pathname, search }: Screen,
): boolean {
  if (conversationId) return conversationId === activeConversationId;
  // A mention without a conversation belongs to the feeds. They are also what the hub shows when
  // the tab parameter is missing or unknown.
  return pathname === '/social' && normalizeSocialTab(new URLSearchParams(search).get('tab')) === 'feeds';
}

/*
 * Turns the unread counts of two stores into one small badge. UnreadBadge subscribes to both
 * stores, while unreadBadge is free of hooks and chooses which count to show.
 */
import { countText } from '#shared/lib/texts';
import { useConversationStore } from '../../../social/chats/conversation-store';
import { useMentionStore } from '../../../social/notices/mention-store';

/** The badge of the social hub: the number of unread mentions or, if there are none, of unread messages. */
export function unreadBadge(mentions: number, messages: number): { text: string; label: string } | null {
  if (mentions > 0) return counted(mentions, 9, 'mention');
  return messages > 0 ? counted(messages, 99, 'message') : null;
}

/**
 * Only the text is capped, the label keeps the exact count: 10 mentions give "9+" and "10 unread
 * mentions".
 */
function counted(count: number, most: number, noun: string) {
  return {
    text: count > most ? `${most}+` : `${count}`,
    label: countText(count, `unread ${noun}`),
  };
}

export function UnreadBadge() {
  const mentions = useMentionStore((store) => store.unread);
  // The selector returns the sum, so a change in the conversations that leaves the total equal
  // causes no render.
  const messages = useConversationStore(({ conversations }) =>
    conversations.reduce((sum, { unreadCount = 0 }) => sum + unreadCount, 0),
  );
  const badge = unreadBadge(mentions, messages);
  return (
    badge && (
      <span className="qlmr-nav__badge" role="img" aria-label={badge.label}>
        {badge.text}
      </span>
    )
  );
}

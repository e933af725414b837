import type { ConversationMessage, MessagesAnswer } from '#shared/api/conversation-messages';
import { chunksOf } from '#shared/lib/lists';

/** How many of the newest messages are held while nobody reads further back. */
const MESSAGES_MAX = 200;

/** As many are laid out at once when they come near. */
const PAGE = 10;

type Messages = readonly ConversationMessage[];

/** As much of a conversation as is held, everything in its order. */
export interface MessageWindow {
  /** What was read further back, in pages, so that a long conversation is drawn piece by piece. */
  older: readonly Messages[];
  /** The newest. */
  messages: Messages;
  /** Whether the service has any before these. */
  hasOlder: boolean;
}

export const EMPTY_WINDOW: MessageWindow = { older: [], messages: [], hasOlder: false };

export function oldestOf({ older, messages }: MessageWindow): ConversationMessage | undefined {
  return (older[0] ?? messages)[0];
}

/** What came after the message of this id. */
export function messagesSince(messages: Messages, id: string | undefined): Messages {
  return messages.slice(messages.findLastIndex((message) => message.id === id) + 1);
}

export function withMessage(window: MessageWindow, message: ConversationMessage): MessageWindow {
  const messages = [...window.messages, message];
  if (messages.length <= MESSAGES_MAX) return { ...window, messages };
  if (window.older.length === 0) return { older: [], messages: messages.slice(1), hasOlder: true };
  // Whoever reads further back would come upon a gap.
  return { ...window, older: [...window.older, messages.slice(0, PAGE)], messages: messages.slice(PAGE) };
}

export function withOlder(window: MessageWindow, { messages, hasOlder }: MessagesAnswer): MessageWindow {
  // A service that has more and sends none would be asked for ever.
  return messages.length > 0
    ? { ...window, older: [...chunksOf(messages, PAGE), ...window.older], hasOlder }
    : { ...window, hasOlder: false };
}

/** The newest messages, told anew. What is held from before them stays, unless something is missing in between. */
export function withHistory(window: MessageWindow, history: MessagesAnswer): MessageWindow {
  const messages = history.messages.slice(-MESSAGES_MAX);
  const overlap = window.messages.findIndex(({ id }) => id === messages[0]?.id);
  const before = [...window.older, ...chunksOf(window.messages.slice(0, Math.max(overlap, 0)), PAGE)];
  return overlap >= 0 && before.length > 0
    ? { older: before, messages, hasOlder: window.hasOlder }
    : { older: [], messages, hasOlder: history.hasOlder || messages.length < history.messages.length };
}

import { createDeviceStore } from '../../../core/device/device-store';

type SendMessage = (text: string) => void;

/** A chat that is open on screen. */
interface ChatShareTarget {
  key: symbol;
  kind: 'game' | 'social';
  send: SendMessage;
}

interface ChatShareTargets {
  /** Newest last. */
  entries: readonly ChatShareTarget[];
  /** Chats register while they are shown; answers the function that removes this one. */
  register(kind: ChatShareTarget['kind'], send: SendMessage): () => void;
}

export const useChatShareTargets = createDeviceStore<ChatShareTargets>()((set) => ({
  entries: [],
  register(kind, send) {
    const key = Symbol(kind);
    set(({ entries }) => ({ entries: [...entries, { key, kind, send }] }));
    return () => set(({ entries }) => ({ entries: entries.filter((entry) => entry.key !== key) }));
  },
}));

/** Posts into the chat that a player would expect: the one at the table before any other. */
export function pickChatShareTarget(entries: readonly ChatShareTarget[]): SendMessage | undefined {
  const target = entries.findLast(({ kind }) => kind === 'game') ?? entries.at(-1);
  return target?.send;
}

import { createDeviceStore } from '../../../core/device/device-store';

type SendMessage = (text: string) => void;

/** A visible chat. */
interface ChatShareTarget {
  key: symbol;
  kind: 'game' | 'social';
  send: SendMessage;
}

interface ChatShareTargets {
  /** Newest last. */
  entries: readonly ChatShareTarget[];
  /** Chats call this when they are mounted. Returns the function that removes them. */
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

/** The chat to which something is shared: the one of the match or, if there is none, the last opened one. */
export function pickChatShareTarget(entries: readonly ChatShareTarget[]): SendMessage | undefined {
  const target = entries.findLast(({ kind }) => kind === 'game') ?? entries.at(-1);
  return target?.send;
}

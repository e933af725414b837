import { createPlayerStore } from '../../../core/session/player-store';
import type { ComposerText } from './composer-spans';

interface UnsentDraft {
  conversationId: string;
  text: ComposerText;
}

interface UnsentDrafts {
  drafts: readonly UnsentDraft[];
  keep(draft: UnsentDraft): void;
  drop(draft: UnsentDraft): void;
}

/** Refused messages and unfinished drafts, until they are put back into the field of their conversation. */
export const useUnsentDrafts = createPlayerStore<UnsentDrafts>((set) => ({
  drafts: [],
  keep: (draft) => set(({ drafts }) => ({ drafts: [...drafts, draft] })),
  drop: (draft) => set(({ drafts }) => ({ drafts: drafts.filter((other) => other !== draft) })),
}));

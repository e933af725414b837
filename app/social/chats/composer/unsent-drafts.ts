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

/** What the service has refused, or was left unfinished, until it is back in the box that it came from. */
export const useUnsentDrafts = createPlayerStore<UnsentDrafts>((set) => ({
  drafts: [],
  keep: (draft) => set(({ drafts }) => ({ drafts: [...drafts, draft] })),
  drop: (draft) => set(({ drafts }) => ({ drafts: drafts.filter((other) => other !== draft) })),
}));

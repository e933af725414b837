import type { DraftPlayer, DraftState } from '#shared/api/drafts';
import { draftChoices, drafterOf, isDraftTurn, remainingRoster, rivalOf } from '#shared/lobby/draft-turns';
import { createPlayerStore } from '../../core/session/player-store';

interface DraftRoom {
  draft: DraftState | null;
  /** The id of the current player in the draft. */
  playerId: string | null;
  lobbyCode: string | null;
}

interface DraftStore extends DraftRoom {
  setDraft(draft: DraftState): void;
  setPlayerId(playerId: string): void;
  setLobbyCode(lobbyCode: string): void;
  reset(): void;
  getMyPlayer(): DraftPlayer | null;
  isMyTurn(): boolean;
  /** The heroes or decks that the player can choose now. */
  getAvailableCharacters(): string[];
  getMyRemainingRoster(): string[];
  getMyOffers(): string[];
  getOpponentRoster(): string[];
}

const NO_DRAFT: DraftRoom = { draft: null, playerId: null, lobbyCode: null };

/** The current draft, as last sent by the service. */
export const useDraftStore = createPlayerStore<DraftStore>((set, get) => {
  /** Calls `ask` if the player is in a draft, otherwise returns `otherwise`. */
  function asPlayer<Answer>(ask: (draft: DraftState, playerId: string) => Answer, otherwise: Answer): Answer {
    const { draft, playerId } = get();
    return draft && playerId ? ask(draft, playerId) : otherwise;
  }
  const getMyPlayer = () => asPlayer<DraftPlayer | null>(drafterOf, null);

  return {
    ...NO_DRAFT,
    setDraft: (draft) => set({ draft }),
    setPlayerId: (playerId) => set({ playerId }),
    setLobbyCode: (lobbyCode) => set({ lobbyCode }),
    reset: () => set(NO_DRAFT),

    getMyPlayer,
    isMyTurn: () => asPlayer(isDraftTurn, false),
    getAvailableCharacters: () => asPlayer<string[]>(draftChoices, []),
    getMyRemainingRoster() {
      const own = getMyPlayer();
      return own ? remainingRoster(own) : [];
    },
    getMyOffers: () => getMyPlayer()?.offers ?? [],
    getOpponentRoster: () => asPlayer<string[]>((draft, id) => rivalOf(draft, id)?.roster ?? [], []),
  };
});

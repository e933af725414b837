import { createPlayerStore } from '../../core/session/player-store';

/** Whom the player doesn't want to see or hear, in this match and in the next ones, until they say otherwise. */
export const useFeedCut = createPlayerStore<{ cutPlayerId: string | null }>(() => ({ cutPlayerId: null }));

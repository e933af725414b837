import type { PlayerRecord } from '#shared/api/players';
import { HERO_ROSTER } from '#shared/codex/roster';
import { drawFrom } from '#shared/lib/lists';
import type { LobbySettings } from '#shared/lobby/lobby-settings';
import type { Ground } from '../core/family';
import { rootNamespace } from '../realtime/root-namespace';
import { gameRooms, type MatchTerms } from '../rooms/game-rooms';

const SLUGS = HERO_ROSTER.map(({ slug }) => slug);

/** Players without a collection can choose from all heroes. */
export const shelfOf = ({ collection }: PlayerRecord) => (collection.length > 0 ? collection : SLUGS);

export const drawHero = (player: PlayerRecord) => drawFrom(shelfOf(player)) ?? '';

interface AgreedMatch {
  /** The code of the lobby, which becomes the code of the room. */
  code: string;
  players: readonly PlayerRecord[];
  /** Null for matches from the queue. */
  host: PlayerRecord | null;
  settings: LobbySettings;
  terms: Omit<MatchTerms, 'settings'>;
}

/** Opens the room of a match and sends its players there. Lobbies, drafts and the queue all end here. */
export function matchStart({ use }: Ground) {
  const { io } = use(rootNamespace);
  const rooms = use(gameRooms);

  return {
    start({ code, players, host, settings, terms }: AgreedMatch): void {
      rooms.open({ code, players, ...(host && { host }), terms: { settings, ...terms } });
      const awaited = host ? [...players, host] : players;
      io.to(awaited.map(({ id }) => id)).emit('game:ready', { roomCode: code });
    },
    /** True if a match with this code is open and the player belongs to it, for example after a reconnect. */
    isAwaited(code: string, { id }: PlayerRecord): boolean {
      const room = rooms.find(code);
      return room !== null && (room.hostId === id || room.playerIds.includes(id));
    },
  };
}

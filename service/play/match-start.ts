import type { PlayerRecord } from '#shared/api/players';
import { HERO_ROSTER } from '#shared/codex/roster';
import { drawFrom } from '#shared/lib/lists';
import type { LobbySettings } from '#shared/lobby/lobby-settings';
import type { Ground } from '../core/family';
import { rootNamespace } from '../realtime/root-namespace';
import { gameRooms, type MatchTerms } from '../rooms/game-rooms';

const SLUGS = HERO_ROSTER.map(({ slug }) => slug);

/** Whoever hasn't told yet what stands on their shelf may choose from everything. */
export const shelfOf = ({ collection }: PlayerRecord) => (collection.length > 0 ? collection : SLUGS);

export const drawHero = (player: PlayerRecord) => drawFrom(shelfOf(player)) ?? '';

interface AgreedMatch {
  /** Of the lobby, which becomes the room's. */
  code: string;
  players: readonly PlayerRecord[];
  /** Nobody in matches that the service made. */
  host: PlayerRecord | null;
  settings: LobbySettings;
  terms: Omit<MatchTerms, 'settings'>;
}

/** Where all roads into a match end: its room opens, and its players are told. */
export function matchStart({ use }: Ground) {
  const { io } = use(rootNamespace);
  const rooms = use(gameRooms);

  return {
    start({ code, players, host, settings, terms }: AgreedMatch): void {
      rooms.open({ code, players, ...(host && { host }), terms: { settings, ...terms } });
      const awaited = host ? [...players, host] : players;
      io.to(awaited.map(({ id }) => id)).emit('game:ready', { roomCode: code });
    },
    /** Whether the player belongs to a match of this code, however they got lost on the way. */
    isAwaited(code: string, { id }: PlayerRecord): boolean {
      const room = rooms.find(code);
      return room !== null && (room.hostId === id || room.playerIds.includes(id));
    },
  };
}

import { randomUUID } from 'node:crypto';
import type { Deck } from '#shared/api/decks';
import type { PlayerRecord } from '#shared/api/players';
import type { LobbySettings } from '#shared/lobby/lobby-settings';
import type { PastTournament } from '../matches/played-match';

/** What is agreed before the match starts. The keys of each map are player ids. */
export interface MatchTerms {
  settings: LobbySettings;
  /** Slugs of heroes; empty in card games. */
  heroes: Readonly<Record<string, string>>;
  decks: Readonly<Record<string, Deck>>;
  /** Slugs of the heroes that were banned in the draft; missing without a draft. */
  bans?: readonly string[];
  /** Slugs of the heroes that were available in the draft. */
  brought?: readonly string[];
  /** The player who starts, if the draft has decided that. */
  firstPlayerId?: string;
  /** The round and the record of the live tournament that the match belongs to. */
  tournamentRound?: number;
  tournament?: PastTournament;
}

/** An open room for one match. */
export interface GameRoom {
  /** Unique, unlike the code: a later tournament with the same code reuses the codes of its rooms. */
  readonly id: string;
  readonly code: string;
  readonly hostId: string;
  /** In the order of their seats. */
  readonly playerIds: readonly string[];
  /** Staff of the tournament that the match belongs to. They may watch. */
  readonly staffIds: readonly string[];
  readonly terms: MatchTerms;
}

interface NewRoom {
  code: string;
  players: readonly PlayerRecord[];
  /** The first player by default. */
  host?: PlayerRecord;
  staff?: readonly PlayerRecord[];
  terms?: Partial<MatchTerms>;
}

const idsOf = (players: readonly PlayerRecord[]) => players.map(({ id }) => id);

/** All open rooms, with the players who have seats and the staff who may watch. */
export function gameRooms() {
  const rooms = new Map<string, GameRoom>();
  return {
    find: (code: string) => rooms.get(code) ?? null,
    open({ code, players, host = players[0], staff = [], terms }: NewRoom): GameRoom {
      const room = {
        id: randomUUID(),
        code,
        hostId: host?.id ?? '',
        playerIds: idsOf(players),
        staffIds: idsOf(staff),
        terms: { settings: {}, heroes: {}, decks: {}, ...terms },
      };
      rooms.set(code, room);
      return room;
    },
    /** For rooms that no player has joined. */
    close: (code: string) => void rooms.delete(code),
  };
}

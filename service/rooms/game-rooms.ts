import { randomUUID } from 'node:crypto';
import type { Deck } from '#shared/api/decks';
import type { PlayerRecord } from '#shared/api/players';
import type { LobbySettings } from '#shared/lobby/lobby-settings';
import type { PastTournament } from '../matches/played-match';

/** What was agreed on before players came to the table. Each map is by player id. */
export interface MatchTerms {
  settings: LobbySettings;
  /** Dice Throne heroes by their slugs. */
  heroes: Readonly<Record<string, string>>;
  decks: Readonly<Record<string, Deck>>;
  /** Heroes that nobody could choose in the draft, if there was one. */
  bans?: readonly string[];
  /** Heroes that players had brought to it. */
  brought?: readonly string[];
  /** Who won the right to begin, if that is settled. */
  firstPlayerId?: string;
  /** Of the live tournament that the match belongs to. */
  tournamentRound?: number;
  tournament?: PastTournament;
}

/** A table that players were brought to. */
export interface GameRoom {
  /** The next tournament with the same code opens other rooms under the codes of these. */
  readonly id: string;
  readonly code: string;
  readonly hostId: string;
  /** In the order of their seats. */
  readonly playerIds: readonly string[];
  /** Of the tournament that the match belongs to. */
  readonly staffIds: readonly string[];
  readonly terms: MatchTerms;
}

interface NewRoom {
  code: string;
  players: readonly PlayerRecord[];
  /** The first player, unless somebody else hosts. */
  host?: PlayerRecord;
  staff?: readonly PlayerRecord[];
  terms?: Partial<MatchTerms>;
}

const idsOf = (players: readonly PlayerRecord[]) => players.map(({ id }) => id);

/** Who sits at which table, and who may look on. */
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
    /** For one to which nobody has come. */
    close: (code: string) => void rooms.delete(code),
  };
}

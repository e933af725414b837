import type { PlayerRecord } from '#shared/api/players';
import type { GameType } from '#shared/games/game-types';
import { DAY_MS } from '#shared/lib/dates';
import type { StatsWindow } from '#shared/stats/measures';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { players } from '../players/players';
import { isInPerson, type Play, type PlayedMatch, type PlayedSeat } from './played-match';
import { isRated, moveRatings } from './ratings';
import { experiencedPlayers, sampleMatches } from './samples/sample-matches';

interface PlayFilter {
  gameType?: GameType;
  /** False for matches that count as played in person. */
  isOnline?: boolean;
  window?: StatsWindow;
  /** Selects the window before that one, of the same length, for comparison. */
  isPrevious?: boolean;
  /** Includes matches of unrated tournaments, which count in no rating or statistics. */
  withUnrated?: boolean;
}

const WINDOW_DAYS: Readonly<Record<StatsWindow, number>> = { '7d': 7, '30d': 30, '90d': 90, all: Infinity };

/** Each list is sorted newest first. */
interface Index {
  byPlayer: Map<PlayerRecord, PlayedMatch[]>;
  byGame: Map<GameType, PlayedMatch[]>;
}

function indexOf(matches: Iterable<PlayedMatch>): Index {
  const index: Index = { byPlayer: new Map(), byGame: new Map() };
  const file = <K>(lists: Map<K, PlayedMatch[]>, key: K, match: PlayedMatch) => {
    const list = lists.get(key);
    if (list) list.push(match);
    else lists.set(key, [match]);
  };
  for (const match of [...matches].sort((a, b) => b.startedAt - a.startedAt)) {
    for (const { player } of match.seats) file(index.byPlayer, player, match);
    file(index.byGame, match.gameType, match);
  }
  return index;
}

const playsOfMatch = (match: PlayedMatch): Play[] =>
  match.seats.flatMap((seat) => (seat.result && !match.isCasual ? [{ match, seat }] : []));

/**
 * True if `result`, reported by an in-person tournament, is the same match as `table`, which its players played online.
 */
function isPlayedAt(table: PlayedMatch, result: PlayedMatch): boolean {
  return (
    table.surface === 'online' &&
    !table.isCasual &&
    !table.tournament &&
    result.surface === 'throne_room' &&
    result.tournament !== null &&
    !result.tournament.isUnrated &&
    table.gameType === result.gameType &&
    table.startedAt >= result.startedAt &&
    table.startedAt <= (result.endedAt ?? 0) &&
    table.seats.length === result.seats.length &&
    table.seats.every((seat) =>
      result.seats.some((other) => other.player === seat.player && other.result === seat.result),
    )
  );
}

/**
 * All matches ever played, including generated ones of the sample players. Every statistic of players, heroes and decks
 * is computed from this list, so that they always agree.
 */
export function matchBook({ use }: Ground) {
  const { now } = use(clock);
  /** Chosen at the start, so that players who get their first rating later have no generated matches. */
  const experienced = experiencedPlayers(use(players).all());
  const matches = new Map<string, PlayedMatch>();
  /** Match → the function that undoes its changes to the ratings. */
  const moved = new Map<PlayedMatch, () => void>();
  const figures = new Map<string, unknown>();
  use(players).onErased(() => figures.clear());
  let areSamplesIn = false;
  let index: Index | null = null;

  /** Generates the sample matches on first use, so that the service starts quickly. */
  function current(): Index {
    if (!areSamplesIn) {
      areSamplesIn = true;
      add(...sampleMatches(experienced, now().getTime()));
    }
    index ??= indexOf(matches.values());
    return index;
  }

  function add(...more: readonly PlayedMatch[]): void {
    for (const match of more) matches.set(match.id, match);
    index = null;
    // Cached statistics stay valid when the new matches have no results yet.
    if (more.some((match) => playsOfMatch(match).length > 0)) figures.clear();
  }

  /** Replaces the results of the match. With `endedAt` null the match is running again. */
  function conclude(match: PlayedMatch, endedAt: number | null, seats: readonly PlayedSeat[]): void {
    moved.get(match)?.();
    Object.assign(match, { endedAt, seats });
    if (isRated(match)) moved.set(match, moveRatings(match));
    if (playsOfMatch(match).length > 0) keepOnce(match);
    figures.clear();
  }

  /**
   * When a match was recorded both at an online table and by a tournament, keeps only the table's record, which has
   * more detail.
   */
  function keepOnce(match: PlayedMatch): void {
    for (const other of matches.values()) {
      const [table, result] = match.surface === 'online' ? [match, other] : [other, match];
      if (!isPlayedAt(table, result)) continue;
      table.tournament = result.tournament;
      moved.get(result)?.();
      matches.delete(result.id);
      index = null;
      return;
    }
  }

  function figure<T>(key: string, count: () => T): T {
    current();
    if (!figures.has(key)) figures.set(key, count());
    return figures.get(key) as T;
  }

  function chosen(plays: readonly Play[], filter: PlayFilter): readonly Play[] {
    const { gameType, isOnline, window = 'all', isPrevious = false, withUnrated = false } = filter;
    const length = WINDOW_DAYS[window] * DAY_MS;
    const until = isPrevious ? now().getTime() - length : Infinity;
    const since = now().getTime() - (isPrevious ? 2 : 1) * length;
    return plays.filter(
      ({ match }) =>
        (!gameType || match.gameType === gameType) &&
        (withUnrated || !match.tournament?.isUnrated) &&
        (isOnline === undefined || (isOnline ? match.surface === 'online' : isInPerson(match))) &&
        match.startedAt >= since &&
        match.startedAt < until,
    );
  }

  return {
    /** Adds matches as they are. A running match gets its results later by `settle`. */
    add,
    /** Ends the match. Seats without a result count in no statistics. */
    settle(id: string, endedAt: number, seats: readonly PlayedSeat[]): void {
      const match = matches.get(id);
      if (match) conclude(match, endedAt, seats);
    },
    /** Undoes the results and reopens the match. */
    resume(id: string): void {
      const match = matches.get(id);
      if (!match) return;
      conclude(
        match,
        null,
        match.seats.map((seat) => ({ ...seat, result: null })),
      );
    },

    find(id: string): PlayedMatch | null {
      current();
      return matches.get(id) ?? null;
    },
    hasPlayed: (id: string, player: PlayerRecord) =>
      matches.get(id)?.seats.some((seat) => seat.player === player) ?? false,

    /** All matches of the player, including running and casual ones, newest first. */
    matchesOf: (player: PlayerRecord): readonly PlayedMatch[] => current().byPlayer.get(player) ?? [],
    /** The player's part in all matches that count, newest first. */
    playsOf: (player: PlayerRecord, filter: PlayFilter = {}): readonly Play[] =>
      chosen(
        figure(`plays of ${player.id}`, () => {
          const plays = (current().byPlayer.get(player) ?? []).flatMap(playsOfMatch);
          return plays.filter(({ seat }) => seat.player === player);
        }),
        filter,
      ),
    /** Everybody's part in the game's matches that count, newest first; one entry for each player of a match. */
    playsIn: (gameType: GameType, filter: Omit<PlayFilter, 'gameType'> = {}): readonly Play[] =>
      chosen(
        figure(`plays in ${gameType}`, () => (current().byGame.get(gameType) ?? []).flatMap(playsOfMatch)),
        filter,
      ),

    /** Computes a statistic and caches it under `key` until a match or a player changes. */
    figure,
  };
}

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
  /** False for what counts at real tables. */
  isOnline?: boolean;
  window?: StatsWindow;
  /** The time before that window, as long as it, to compare with. */
  isPrevious?: boolean;
  /** With those of unrated tournaments, which count for no rating and no figure. */
  withUnrated?: boolean;
}

const WINDOW_DAYS: Readonly<Record<StatsWindow, number>> = { '7d': 7, '30d': 30, '90d': 90, all: Infinity };

/** Newest first. */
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

/** Whether a tournament tells of what its players did at a table of the service, since they had stayed at home. */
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
 * Every match that was ever played, those of the made-up players before the start included. All figures of players,
 * heroes and decks are counted from it, so that they agree, and a match that ends now is in all of them.
 */
export function matchBook({ use }: Ground) {
  const { now } = use(clock);
  /** Whoever wins a first match from now on has no past. */
  const experienced = experiencedPlayers(use(players).all());
  const matches = new Map<string, PlayedMatch>();
  /** What each ranked match has moved, so that it can be taken back. */
  const moved = new Map<PlayedMatch, () => void>();
  const figures = new Map<string, unknown>();
  use(players).onErased(() => figures.clear());
  let areSamplesIn = false;
  let index: Index | null = null;

  /** Nobody has to wait for the samples at the start. */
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
    // One that has only begun counts for nobody yet.
    if (more.some((match) => playsOfMatch(match).length > 0)) figures.clear();
  }

  /** Gives the match other results, or none. */
  function conclude(match: PlayedMatch, endedAt: number | null, seats: readonly PlayedSeat[]): void {
    moved.get(match)?.();
    Object.assign(match, { endedAt, seats });
    if (isRated(match)) moved.set(match, moveRatings(match));
    if (playsOfMatch(match).length > 0) keepOnce(match);
    figures.clear();
  }

  /** What both a table and a tournament tell of stays as the table has it, which knows more. */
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
    /** Takes matches in as they are; one that is played now gets its results by `settle`. */
    add,
    /** The match is over. Seats without a result count for nobody. */
    settle(id: string, endedAt: number, seats: readonly PlayedSeat[]): void {
      const match = matches.get(id);
      if (match) conclude(match, endedAt, seats);
    },
    /** Takes the results back: the match goes on. */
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

    /** Newest first, with those that count for nobody or are being played. */
    matchesOf: (player: PlayerRecord): readonly PlayedMatch[] => current().byPlayer.get(player) ?? [],
    /** What counts of the player's matches, newest first. */
    playsOf: (player: PlayerRecord, filter: PlayFilter = {}): readonly Play[] =>
      chosen(
        figure(`plays of ${player.id}`, () => {
          const plays = (current().byPlayer.get(player) ?? []).flatMap(playsOfMatch);
          return plays.filter(({ seat }) => seat.player === player);
        }),
        filter,
      ),
    /** What counts of everybody's matches in a game, newest first: one entry for each player at a table. */
    playsIn: (gameType: GameType, filter: Omit<PlayFilter, 'gameType'> = {}): readonly Play[] =>
      chosen(
        figure(`plays in ${gameType}`, () => (current().byGame.get(gameType) ?? []).flatMap(playsOfMatch)),
        filter,
      ),

    /** Counts something once, and again only after the list has changed. The key names what is counted. */
    figure,
  };
}

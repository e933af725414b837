/*
 * Converts a live match into the record that is kept of it. `playedMatchOf` builds the whole
 * record and takes its seats from `seatsOf`, which adds each player's result and, in hero games,
 * their combat figures. Everything is read from the match as it stands, so `seatsOf` can be called
 * again later for newer figures.
 */
import type { GamePlayer } from '#shared/api/game-state';
import type { PlayerRecord } from '#shared/api/players';
import { summarizeHealthLog } from '#shared/dice-throne/health-totals';
import { hasHeroes } from '#shared/games/has-heroes';
import { areOnOneSide } from '#shared/games/sides';
import type { Combat, MatchResult, PlayedMatch, PlayedSeat } from '../matches/played-match';
import type { Match } from './match/match';

/**
 * Combines two sources: health totals come from the health log of the state, and counts of actions
 * from the event log. `turns` is the number for the whole match, so every seat gets the same one.
 */
function combatOf({ state, log }: Match, { id }: GamePlayer): Combat {
  const totals = summarizeHealthLog(state.healthChangeLog, id);
  const done = (eventType: string) =>
    log.filter((event) => event.eventType === eventType && event.playerId === id).length;
  return {
    turns: state.turnNumber,
    damageDealt: totals.totalDealt,
    damageReceived: totals.totalReceived,
    undefendableDamage: totals.dealtByType.get('undefendable') ?? 0,
    collateralDamage: totals.dealtByType.get('collateral') ?? 0,
    healed: totals.totalHealed,
    abilities: done('activate_ability'),
    ultimates: totals.ultimatesUsed,
    statusEffects: done('status_effect'),
    cardsPlayed: done('play_card'),
    cardsSold: done('sell_card'),
    rerolls: done('reroll'),
  };
}

/** Null while the match is running or when its result isn't confirmed. */
function resultOf({ state }: Match, seat: GamePlayer): MatchResult | null {
  // A finished match still yields null until its result is confirmed.
  if (!state.isFinished || state.resultStatus !== 'confirmed') return null;
  const winner = state.players.find(({ id }) => id === state.winnerId);
  if (!winner) return 'DRAW';
  // Sides are compared instead of ids, so a teammate of the winner gets a win as well.
  return areOnOneSide(seat, winner) ? 'WIN' : 'LOSS';
}

/** The players' results and figures so far. */
export function seatsOf(match: Match, find: (playerId: string) => PlayerRecord | null): PlayedSeat[] {
  const isHeroGame = hasHeroes(match.state.gameType);
  // A seat whose player can't be found is dropped, so the list may be shorter than `players` and
  // its indexes need not match.
  return match.state.players.flatMap((seat): PlayedSeat[] => {
    const player = find(seat.id);
    return player
      ? [
          {
            player,
            ...(seat.team && { team: seat.team }),
            result: resultOf(match, seat),
            pick: seat.characterId || null,
            deck: seat.deck ?? null,
            finalHealth: seat.health,
            combat: isHeroGame ? combatOf(match, seat) : null,
          },
        ]
      : [];
  });
}

/** The record that is stored when the table opens. */
export function playedMatchOf(match: Match, find: (playerId: string) => PlayerRecord | null): PlayedMatch {
  // `events` is the match's own log array, not a copy, so entries pushed to it later appear in the
  // record too. The seats, in contrast, hold the values of this moment.
  const { state, log, room } = match;
  return {
    id: state.dbGameId ?? '',
    gameType: state.gameType,
    surface: 'online',
    isRanked: state.ranked ?? false,
    isCasual: state.tier === 'casual',
    mode: state.mode,
    formatId: state.format ?? null,
    bans: room.terms.bans ?? null,
    brought: room.terms.brought ?? [],
    tournament: room.terms.tournament ?? null,
    startedAt: match.now(),
    endedAt: null,
    events: log,
    seats: seatsOf(match, find),
  };
}

/*
 * Takes players into and out of live tournaments and brings their clients up to date. The
 * functions change the shared Run in place and then have its new state sent out. Joining doesn't
 * itself move the player, so join and moveTo are separate steps for the caller. Being sent away
 * runs through leave as well, so matches are settled just as when a player goes of their own
 * accord.
 */
import type { PlayerRecord } from '#shared/api/players';
import { HERO_ROSTER } from '#shared/codex/roster';
import { hasHeroes } from '#shared/games/has-heroes';
import { cutText } from '#shared/lib/texts';
import { CHARACTER_POOL_SIZE } from '#shared/tournament/live-tournaments';
import type { Ground } from '../core/family';
import { matches } from '../rooms/matches';
import { liveTournaments, type TournamentConnection } from './live-tournaments';
import { matchTables } from './match-tables';
import { awardIfLeft } from './rounds';
import { activeMatches, entrantOf, isOver, isPlayerOf, opponentIn, type Run, seatsOf, stateFor } from './run';

/** The reason why a command is refused, as shown to the player; undefined when it succeeded. */
export type Refusal = { code: string; message: string } | string | undefined;

/**
 * Duplicates count once: with a pool size of 3, "monk", "monk" and "ninja" are one too few.
 */
function poolProblem(pool: readonly string[]): string | undefined {
  const stranger = pool.find((slug) => !HERO_ROSTER.some((hero) => hero.slug === slug));
  if (stranger) return `There is no hero called "${cutText(stranger, 40)}".`;
  return new Set(pool).size === CHARACTER_POOL_SIZE ? undefined : `Choose ${CHARACTER_POOL_SIZE} characters.`;
}

/** Joining, rejoining and leaving a live tournament. */
export function tournamentAttendance({ use }: Ground) {
  const { matchAt } = use(matches);
  const { io, now, close, placeOf, enter, exit, everybody, tellState, say } = use(liveTournaments);
  const { callUp, settle, recordWalkovers, clearTables, chatOf } = use(matchTables);

  /** Sends a client everything that it needs after joining, reconnecting or reloading. */
  function welcome(run: Run, connection: TournamentConnection): undefined {
    const { playerId } = connection.data;
    connection.emit('tournament:state', stateFor(run, playerId, now()));
    for (const match of activeMatches(run)) {
      const isMine = isPlayerOf(match, playerId);
      if (isMine) callUp(run, match, playerId);
      const { id: matchId, roomCode } = match;
      // Tells the match's two players and the host where the table is, unless play there is
      // finished. A room that matchAt doesn't find counts as unfinished.
      if (roomCode && !matchAt(roomCode)?.state.isFinished && (isMine || playerId === run.host.id))
        connection.emit('tournament:match_started', { matchId, roomCode });
      if (playerId !== run.host.id) continue;
      for (const line of chatOf(match)) connection.emit('tournament:match_chat', line);
      for (const ping of run.pings)
        if (ping.matchId === matchId) connection.emit('tournament:host_pinged', ping);
    }
  }

  /** A player is in one tournament at a time, since clients show the events of whichever one they receive. */
  function moveTo(run: Run, player: PlayerRecord): void {
    const before = placeOf(player);
    // Moving to the same run must not leave it first: if the player were its host, that would
    // cancel the tournament.
    if (before && before !== run) leave(before, player);
    enter(player, run);
  }

  function join(run: Run, player: PlayerRecord, pool: readonly string[]): Refusal {
    if (isOver(run)) return 'This tournament is over.';
    if (run.banned.has(player.id)) return 'The host has removed you from this tournament.';
    const known = entrantOf(run, player.id);
    // Only a tournament that has begun keeps entrants who left; their wins and losses are still
    // there when they return.
    if (known?.hasLeft) {
      known.hasLeft = false;
      say(run, `${player.displayName} is back.`);
      tellState(run);
    }
    // Known players return before the pool is checked, so they can come back without sending one.
    // The host passes too, without becoming an entrant.
    if (known || player === run.host) return;
    if (run.status !== 'LOBBY') return 'This tournament has already begun.';
    const isFull = run.entrants.length >= seatsOf(run);
    const standIn = run.entrants.findLast((entrant) => run.standIns.has(entrant.player.id))?.player;
    if (isFull && !standIn) return 'This tournament is full.';
    const problem = hasHeroes(run.settings.gameType) ? poolProblem(pool) : undefined;
    if (problem) return problem;
    if (isFull && standIn) sendAway(run, standIn);
    const characterPool = hasHeroes(run.settings.gameType) ? [...new Set(pool)] : [];
    run.entrants.push({ player, characterPool, wins: 0, losses: 0, isEliminated: false, hasLeft: false });
    run.changedAt = now();
    say(run, `${player.displayName} has joined.`);
    tellState(run);
  }

  function leave(run: Run, player: PlayerRecord): undefined {
    exit(player, run);
    if (isOver(run)) return;
    const entrant = entrantOf(run, player.id);
    if (player === run.host) {
      run.status = 'CANCELLED';
      everybody(run).emit('tournament:cancelled', { reason: 'The host has left.' });
      close(run);
      clearTables(run);
      // Without approvals no match is active, so players are no longer asked to play.
      run.approvals.clear();
      return;
    }
    if (!entrant || entrant.hasLeft) return;
    // In the lobby the entry simply goes, which frees the seat. Later it stays with a mark, so
    // that join can recognise the player.
    if (run.status === 'LOBBY') run.entrants = run.entrants.filter((other) => other !== entrant);
    else entrant.hasLeft = true;
    say(run, `${player.displayName} has left.`);
    for (const match of activeMatches(run)) {
      // Leaving during a match gives it to the opponent.
      if (isPlayerOf(match, player.id)) settle(run, match, opponentIn(match, player.id));
    }
    for (const match of run.matches) awardIfLeft(run, match);
    recordWalkovers(run);
    tellState(run);
  }

  function sendAway(run: Run, player: PlayerRecord): void {
    leave(run, player);
    // Addressed by the player's id rather than the tournament, which the player has already left
    // by now.
    io.to(player.id).emit('tournament:kicked');
  }

  return { welcome, moveTo, join, leave, sendAway };
}

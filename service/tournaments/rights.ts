/*
 * Decides what a player may do in a tournament. The staff entry from `organizerOf` is the base:
 * `actionsOf` turns its role and grants into a list of actions, which `may` tests and
 * `requireAction` enforces with a 403. `requireRunning` looks at the state of the tournament
 * instead and has to be called separately.
 */
import type { PlayerRecord } from '#shared/api/players';
import type { TournamentAction } from '#shared/permissions/action-labels';
import { ORGANIZER_ACTIONS, TOURNAMENT_DOMAIN } from '#shared/permissions/domains';
import { effectiveActions } from '#shared/permissions/staff-permissions';
import { Refusal } from '../core/refusal';
import { isClosed, type Organizer, type Tournament } from './tournament';

/** The player's entry in the staff. Organizers who haven't accepted their invitation don't count. */
export function organizerOf({ staff }: Tournament, player: PlayerRecord | null): Organizer | null {
  // Compares by identity, so callers must pass the stored player record and not a copy of it.
  return staff.find((organizer) => organizer.player === player && !organizer.isPending) ?? null;
}

export function actionsOf(tournament: Tournament, player: PlayerRecord | null): TournamentAction[] {
  const organizer = organizerOf(tournament, player);
  if (!organizer) return [];
  const held = effectiveActions(TOURNAMENT_DOMAIN, organizer.role, organizer.grants, organizer.isPrimary);
  // Keeps the order of ORGANIZER_ACTIONS and leaves out whatever isn't in that list.
  return ORGANIZER_ACTIONS.filter((action) => held.includes(action));
}

/**
 * One of the given actions is enough. If none is given the answer is false, and `requireAction`
 * refuses.
 */
export function may(tournament: Tournament, player: PlayerRecord, ...anyOf: TournamentAction[]): boolean {
  const held = actionsOf(tournament, player);
  return anyOf.some((action) => held.includes(action));
}

export function requireAction(
  tournament: Tournament,
  player: PlayerRecord,
  ...anyOf: TournamentAction[]
): void {
  if (!may(tournament, player, ...anyOf)) {
    throw new Refusal(403, 'Your role in this tournament does not allow this.');
  }
}

/** A demo can only be controlled by its creator. */
export function canSimulate(tournament: Tournament, player: PlayerRecord | null): boolean {
  return tournament.demo !== null && (organizerOf(tournament, player)?.isPrimary ?? false);
}

/** Refuses changes to a finished tournament, as its results have been published. */
export function requireRunning(tournament: Tournament): void {
  if (isClosed(tournament)) throw new Refusal(409, 'This tournament is over.');
}

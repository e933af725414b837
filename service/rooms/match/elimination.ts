import type { GamePlayer, GameState } from '#shared/api/game-state';
import { hasHeroes } from '#shared/games/has-heroes';
import { MINUTE_MS } from '#shared/lib/dates';
import { type CommandTable, isBeingPlayed } from './commands';
import type { Match } from './match';
import { passTurn } from './pass-turn';
import { dropProposalsTo } from './proposal-queue';

const ELIMINATION_ANSWER_MS = MINUTE_MS;

/**
 * Only in games with heroes does zero health eliminate a player. In card games players declare the result themselves,
 * as some count up from 0.
 */
const isDown = ({ gameType }: GameState, { health, isEliminated }: GamePlayer) =>
  hasHeroes(gameType) && health <= 0 && !isEliminated;

/** Asks the next player without health to confirm that they are eliminated. */
export function askForElimination(match: Match): void {
  const { state, elimination } = match;
  const fallen = state.players.find((player) => isDown(state, player));
  if (!fallen || elimination || !isBeingPlayed(state)) return;
  const lastHit = state.healthChangeLog.findLast(
    ({ type, targetId }) => type === 'damage' && targetId === fallen.id,
  );
  const finisher = match.seatOf(lastHit?.changedBy ?? '') ?? match.rivalOf(fallen) ?? fallen;
  match.elimination = {
    eliminatedId: fallen.id,
    eliminatedName: fallen.displayName,
    eliminatedBy: finisher.id,
    eliminatedByName: finisher.displayName,
  };
  awaitElimination(match);
}

/**
 * Starts the time limit for the player's answer. It doesn't run while the player is disconnected, or the match would
 * end before their time to return is over.
 */
export function awaitElimination(match: Match): void {
  if (!match.elimination) return;
  const { expiresAt, ...question } = match.elimination;
  const isThere = match.seatOf(question.eliminatedId)?.isConnected;
  match.elimination = isThere ? { ...question, expiresAt: match.now() + ELIMINATION_ANSWER_MS } : question;
  match.everybody().emit('game:elimination_pending', match.elimination);
  match.stopCountdown('elimination');
  if (!isThere) return;
  match.countDown('elimination', ELIMINATION_ANSWER_MS, () => {
    match.everybody().emit('game:result_unconfirmed', { reason: 'elimination_unconfirmed' });
    match.finish(null, 'unconfirmed');
  });
}

/** The player with the most health of each side that isn't eliminated. */
export function sidesStanding(players: readonly GamePlayer[]): GamePlayer[] {
  const standing = players
    .filter(({ isEliminated }) => !isEliminated)
    .sort((one, other) => one.health - other.health);
  // A Map keeps the last entry for a key, which is the one with the most health.
  return [...new Map(standing.map((player) => [player.team ?? player.id, player])).values()];
}

/** Ends the match when only one side is left. If its best player has no health either, that player is asked first. */
function settle(match: Match): void {
  const { players, activePlayerIndex } = match.state;
  const [winner, ...others] = sidesStanding(players);
  if (!winner || (others.length === 0 && !isDown(match.state, winner))) {
    match.finish(winner?.id ?? null);
    return;
  }
  if (players[activePlayerIndex]?.isEliminated) passTurn(match);
  match.tellState();
  askForElimination(match);
}

/** Eliminates the player. The match continues while several sides are left. */
export function eliminate(match: Match, fallen: GamePlayer): void {
  if (match.elimination?.eliminatedId === fallen.id) match.stopElimination();
  fallen.isEliminated = true;
  match.note('elimination', fallen.id);
  dropProposalsTo(match, fallen.id);
  settle(match);
}

/** The open question, if the sender may answer it: the player concerned, or a host who isn't playing. */
function eliminationOf(match: Match, sender: Pick<GamePlayer, 'id'>) {
  const { elimination } = match;
  const mayAnswer = sender.id === elimination?.eliminatedId || match.isWatchingHost(sender.id);
  return mayAnswer ? elimination : null;
}

export const eliminationCommands: CommandTable = {
  'game:confirm_elimination'(match, sender) {
    const elimination = eliminationOf(match, sender);
    const fallen = match.seatOf(elimination?.eliminatedId ?? '');
    if (fallen) eliminate(match, fallen);
  },

  'game:cancel_elimination'(match, sender) {
    const elimination = eliminationOf(match, sender);
    const risen = match.seatOf(elimination?.eliminatedId ?? '');
    if (!risen) return;
    match.stopElimination();
    match.change(risen, risen, 'heal', 1);
    settle(match);
  },
};

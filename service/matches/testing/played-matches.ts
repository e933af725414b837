/*
 * Builds finished matches for tests, with one winner and any number of losers, in which single
 * fields can be replaced.
 */
import type { PlayerRecord } from '#shared/api/players';
import { COMBAT_FIGURES, type Combat, type PlayedMatch } from '../played-match';

/** Forty damage dealt and received; all other figures are 0. */
const combat = {
  ...(Object.fromEntries(COMBAT_FIGURES.map((figure) => [figure, 0])) as Combat),
  damageDealt: 40,
  damageReceived: 40,
};

/** A match of Dice Throne that the first player has won. */
export function playedMatch(
  id: string,
  [winner, ...losers]: readonly PlayerRecord[],
  fields: Partial<PlayedMatch> = {},
): PlayedMatch {
  const seat = { pick: 'monk', deck: null, finalHealth: 12, combat } as const;
  // By default the match began 30 minutes ago and, lasting 20, ended 10 minutes ago. A given
  // startedAt moves the end along, unless endedAt is given too, as the fields are applied last.
  const startedAt = fields.startedAt ?? Date.now() - 1_800_000;
  return {
    id,
    gameType: 'DICE_THRONE',
    surface: 'online',
    isRanked: true,
    mode: '1v1',
    formatId: null,
    bans: null,
    brought: [],
    tournament: null,
    startedAt,
    endedAt: startedAt + 1_200_000,
    seats: [
      ...(winner ? [{ ...seat, player: winner, result: 'WIN' as const }] : []),
      ...losers.map((player) => ({ ...seat, player, result: 'LOSS' as const, finalHealth: 0 })),
    ],
    ...fields,
  };
}

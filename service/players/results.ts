import type { PlayerRecord } from '#shared/api/players';
import type { GameType } from '#shared/games/game-types';
import type { ProfileSurface } from '#shared/stats/surface-stats';
import type { WinLossCounts } from '#shared/stats/win-rate';
import type { Ground } from '../core/family';
import { players } from './players';

type ResultsOfGame = Readonly<Record<ProfileSurface, WinLossCounts>>;
export type Results = Readonly<Partial<Record<GameType, ResultsOfGame>>>;

const counts = (gamesPlayed: number, wins: number, losses = gamesPlayed - wins): WinLossCounts => ({
  gamesPlayed,
  wins,
  losses,
});
const NONE = counts(0, 0);

export function totalOf(results: Iterable<WinLossCounts>): WinLossCounts {
  let total = NONE;
  for (const { gamesPlayed, wins, losses } of results) {
    total = counts(total.gamesPlayed + gamesPlayed, total.wins + wins, total.losses + losses);
  }
  return total;
}

/** How the games of the made-up players went. */
export function results({ use }: Ground) {
  const { cast } = use(players);
  const table = new Map<PlayerRecord, Results>([
    [
      cast.juniper,
      {
        DICE_THRONE: { online: counts(40, 26, 13), throne_room: counts(9, 6), casual: counts(5, 3) },
        MTG: { online: counts(7, 3, 3), throne_room: NONE, casual: NONE },
      },
    ],
    [
      cast.otto,
      {
        DICE_THRONE: { online: counts(102, 63), throne_room: counts(21, 12), casual: NONE },
        UNMATCHED: { online: NONE, throne_room: counts(17, 8), casual: NONE },
      },
    ],
    [
      cast.wren,
      {
        MTG: { online: counts(88, 57, 30), throne_room: counts(12, 9), casual: counts(3, 1) },
        LORCANA: { online: counts(41, 19), throne_room: NONE, casual: counts(2, 2) },
        POKEMON_TCG: { online: counts(6, 2), throne_room: NONE, casual: NONE },
      },
    ],
    [cast.pim, { DICE_THRONE: { online: counts(44, 3), throne_room: NONE, casual: NONE } }],
  ]);
  return { resultsOf: (player: PlayerRecord): Results => table.get(player) ?? {} };
}

import type { WinLossCounts } from '#shared/stats/win-rate';

/** GET `/api/stats/<player id>` */
export interface PlayerStatsSummary {
  player: { eloRating: number | null };
  /** Of all games together. */
  combined: WinLossCounts;
}

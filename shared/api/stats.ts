import { number, orNull, type Read, record } from '#shared/lib/reading';

/** GET `/api/stats/<player id>` */
export const PlayerStatsSummary = record({
  player: record({ eloRating: orNull(number) }),
  /** Of all games together. */
  combined: record({ gamesPlayed: number, wins: number, losses: number }),
});
export type PlayerStatsSummary = Read<typeof PlayerStatsSummary>;

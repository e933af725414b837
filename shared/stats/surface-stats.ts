/*
 * Maps the fixed list of surfaces to display rows, so the order and number of rows don't depend on
 * the data.
 */
import { type WinLossCounts, winRatePct } from './win-rate';

/** The categories of games on a profile. */
export const PROFILE_SURFACES = [
  { surface: 'online', label: 'Online' },
  { surface: 'throne_room', label: 'In Person' },
  { surface: 'casual', label: 'Casual' },
] as const;

export type ProfileSurface = (typeof PROFILE_SURFACES)[number]['surface'];

export type StatsBySurface = Partial<Record<ProfileSurface, Partial<WinLossCounts>>>;

export function surfaceStatRows(bySurface: StatsBySurface | null | undefined) {
  return PROFILE_SURFACES.map(({ surface, label }) => {
    // Missing surfaces and counts become 0 here, before the rate is calculated.
    const { gamesPlayed: games = 0, wins = 0, losses = 0 } = bySurface?.[surface] ?? {};
    const winRate = winRatePct({ gamesPlayed: games, wins });
    // `winRate` stays null without games, while `pct` is then 0 for uses that need a number.
    return { surface, label, games, wins, losses, winRate, pct: winRate ?? 0 };
  });
}

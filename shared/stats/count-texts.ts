import { groupDigits } from '#shared/lib/numbers';

/** Which rows of a long list a page shows, or null when that cannot be said. */
export function showingRangeText(
  offset: number,
  count: number,
  total: number | null | undefined,
  noun = 'players',
): string | null {
  if (total == null || !Number.isFinite(total) || count <= 0) return null;
  const range = `${groupDigits(offset + 1)}–${groupDigits(offset + count)}`;
  return `Showing ${range} of ${groupDigits(total)} ${noun}`;
}

interface PlayedGames {
  gamesPlayed?: number;
}

/** How many games a player played in person, in tournaments and outside them. */
export function statsPlayedSummary({
  throneRoom,
  playNow,
}: {
  throneRoom?: PlayedGames;
  playNow?: PlayedGames;
}): string {
  return [
    { played: throneRoom?.gamesPlayed ?? 0, where: 'tournament' },
    { played: playNow?.gamesPlayed ?? 0, where: 'play now' },
  ]
    .filter(({ played }) => played > 0)
    .map(({ played, where }) => `${groupDigits(played)} ${where}`)
    .join(' · ');
}

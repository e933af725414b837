import { groupDigits } from '#shared/lib/numbers';

/** The range of rows on a page, such as "1–25 of 80", or null if it is unknown. */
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

/** For example "12 tournament · 3 play now". Kinds without games are omitted. */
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

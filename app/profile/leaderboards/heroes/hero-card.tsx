/*
 * Fills the tall card for one hero with the win rate, the record and a bar for the number of
 * games. The bar compares heroes with each other: with mostPicks at 120, a hero with 30 picks
 * fills a quarter of it. A hero without picks gets an empty bar.
 */
import type { HeroStats } from '#shared/api/leaderboard';
import { countText } from '#shared/lib/texts';
import { winRateColor } from '../../pieces/win-rate-tones';
import { HeroTallCard } from '../kit/hero-tall-card';
import { ShareBar } from '../kit/share-bar';

interface HeroCardProps {
  hero: HeroStats;
  rank: number;
  /** The highest number of picks of all heroes, for the length of the bar. */
  mostPicks: number;
}

export function HeroCard({ hero, rank, mostPicks }: HeroCardProps) {
  const { characterSlug, characterName, picks, wins, losses, winRate } = hero;
  return (
    <HeroTallCard
      slug={characterSlug}
      name={characterName}
      rank={rank}
      figure={<span style={{ color: winRateColor(wins, losses) }}>{winRate}%</span>}
    >
      <span>
        {wins}–{losses} · {countText(picks, 'game')}
      </span>
      <ShareBar parts={[{ value: picks, color: 'var(--cyan)' }]} of={mostPicks} />
    </HeroTallCard>
  );
}

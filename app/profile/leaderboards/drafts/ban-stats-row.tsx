/*
 * Renders the table row of one banned hero, with the total, the ban rate and a bar split into bans
 * in person and online.
 */
import { Link } from 'react-router';
import type { BanStats } from '#shared/api/leaderboard';
import type { RankedBanRow } from '#shared/stats/ban-stats';
import { HeroPortrait } from '../../../content/heroes/portraits/hero-portrait';
import { heroPath } from '../kit/hero-tall-card';
import { ShareBar } from '../kit/share-bar';
import { splitParts } from './ban-split';

interface BanStatsRowProps {
  row: RankedBanRow<BanStats['heroes'][number]>;
  /** The highest number of bans in the table, for the length of the bar. */
  most: number;
  /**
   * False if the number of drafts is unknown. The rate cell then shows a dash, as `banRate` has no
   * meaning without it.
   */
  hasRate: boolean;
}

export function BanStatsRow({ row, most, hasRate }: BanStatsRowProps) {
  const { slug, name, rank, total, banRate, inPerson, online } = row;
  // The scale of the bar is at least 1, so it is never zero, and at least the row's own `total`,
  // even if `most` is lower. The portrait gets an empty name because the name follows as text in
  // the same link.
  return (
    <tr>
      <td>#{rank}</td>
      <td>
        <Link to={heroPath(slug)}>
          <HeroPortrait slug={slug} name="" variant="mask" />
          {name}
        </Link>
      </td>
      <td className="is-number">
        <strong>{total}</strong>
      </td>
      <td className="is-number">{hasRate ? `${banRate}%` : '—'}</td>
      <td>
        <ShareBar parts={splitParts(row)} of={Math.max(1, most, total)} />
        {inPerson} / {online}
      </td>
    </tr>
  );
}

import type { ReactNode } from 'react';
import { Link } from 'react-router';
import { HeroPortrait } from '../../../content/heroes/portraits/hero-portrait';
import './hero-tall-card.css';

/** What everybody does with one hero. */
export const heroPath = (slug: string) => `/leaderboard/heroes/${encodeURIComponent(slug)}`;

interface HeroTallCardProps {
  slug: string;
  name: string;
  /** In the order that is shown. */
  rank: number;
  /** What the heroes are compared by, at the upper right. */
  figure: ReactNode;
  /** Stands below the name. */
  children: ReactNode;
}

/** A hero with their figures over their portrait; leads to all that is known of them. */
export function HeroTallCard({ slug, name, rank, figure, children }: HeroTallCardProps) {
  return (
    <li>
      <Link to={heroPath(slug)} className="qlmr-tall-hero" data-theme="dark">
        <HeroPortrait slug={slug} name="" />
        <span className="qlmr-tall-hero__rank">#{rank}</span>
        <span className="qlmr-tall-hero__figure">{figure}</span>
        <span className="qlmr-tall-hero__text">
          <strong>{name}</strong>
          {children}
        </span>
      </Link>
    </li>
  );
}

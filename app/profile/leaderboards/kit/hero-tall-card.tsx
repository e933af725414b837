import { type ReactNode, useRef } from 'react';
import { Link } from 'react-router';
import { HeroPortrait } from '../../../content/heroes/portraits/hero-portrait';
import { useDrawnNearby } from '../../../core/dom/use-drawn-nearby';
import './hero-tall-card.css';

/** What everybody does with one hero. */
export const heroPath = (slug: string) => `/leaderboard/heroes/${encodeURIComponent(slug)}`;

/** As many as a window shows at most before it is scrolled. The others can wait until the page is there. */
const DRAWN_AT_ONCE = 16;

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
  const place = useRef<HTMLLIElement>(null);
  const isDrawn = useDrawnNearby(place, rank <= DRAWN_AT_ONCE);
  return (
    <li ref={place}>
      {isDrawn && (
        <Link to={heroPath(slug)} className="qlmr-tall-hero" data-theme="dark">
          <HeroPortrait slug={slug} name="" />
          <span className="qlmr-tall-hero__rank">#{rank}</span>
          <span className="qlmr-tall-hero__figure">{figure}</span>
          <span className="qlmr-tall-hero__text">
            <strong>{name}</strong>
            {children}
          </span>
        </Link>
      )}
    </li>
  );
}

import { type ReactNode, useRef } from 'react';
import { Link } from 'react-router';
import { HeroPortrait } from '../../../content/heroes/portraits/hero-portrait';
import { useDrawnNearby } from '../../../core/dom/use-drawn-nearby';
import './hero-tall-card.css';

/** The path of a hero's statistics. */
export const heroPath = (slug: string) => `/leaderboard/heroes/${encodeURIComponent(slug)}`;

/**
 * The maximum number of cards that fit into a window. The others are rendered when they are about to be scrolled into
 * view.
 */
const DRAWN_AT_ONCE = 16;

interface HeroTallCardProps {
  slug: string;
  name: string;
  /** The position in the visible list. */
  rank: number;
  /** The value by which the heroes are sorted, shown at the upper right. */
  figure: ReactNode;
  /** Shown below the name. */
  children: ReactNode;
}

/** A hero's portrait with their figures. Links to the hero's statistics. */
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

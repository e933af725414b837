import { useRef } from 'react';
import { classNames } from '#shared/lib/class-names';
import { winRateClass } from '#shared/stats/win-rate';
import { useDrawnNearby } from '../../../core/dom/use-drawn-nearby';
import { HeroPortrait } from './hero-portrait';
import './hero-strip.css';

interface HeroWinLoss {
  slug: string;
  name: string;
  wins: number;
  /** Null if the losses are unknown. */
  losses: number | null;
}

interface HeroStripProps {
  characters: readonly HeroWinLoss[];
  size?: 'md' | 'sm';
  /** Set to false in a long list: the heroes are rendered when they are about to be scrolled into view. */
  isWanted?: boolean;
}

/** A row of heroes with their wins and losses. */
export function HeroStrip({ characters, size = 'md', isWanted = true }: HeroStripProps) {
  const strip = useRef<HTMLDivElement>(null);
  const isDrawn = useDrawnNearby(strip, isWanted);
  return (
    <div ref={strip} className={classNames('qlmr-hero-strip', size === 'sm' && 'sm')}>
      {characters.length === 0 && <span className="empty">no heroes recorded</span>}
      {characters.map((hero) => (
        <HeroRecord key={hero.slug} {...hero} isDrawn={isDrawn} />
      ))}
    </div>
  );
}

function HeroRecord({ slug, name, wins, losses, isDrawn }: HeroWinLoss & { isDrawn: boolean }) {
  return (
    <span className="h" title={`${name} · ${wins}W${losses === null ? '' : ` ${losses}L`}`}>
      {isDrawn && (
        <>
          <HeroPortrait slug={slug} name={name} />
          <span className="cap" data-theme="dark">
            <span className="hn">{name}</span>
            <span className={classNames('rec', losses === null ? 'even' : winRateClass(wins, losses))}>
              {losses === null ? `${wins}W` : `${wins}–${losses}`}
            </span>
          </span>
        </>
      )}
    </span>
  );
}

import { classNames } from '#shared/lib/class-names';
import { winRateClass } from '#shared/stats/win-rate';
import { HeroPortrait } from './hero-portrait';
import './hero-strip.css';

interface HeroWinLoss {
  slug: string;
  name: string;
  wins: number;
  /** Null when the source keeps no losses. */
  losses: number | null;
}

interface HeroStripProps {
  characters: readonly HeroWinLoss[];
  size?: 'md' | 'sm';
}

export function HeroStrip({ characters, size = 'md' }: HeroStripProps) {
  return (
    <div className={classNames('qlmr-hero-strip', size === 'sm' && 'sm')}>
      {characters.length === 0 && <span className="empty">no heroes recorded</span>}
      {characters.map((hero) => (
        <HeroRecord key={hero.slug} {...hero} />
      ))}
    </div>
  );
}

function HeroRecord({ slug, name, wins, losses }: HeroWinLoss) {
  return (
    <span className="h" title={`${name} · ${wins}W${losses === null ? '' : ` ${losses}L`}`}>
      <HeroPortrait slug={slug} name={name} />
      <span className="cap" data-theme="dark">
        <span className="hn">{name}</span>
        <span className={classNames('rec', losses === null ? 'even' : winRateClass(wins, losses))}>
          {losses === null ? `${wins}W` : `${wins}–${losses}`}
        </span>
      </span>
    </span>
  );
}

import type { GamePlayer } from '#shared/api/game-state';
import { classNames } from '#shared/lib/class-names';
import { HeroPortrait } from '../../content/heroes/portraits/hero-portrait';
import { useHeroBySlug } from '../../play/roster/heroes';
import type { PlannedEffects } from '../duel/duel-commands';
import { HeroAbilityPanel } from '../duel/hero-ability-panel';
import './hero-standing.css';

interface HeroStandingProps {
  player: GamePlayer;
  accent: 'cyan' | 'magenta';
  /** Receives the effects of an ability that the player uses. Only passed for the player's own hero. */
  onPlan?: (effects: PlannedEffects) => void;
}

/** A player's hero with their health, combat points and abilities. */
export function HeroStanding({ player, accent, onPlan }: HeroStandingProps) {
  const { characterId: slug = '', isEliminated, health, cp } = player;
  const listed = useHeroBySlug().get(slug);
  return (
    <>
      {slug && <HeroPortrait slug={slug} name="" className="qlmr-hero-standing__portrait" />}
      <div className="qlmr-hero-standing">
        {slug && (
          <>
            <strong>{listed?.name ?? slug}</strong>
            <span>{listed?.set}</span>
          </>
        )}
        <span className={classNames('qlmr-hero-standing__health', isEliminated && 'is-out')}>
          {health} HP
        </span>
        <span className="qlmr-hero-standing__cp">{cp} CP</span>
      </div>
      {slug && <HeroAbilityPanel {...{ slug, accent, onPlan }} />}
    </>
  );
}

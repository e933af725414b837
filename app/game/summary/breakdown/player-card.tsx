/*
 * Shows one player's result: portrait, name, final health and, if the combat was logged, totals.
 * Damage and healing are summed from the shared timeline, while the ultimates are counted in the
 * raw log. For a match without such a log the totals are left out rather than shown as 0.
 */
import type { HealthChange } from '#shared/api/game-state';
import { classNames } from '#shared/lib/class-names';
import { HeroPortrait } from '../../../content/heroes/portraits/hero-portrait';
import { styleVariables } from '../../../core/kit/style-variables';
import { useHeroNames } from '../../../play/roster/heroes';
import { amountOf, eventsOf, type HealthTimelineEvent, ultimatesOf } from './health-events';
import { SeatName } from './seat-name';
import type { Seat } from './seats';

interface PlayerCardProps {
  seat: Seat;
  events: readonly HealthTimelineEvent[];
  /**
   * Needed beside `events` because the timeline doesn't keep `changedBy`, which tells who caused a
   * change.
   */
  log: readonly HealthChange[];
  /** See `isCombatLogged`. */
  isLogged: boolean;
}

/** A player's final health and totals. */
export function PlayerCard({ seat, events, log, isLogged }: PlayerCardProps) {
  // A seat without a hero gets neither portrait nor hero name. The portrait's own name is left
  // blank because the hero is named in text beside it.
  const { id, hero, color, finalHealth, maxHealth, isWinner } = seat;
  // Counts what this player did, unlike the other totals, which count what happened to them. An
  // ultimate of 42 from Ada to Bea adds 1 to Ada's ultimates and 42 to Bea's damage taken.
  const ultimates = ultimatesOf(log, id);
  // Maps the hero's slug to a readable name. If there is no entry for it, the slug itself is
  // shown.
  const heroNames = useHeroNames();
  return (
    <section
      className={classNames('qlmr-breakdown__player', isWinner && 'is-winner')}
      style={styleVariables({ '--side': color })}
    >
      <header>
        {hero && <HeroPortrait slug={hero} name="" className="qlmr-breakdown__hero" />}
        <div>
          <h2>
            <SeatName seat={seat} />
          </h2>
          {hero && <p>{heroNames.get(hero) ?? hero}</p>}
        </div>
        {isWinner && <span className="qlmr-badge qlmr-badge--gold">WINNER</span>}
      </header>
      <dl>
        <div>
          <dt>Final HP</dt>
          <dd className={finalHealth > 0 ? 'is-up' : 'is-out'}>
            {finalHealth}/{maxHealth}
          </dd>
        </div>
        {isLogged && (
          <>
            <div>
              <dt>Dmg Taken</dt>
              <dd>{amountOf(eventsOf(events, 'damage', id))}</dd>
            </div>
            <div>
              <dt>Healed</dt>
              <dd>{amountOf(eventsOf(events, 'heal', id))}</dd>
            </div>
            <div>
              <dt>Ultimates</dt>
              <dd>
                {ultimates > 0 ? <span className="qlmr-badge qlmr-badge--gold">★ {ultimates}</span> : 0}
              </dd>
            </div>
          </>
        )}
      </dl>
    </section>
  );
}

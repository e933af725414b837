/*
 * Draws the figures of a card as a row of chips, with a star in place of the label for levels.
 */
import type { StatPill } from '#shared/cards/stat-pills';
import { classNames } from '#shared/lib/class-names';
import './stat-badges.css';

interface StatBadgesProps {
  badges: readonly StatPill[];
  isFull: boolean;
}

/** The figures of a card. */
export function StatBadges({ badges, isFull }: StatBadgesProps) {
  // If `pips` is above zero, that many diamonds replace the value, which stays available as their
  // label. `kind` is the key, so it can occur once per card.
  return (
    <p className={classNames('qlmr-stats', isFull && 'qlmr-stats--full')}>
      {badges.map(({ label, value, kind, pips }) => (
        <span key={kind} className="qlmr-stats__chip">
          <small>{kind === 'level' ? '★' : label}</small>
          {pips > 0 ? (
            <span role="img" aria-label={value}>
              {'◆'.repeat(pips)}
            </span>
          ) : (
            value
          )}
        </span>
      ))}
    </p>
  );
}

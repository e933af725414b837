/*
 * Lists the final health of each seat as a bar with the numbers beside it, and marks the winners.
 */
import { classNames } from '#shared/lib/class-names';
import { exactPctOf } from '#shared/stats/measures';
import { SeatName } from './seat-name';
import type { Seat } from './seats';

/**
 * Each bar is measured against the player's own maximum, not against the other players: 25 of 50
 * HP and 50 of 100 HP are equally long.
 */
export function FinalHealth({ seats }: { seats: readonly Seat[] }) {
  return (
    <ul className="qlmr-breakdown__bars">
      {seats.map(({ id, name, finalHealth, maxHealth, isWinner }) => (
        <li key={id}>
          <SeatName seat={{ id, name }} />
          <span className="qlmr-breakdown__bar">
            <i
              className={classNames('is-health', finalHealth <= 0 && 'is-out', isWinner && 'is-winner')}
              style={{ width: `${exactPctOf(finalHealth, maxHealth)}%` }}
            />
          </span>
          <strong>
            {finalHealth} / {maxHealth} HP
            {isWinner && <span className="qlmr-badge qlmr-badge--gold">WINNER</span>}
          </strong>
        </li>
      ))}
    </ul>
  );
}

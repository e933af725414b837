import { classNames } from '#shared/lib/class-names';
import './health-figure.css';

interface HealthFigureProps {
  /** "you" for the player's own. */
  whose: string;
  value: number;
  isOut: boolean | undefined;
}

/** How a player stands, to be read from across the table. */
export function HealthFigure({ whose, value, isOut }: HealthFigureProps) {
  return (
    <output className={classNames('qlmr-health-figure', isOut && 'is-out')} aria-label={`Health of ${whose}`}>
      {value}
    </output>
  );
}

import { classNames } from '#shared/lib/class-names';
import './health-figure.css';

interface HealthFigureProps {
  /** The player's name for the accessible label, or "you". */
  whose: string;
  value: number;
  isOut: boolean | undefined;
}

/** A player's health in large digits. */
export function HealthFigure({ whose, value, isOut }: HealthFigureProps) {
  return (
    <output className={classNames('qlmr-health-figure', isOut && 'is-out')} aria-label={`Health of ${whose}`}>
      {value}
    </output>
  );
}

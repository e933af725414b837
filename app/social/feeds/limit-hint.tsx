import { classNames } from '#shared/lib/class-names';
import './limit-hint.css';

/** The number of typed characters and the limit. */
export function LimitHint({ text, max }: { text: string; max: number }) {
  return (
    <span className={classNames('qlmr-limit-hint', text.length > max && 'is-over')}>
      {text.length}/{max}
    </span>
  );
}

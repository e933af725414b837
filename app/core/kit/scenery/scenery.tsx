import { useDeferredValue } from 'react';
import { SparkleField } from '../banner/sparkle-field';
import './scenery.css';

/** The background picture of the page. It is rendered after the page itself, to keep the first paint fast. */
export function Scenery() {
  const isDue = useDeferredValue(true, false);
  if (!isDue) return null;
  return (
    <div className="qlmr-scenery" aria-hidden="true">
      <div className="qlmr-scenery__lattice" />
      <div className="qlmr-scenery__pixels" />
      <SparkleField count={14} className="qlmr-scenery__sparkles" />
    </div>
  );
}

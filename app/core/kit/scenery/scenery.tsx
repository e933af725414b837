import { useDeferredValue } from 'react';
import { SparkleField } from '../banner/sparkle-field';
import './scenery.css';

/** What lies behind the page. It comes once the page itself has been drawn. */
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

/*
 * Draws a burst of rays, a star with a bell and the name of the player who pinged. The shapes are
 * fixed, and only the name and the key depend on the ping.
 */
import type { PingNotice } from '#shared/api/game-events';
import { styleVariables } from '../../core/kit/style-variables';
import { starburstPoints } from '../effects/starburst-points';
import './ping-overlay.css';

/**
 * Twelve rays, 30 degrees apart, fill the circle. Each starts 30 ms after the one before: ray 0 at
 * 0deg after 400 ms, ray 11 at 330deg after 730 ms. Changing the count means changing the angle
 * step too.
 */
const RAYS = Array.from({ length: 12 }, (_, index) => index);

/**
 * Computed once on loading, since the star is the same for every ping.
 */
const STAR = starburstPoints(0, 0, 48, 33, 8);

/** An animated notice over the parent element, shown when another player pings. */
export function PingOverlay({ ping }: { ping: PingNotice }) {
  return (
    // The key restarts the animation for each new ping.
    <div key={ping.timestamp} className="qlmr-ping" role="status">
      <div className="qlmr-ping__burst">
        {RAYS.map((ray) => (
          <span
            key={ray}
            className="qlmr-ping__ray"
            style={styleVariables({ '--angle': `${ray * 30}deg`, '--delay': `${400 + ray * 30}ms` })}
          />
        ))}
        <svg className="qlmr-ping__star" aria-hidden="true" viewBox="-50 -50 100 100">
          <polygon points={STAR} />
          <g className="qlmr-ping__bell">
            <path d="M-15 10h30c-4-4-5-9-5-14a10 10 0 0 0-20 0c0 5-1 10-5 14zM-4 15h8" />
          </g>
        </svg>
      </div>
      <strong className="qlmr-ping__word">DING!</strong>
      <span className="qlmr-ping__from">{ping.fromName} pinged you!</span>
    </div>
  );
}

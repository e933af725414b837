/*
 * Defines for each heal colour how many particles there are, their outline and how they fly. `fly`
 * is called once per particle with its index and returns strings ready for use as CSS values.
 * Three families draw random paths and ignore the index, while the yellow one is computed entirely
 * from it.
 */
import { randomBetween } from '#shared/lib/numbers';
import type { HealColor } from '#shared/profile/cosmetics';

/**
 * The path of one particle, as custom properties for heal-burst.css. Lengths are relative to the centre, to the right
 * and down.
 */
type Flight = {
  '--from': string;
  '--to': string;
  '--scale-from': string;
  '--scale-mid': string;
  '--scale-to': string;
  '--duration': string;
  '--delay': string;
  /** The rotation during the flight. */
  '--tilt'?: string;
  /** The position on a circle around the centre. */
  '--angle'?: string;
};

interface ParticleFamily {
  count: number;
  /** SVG path in a viewBox of 24x24. */
  outline: string;
  /**
   * `index` runs from 0 to `count` - 1.
   */
  fly(index: number): Flight;
}

/**
 * A random offset to either side of the centre: `upTo(30)` lies between -30 and 30.
 */
const upTo = (reach: number) => randomBetween(-reach, reach);
const point = (x: number, y: number) => `${x}px ${y}px`;
const seconds = (from: number, to: number) => `${randomBetween(from, to)}s`;

/**
 * Used both as the number of yellow particles and to divide the circle, so that the rays stay
 * evenly spread if it changes.
 */
const RAYS = 7;

export const HEAL_PARTICLES: Readonly<Record<HealColor, ParticleFamily>> = {
  green: {
    count: 8,
    outline: 'M12 4a8 8 0 0 1 0 16a8 8 0 0 1 0-16z',
    // Rises: y points down, so each particle starts 30px below the centre and ends 100 to 180px
    // above it, drifting sideways.
    fly: () => ({
      '--from': point(upTo(30), 30),
      '--to': point(upTo(100), -randomBetween(100, 180)),
      '--scale-from': '0',
      '--scale-mid': '1.2',
      '--scale-to': '0',
      '--duration': seconds(0.8, 1.2),
      '--delay': seconds(0, 0.3),
    }),
  },
  blue: {
    count: 10,
    outline: 'M12 1c4 6 7 9 7 14a7 7 0 0 1-14 0c0-5 3-8 7-14z',
    // Falls straight down: start and end share one `x`, which is why it is drawn beforehand.
    fly() {
      const x = upTo(120);
      return {
        '--from': point(x, -randomBetween(120, 180)),
        '--to': point(x, randomBetween(80, 140)),
        '--scale-from': '0.5',
        '--scale-mid': '1.2',
        '--scale-to': '0.3',
        '--duration': seconds(0.7, 1.1),
        '--delay': seconds(0, 0.5),
      };
    },
  },
  yellow: {
    count: RAYS,
    outline: 'M12 0l2 24h-4z',
    // The rays stay at the centre, growing and shrinking in turn around the circle. Ray 2 starts
    // after 0.16s at about 103 degrees (2 * 360 / 7).
    fly: (index) => ({
      '--from': point(0, 0),
      '--to': point(0, 0),
      '--scale-from': '1',
      '--scale-mid': '1.5',
      '--scale-to': '1',
      '--duration': '0.8s',
      '--delay': `${index * 0.08}s`,
      '--angle': `${(index * 360) / RAYS}deg`,
    }),
  },
  pink: {
    count: 8,
    outline: 'M12 21C5 15 2 12 2 8a5 5 0 0 1 10-2a5 5 0 0 1 10 2c0 4-3 7-10 13z',
    // Rises like the green family but higher, with a random peak size and a tilt of up to 40
    // degrees either way.
    fly: () => ({
      '--from': point(upTo(40), 40),
      '--to': point(upTo(100), -randomBetween(120, 200)),
      '--scale-from': '0',
      '--scale-mid': `${randomBetween(1, 1.5)}`,
      '--scale-to': '0',
      '--duration': seconds(1, 1.3),
      '--delay': seconds(0, 0.4),
      '--tilt': `${upTo(40)}deg`,
    }),
  },
};

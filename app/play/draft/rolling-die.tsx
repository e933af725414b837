/*
 * Animates a die that rolls until its result is known and then comes to rest on it. An interval
 * changes the face, a timeout ends the landing, and the stage becomes a class for the styles.
 */
import { useEffect, useState } from 'react';
import { classNames } from '#shared/lib/class-names';
import './draft.css';
import './rolling-die.css';

/**
 * A known result appears on the 12th tick, after 12 × 80 = 960 ms, and the stage is done 400 ms
 * later.
 */
const TICK_MS = 80;
const TICKS = 12;
const LANDING_MS = 400;

const [LOW, MIDDLE, HIGH] = [28, 50, 72];
const CORNERS = [
  [LOW, LOW],
  [HIGH, LOW],
  [LOW, HIGH],
  [HIGH, HIGH],
];
const CENTRE = [MIDDLE, MIDDLE];

const PIPS: Readonly<Record<number, readonly (readonly number[])[]>> = {
  1: [CENTRE],
  2: [
    [LOW, LOW],
    [HIGH, HIGH],
  ],
  3: [[LOW, LOW], CENTRE, [HIGH, HIGH]],
  4: CORNERS,
  5: [...CORNERS, CENTRE],
  6: [...CORNERS, [LOW, MIDDLE], [HIGH, MIDDLE]],
};

/**
 * A value outside 1 to 6 is drawn with one pip, but its label still names the value.
 */
export function DieFace({ value, size }: { value: number; size: number }) {
  return (
    <svg viewBox="0 0 100 100" width={size} height={size} role="img" aria-label={String(value)}>
      {(PIPS[value] ?? PIPS[1])?.map(([x, y]) => (
        <circle key={`${x} ${y}`} cx={x} cy={y} r="8" fill="currentColor" />
      ))}
    </svg>
  );
}

const anyFace = () => 1 + Math.floor(Math.random() * 6);

/** Shows random faces until the result is known, and for a moment afterwards. */
export function RollingDie({ result, isSelf }: { result: number | null; isSelf: boolean }) {
  const [face, setFace] = useState(1);
  const [stage, setStage] = useState<'rolling' | 'landing' | 'done'>('rolling');
  useEffect(() => {
    let ticks = 0;
    let landing: ReturnType<typeof setTimeout> | undefined;
    setStage('rolling');
    const ticking = setInterval(() => {
      ticks += 1;
      // When the result arrives, the effect starts again with ticks at 0, so even a late result
      // gets 11 more random faces first.
      if (result === null || ticks < TICKS) return setFace(anyFace());
      clearInterval(ticking);
      setFace(result);
      setStage('landing');
      landing = setTimeout(() => setStage('done'), LANDING_MS);
    }, TICK_MS);
    // Also runs when the result changes, so an old interval or landing can't disturb the new roll.
    return () => {
      clearInterval(ticking);
      clearTimeout(landing);
    };
  }, [result]);
  return (
    <span className={classNames('qlmr-draft__die', `is-${stage}`, isSelf && 'is-self')}>
      <DieFace value={face} size={64} />
    </span>
  );
}

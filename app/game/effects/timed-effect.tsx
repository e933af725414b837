import { usePresence } from 'motion/react';
import { type CSSProperties, type ReactNode, useEffect, useEffectEvent } from 'react';
import { classNames } from '#shared/lib/class-names';
import type { VfxEvent } from '../session/vfx-queue';
import './timed-effect.css';

export interface EffectProps {
  event: VfxEvent;
  /** Called once, when the effect has played. */
  onComplete: () => void;
}

interface TimedEffectProps {
  lifetime: number;
  onComplete: () => void;
  className: string;
  style?: CSSProperties;
  children: ReactNode;
}

/** As long as the style sheet takes to fade an effect out. */
const FADE_MS = 300;

/**
 * Plays for its lifetime, counted from when it is first drawn, and fades out when its event is gone. Timers tell the
 * end of both, since the animations of a minimised window stand still and effects would pile up in it.
 */
export function TimedEffect({ lifetime, onComplete, className, style, children }: TimedEffectProps) {
  const [isQueued, leave] = usePresence();
  const complete = useEffectEvent(onComplete);
  const remove = useEffectEvent(() => leave?.());

  useEffect(() => {
    const timer = setTimeout(() => complete(), lifetime);
    return () => clearTimeout(timer);
  }, [lifetime]);

  useEffect(() => {
    if (isQueued) return;
    const timer = setTimeout(() => remove(), FADE_MS);
    return () => clearTimeout(timer);
  }, [isQueued]);

  return (
    <div className={classNames('qlmr-vfx__effect', className, !isQueued && 'is-leaving')} style={style}>
      {children}
    </div>
  );
}

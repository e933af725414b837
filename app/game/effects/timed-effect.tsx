import { usePresence } from 'motion/react';
import { type CSSProperties, type ReactNode, useEffect, useEffectEvent } from 'react';
import { classNames } from '#shared/lib/class-names';
import type { VfxEvent } from '../session/vfx-queue';
import './timed-effect.css';

export interface EffectProps {
  event: VfxEvent;
  onComplete: () => void;
}

interface TimedEffectProps {
  lifetime: number;
  onComplete: () => void;
  className: string;
  style?: CSSProperties;
  children: ReactNode;
}

/** Must match the fade-out animation in the style sheet. */
const FADE_MS = 300;

/**
 * Calls `onComplete` after `lifetime` ms, and fades out once the event has left the queue. Uses timers instead of
 * animation events: in a minimised window animations pause, and effects would pile up.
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

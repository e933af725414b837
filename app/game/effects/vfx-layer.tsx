import { AnimatePresence } from 'motion/react';
import type { ComponentType } from 'react';
import { createPortal } from 'react-dom';
import { ownValue } from '#shared/lib/records';
import { useVfxQueue } from '../session/vfx-queue';
import { AbilityFlash } from './ability-flash';
import { DamageBurst } from './damage-burst';
import { HealBurst } from './heal-burst';
import { PhaseBanner } from './phase-banner';
import type { EffectProps } from './timed-effect';
import './vfx-layer.css';

/** Event type → component. */
const EFFECTS: Readonly<Record<string, ComponentType<EffectProps>>> = {
  damage: DamageBurst,
  heal: HealBurst,
  phase: PhaseBanner,
  ability: AbilityFlash,
};

/** Plays all queued effects at once over the whole window. Ignores pointer events. */
export function VfxLayer() {
  const queue = useVfxQueue((store) => store.queue);
  return createPortal(
    <div className="qlmr-vfx" aria-live="polite">
      <AnimatePresence>
        {queue.map((event) => {
          const Effect = ownValue(EFFECTS, event.type);
          const finish = () => useVfxQueue.getState().dequeue(event.id);
          return Effect && <Effect key={event.id} event={event} onComplete={finish} />;
        })}
      </AnimatePresence>
    </div>,
    // Rendered into `body`: an ancestor with `container-type` would confine the `position: fixed` layer to its own box.
    document.body,
  );
}

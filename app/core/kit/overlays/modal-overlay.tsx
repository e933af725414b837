import { MotionConfig, motion, useIsPresent } from 'motion/react';
import { type ReactNode, useRef } from 'react';
import { createPortal } from 'react-dom';
import { classNames } from '../class-names';
import { useEscape } from './use-escape';
import { type Step, useModalFocus, useModalKeys } from './use-modal';
import './modal-overlay.css';

interface ModalOverlayProps {
  onClose: () => void;
  /** Asked for the item before or after the shown one; what lies beyond the ends is the caller's to say. */
  onStep?: (step: Step) => void;
  position?: { index: number; count: number };
  ariaLabel: string;
  className?: string;
  children: ReactNode;
}

const FADE = { initial: { opacity: 0 }, animate: { opacity: 1 }, exit: { opacity: 0 } };
const RISE = { initial: { y: 16, scale: 0.98 }, animate: { y: 0, scale: 1 }, exit: { y: 8, scale: 0.99 } };

/**
 * The frame of every dialog. It is open as long as it is rendered; within an `AnimatePresence` it also fades out.
 */
export function ModalOverlay({
  onClose,
  onStep,
  position,
  ariaLabel,
  className,
  children,
}: ModalOverlayProps) {
  const dialog = useRef<HTMLDivElement>(null);
  const shown = useIsPresent();
  useModalFocus(dialog, shown);
  useModalKeys(dialog, shown, onStep);
  useEscape(shown, onClose);

  return createPortal(
    <MotionConfig
      skipAnimations={matchMedia('(prefers-reduced-motion: reduce)').matches}
      transition={{ duration: 0.18, ease: 'easeOut' }}
    >
      <motion.div
        className="qlmr-overlay"
        inert={!shown}
        onMouseDown={(event) => event.target === event.currentTarget && onClose()}
        {...FADE}
      >
        <motion.div
          ref={dialog}
          className={classNames('qlmr-overlay__dialog', className)}
          role="dialog"
          aria-modal="true"
          aria-label={ariaLabel}
          tabIndex={-1}
          {...RISE}
        >
          <button type="button" className="qlmr-overlay__close" aria-label="Close" onClick={onClose}>
            ×
          </button>
          {onStep && position && position.count > 1 && <Stepper {...position} onStep={onStep} />}
          <div className="qlmr-overlay__body">{children}</div>
        </motion.div>
      </motion.div>
    </MotionConfig>,
    document.body,
  );
}

interface StepperProps {
  index: number;
  count: number;
  onStep: (step: Step) => void;
}

function Stepper({ index, count, onStep }: StepperProps) {
  return (
    <div className="qlmr-overlay__stepper">
      <button
        type="button"
        className="qlmr-btn qlmr-btn--ghost qlmr-btn--sm"
        aria-label="Previous"
        onClick={() => onStep(-1)}
      >
        ‹ Prev
      </button>
      <span>
        {index + 1} / {count}
      </span>
      <button
        type="button"
        className="qlmr-btn qlmr-btn--ghost qlmr-btn--sm"
        aria-label="Next"
        onClick={() => onStep(1)}
      >
        Next ›
      </button>
    </div>
  );
}

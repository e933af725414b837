import {
  createContext,
  type MouseEvent,
  type ReactNode,
  useContext,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { createPortal } from 'react-dom';
import { classNames } from '#shared/lib/class-names';
import { useBack } from '../../dom/use-back';
import { useEscape } from '../../dom/use-escape';
import { useFadeOut } from '../../dom/use-fade-out';
import { ErrorBoundary } from '../../failures/error-boundary';
import { type AskToLeave, FormWithin } from './form-within';
import { type Step, useModalFocus, useModalKeys } from './use-modal';
import '#modules/kit/pieces/modal-overlay.css';

interface ModalOverlayProps {
  /** Without it, only buttons in the dialog can close it. */
  onClose?: () => void;
  /** Called to show the previous or next item. The caller decides what happens at either end. */
  onStep?: (step: Step) => void;
  position?: { index: number; count: number };
  ariaLabel: string;
  /** The id of a text within that is to be read with the label. */
  describedBy?: string;
  className?: string;
  children: ReactNode;
}

/** Whether the surrounding dialog, if any, is already in the page. */
const EnclosingDialogStands = createContext(true);

/**
 * The frame of every dialog. It is open while it is rendered; within an `AnimatePresence` it fades out. A dialog inside
 * another one is rendered after that one, so that it lies above it and takes over the focus and the keys.
 */
export function ModalOverlay(props: ModalOverlayProps) {
  return useContext(EnclosingDialogStands) && <Overlay {...props} />;
}

function Overlay({
  onClose,
  onStep,
  position,
  ariaLabel,
  describedBy,
  className,
  children,
}: ModalOverlayProps) {
  const [stands, setStands] = useState(false);
  useLayoutEffect(() => setStands(true), []);
  const overlay = useRef<HTMLDivElement>(null);
  const dialog = useRef<HTMLDivElement>(null);
  const form = useRef<AskToLeave>(null);
  const shown = useFadeOut(overlay);
  useModalFocus(dialog, shown);
  useModalKeys(dialog, shown, onStep);
  const close = (isMeant = false) => {
    if (!onClose) return;
    if (form.current) form.current(onClose, isMeant);
    else onClose();
  };
  useEscape(shown, () => close());
  useBack(shown, () => {
    if (!onClose || !form.current) return false;
    close();
    return true;
  });

  const closeFromBackdrop = (event: MouseEvent) => {
    if (event.target !== event.currentTarget) return;
    // Otherwise the browser would move the focus to the backdrop, after the closed dialog has returned it to its
    // opener.
    event.preventDefault();
    close();
  };

  return createPortal(
    // biome-ignore lint/a11y/noStaticElementInteractions: a shortcut for the mouse; Escape and a button do the same.
    <div
      ref={overlay}
      className={classNames('qlmr-overlay', !shown && 'is-leaving')}
      inert={!shown}
      onMouseDown={closeFromBackdrop}
    >
      <div
        ref={dialog}
        className={classNames('qlmr-overlay__dialog', className)}
        role="dialog"
        aria-modal="true"
        aria-label={ariaLabel}
        aria-describedby={describedBy}
        tabIndex={-1}
      >
        {onClose && (
          <button
            type="button"
            className="qlmr-overlay__close"
            aria-label="Close"
            onClick={() => close(true)}
          >
            ×
          </button>
        )}
        {onStep && position && position.count > 1 && <Stepper {...position} onStep={onStep} />}
        <div className="qlmr-overlay__body">
          <ErrorBoundary resetKey={ariaLabel} fallback={<DialogFailed />}>
            <EnclosingDialogStands value={stands}>
              <FormWithin value={form}>{children}</FormWithin>
            </EnclosingDialogStands>
          </ErrorBoundary>
        </div>
      </div>
    </div>,
    document.body,
  );
}

function DialogFailed() {
  return <p role="alert">Something went wrong here. Close this and try again.</p>;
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

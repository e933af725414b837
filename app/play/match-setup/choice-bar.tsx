import { type ReactNode, useId } from 'react';
import { StickyActionBar } from '../../core/kit/layout/sticky-action-bar';
import { NotedButton } from './noted-button';

interface ChoiceBarProps {
  /** What is chosen, as in "Confirm Deck". */
  name: string;
  /** What the way back leads to. */
  backNote: string;
  /** Another way to choose. */
  middle: ReactNode;
  /** Why the choice can't be confirmed. */
  reason: string | null;
  /** Whether it can't be confirmed for now, without a reason to tell. */
  isWaiting?: boolean;
  onBack: () => void;
  onConfirm: () => void;
}

/** Stands below what a player takes into a match, and leads to the next step or the one before. */
export function ChoiceBar({ name, backNote, middle, reason, isWaiting, onBack, onConfirm }: ChoiceBarProps) {
  const reasonId = useId();
  return (
    <StickyActionBar
      ariaLabel={`${name} actions`}
      left={<NotedButton name="Back" note={backNote} onClick={onBack} />}
      middle={middle}
      reasonId={reasonId}
      disabledReason={reason ?? undefined}
      primary={
        <button
          type="button"
          className="qlmr-btn qlmr-btn--primary qlmr-btn--lg"
          disabled={reason !== null || isWaiting}
          aria-describedby={reasonId}
          onClick={() => onConfirm()}
        >
          Confirm {name}
        </button>
      }
    />
  );
}

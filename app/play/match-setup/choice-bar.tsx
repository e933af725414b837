import { type ReactNode, useId } from 'react';
import { StickyActionBar } from '../../core/kit/layout/sticky-action-bar';
import { NotedButton } from './noted-button';

interface ChoiceBarProps {
  /** What is being chosen: "Deck" for a button "Confirm Deck". */
  name: string;
  /** Describes the previous step. */
  backNote: string;
  /** Another button between the two, e.g. for a random choice. */
  middle: ReactNode;
  /** Why the choice can't be confirmed yet. */
  reason: string | null;
  /** Disables the button to confirm without showing a reason. */
  isWaiting?: boolean;
  onBack: () => void;
  onConfirm: () => void;
}

/** The buttons below a choice, which lead to the previous and the next step. */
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

import type { MouseEvent } from 'react';
import { type Wizard, wizardPosition } from './wizard';

/** The buttons under every step. On some steps the way on is part of the step itself. */
export function WizardControls({ wizard }: { wizard: Wizard }) {
  const { stepIndex, shopOwnerOnly, isFinishing, back, next, goHome, finishAsShopOwner } = wizard;
  const { step, isLast } = wizardPosition(wizard);
  return (
    <footer className="qlmr-onboarding__controls" onClickCapture={ignoreSecondClick}>
      <div className="qlmr-onboarding__buttons">
        {stepIndex > 0 && (
          <button type="button" className="qlmr-btn qlmr-btn--lg" disabled={isFinishing} onClick={back}>
            Back
          </button>
        )}
        {!isLast && step !== 'verify' && (
          <button type="button" className="qlmr-btn qlmr-btn--primary qlmr-btn--lg" onClick={next}>
            Next
          </button>
        )}
        {isLast && shopOwnerOnly && (
          <button
            type="button"
            className="qlmr-btn qlmr-btn--primary qlmr-btn--lg"
            disabled={isFinishing}
            onClick={finishAsShopOwner}
          >
            Finish
          </button>
        )}
      </div>
      {!isLast && (
        <button type="button" className="qlmr-btn qlmr-btn--ghost qlmr-btn--sm" onClick={goHome}>
          Skip onboarding
        </button>
      )}
    </footer>
  );
}

/** Whoever double-clicks wants to go one step, and by the second click another button may be there. */
function ignoreSecondClick(event: MouseEvent) {
  if (event.detail === 2) event.stopPropagation();
}

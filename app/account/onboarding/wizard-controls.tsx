/*
 * Offers the buttons to go back, on, or out of the onboarding, depending on the wizard's position.
 * Next is missing on verify and on the last step; there, shop owners get Finish, and others use
 * the buttons of the step itself. The footer sees a click before its buttons do, which lets it
 * drop the second half of a double click.
 */
import type { MouseEvent } from 'react';
import { type Wizard, wizardPosition } from './wizard';

/** The buttons below the steps. Steps with their own button to continue have none here. */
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

/** After the first click, another button may be in the same place. */
function ignoreSecondClick(event: MouseEvent) {
  // detail counts clicks in quick succession. Stopping the event in the capture phase keeps it
  // from the button; keyboard presses have detail 0 and pass.
  if (event.detail === 2) event.stopPropagation();
}

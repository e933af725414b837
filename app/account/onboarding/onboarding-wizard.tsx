/*
 * Draws the onboarding around a wizard store that belongs to this mount. The store holds the
 * position and is read through a subscription; wizardPosition turns it into the current step,
 * STEP_VIEWS draws that step, and the controls get the same wizard.
 */
import { AnimatePresence } from 'motion/react';
import { useState } from 'react';
import { useNavigate } from 'react-router';
import { useStore } from 'zustand';
import { Scenery } from '../../core/kit/scenery/scenery';
import { styleVariables } from '../../core/kit/style-variables';
import { StepPanel } from './step-panel';
import { StepProgress } from './step-progress';
import { STEP_VIEWS } from './step-views';
import { createWizard, wizardPosition } from './wizard';
import { WizardControls } from './wizard-controls';
import './onboarding-wizard.css';

export function OnboardingWizard() {
  const navigate = useNavigate();
  // Passed as a function, so that the store isn't created again at each render.
  const [store] = useState(() => createWizard(navigate));
  const wizard = useStore(store);
  const { step, steps } = wizardPosition(wizard);
  // The key of the panel is the step's index, so a new index removes one panel and adds another,
  // and mode "wait" lets the old one leave first.
  return (
    <main className="qlmr-onboarding" style={styleVariables({ '--direction': String(wizard.direction) })}>
      <Scenery />
      <StepProgress count={steps.length} current={wizard.stepIndex} />
      <AnimatePresence mode="wait">
        <StepPanel key={wizard.stepIndex} step={step} onEnter={wizard.next}>
          {STEP_VIEWS[step](wizard)}
        </StepPanel>
      </AnimatePresence>
      <WizardControls wizard={wizard} />
    </main>
  );
}

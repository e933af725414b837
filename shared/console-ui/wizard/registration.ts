/*
 * Draws the step for confirming results and for late registration. Each change is written straight
 * into the wizard's plan, and the controls are drawn from that plan, so an earlier choice is still
 * there when the step is drawn again. Nothing is sent from here.
 */
import { confirmationChoice } from '#shared/console-ui/ruleset/confirmation';
import { html, type Markup } from '#shared/lib/markup';
import { switchField } from '#shared/ui/kit/fields';
import { panel } from '#shared/ui/kit/panel';
import { pageEvents } from '#shared/ui/page-module/page-events';
import type { Wizard, WizardStep } from './wizard';

const on = pageEvents<Wizard>()({
  changes: {
    'builder-confirm-mode'({ value }, { plan }) {
      // Narrows the control's free text to the two modes of the plan: 'both' stays, and anything
      // else becomes 'single'.
      plan.resultConfirmMode = value === 'both' ? 'both' : 'single';
    },
    'builder-late-registration'({ checked }, { plan }) {
      plan.lateRegistration = checked;
    },
  },
});

function draw({ plan }: Wizard): Markup {
  return panel(
    { title: 'Registration', key: 'registration', className: 'qlmr-tn-section' },
    html`
      ${confirmationChoice(plan.resultConfirmMode, on.change('builder-confirm-mode'))}
      ${switchField({
        name: 'late-registration',
        label: 'Allow late registration',
        checked: plan.lateRegistration,
        on: on.change('builder-late-registration'),
      })}
      <p class="qlmr-field__hint">
        Players must agree to the tournament rules and code of conduct when they register.
      </p>`,
  );
}

export const registration: WizardStep = { label: 'Registration', draw, on: [on] };

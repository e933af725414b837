/*
 * Draws the step for confirming results and registering late, and writes both settings straight
 * into the wizard's plan. It defines neither isPart nor problems, so it belongs to the wizard for
 * each game and never blocks it.
 */
import { pageEvents } from '#modules/kit/frame/page-events';
import { panel } from '#modules/kit/pieces/panel';
import { confirmationChoice } from '#modules/tournament-console/ruleset/confirmation';
import { toggle } from '#modules/tournament-console/toggle';
import type { ResultConfirmMode } from '#shared/api/tournaments';
import { html, type Markup } from '#shared/lib/markup';
import type { Wizard, WizardStep } from './wizard';

const on = pageEvents<Wizard>()({
  actions: {
    'builder-set'({ value }: { field: 'resultConfirmMode'; value: ResultConfirmMode }, { plan }) {
      // The field in the parameters isn't read; its type allows just this one setting.
      plan.resultConfirmMode = value;
    },
    'builder-toggle'(_: { field: 'lateRegistration' }, { plan }) {
      // Flips the value in the plan instead of taking one from the event, so a second event undoes
      // the first. A new plan starts with false.
      plan.lateRegistration = !plan.lateRegistration;
    },
  },
});

function draw({ plan }: Wizard): Markup {
  return panel(
    { title: 'Registration', key: 'registration', className: 'qlmr-tn-section' },
    html`
      ${confirmationChoice(plan.resultConfirmMode, (value) =>
        on.action('builder-set', { field: 'resultConfirmMode', value }),
      )}
      ${toggle({
        name: 'late-registration',
        label: 'Allow late registration',
        isOn: plan.lateRegistration,
        on: on.action('builder-toggle', { field: 'lateRegistration' }),
      })}
      <p class="qlmr-field__hint">
        Players must agree to the tournament rules and code of conduct when they register.
      </p>`,
  );
}

export const registration: WizardStep = { label: 'Registration', draw, on: [on] };

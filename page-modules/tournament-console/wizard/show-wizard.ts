/*
 * Opens the form for a new tournament and moves through its steps. The host decides between one
 * page with the summary beside it and a layout with one step at a time. In both, the steps draw
 * from and write to a single Wizard object; in the second, its step id determines the position,
 * which is worked out anew for each draw and move because the list of steps depends on the plan.
 */
import { refuseUnread } from '#modules/kit/dom/refuse-unread';
import { askBeforeLeaving } from '#modules/kit/frame/ask-before-leaving';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { heading } from '#modules/kit/pieces/heading';
import { message } from '#modules/kit/pieces/notices';
import type { Console } from '#modules/tournament-console/console';
import { html, type Markup } from '#shared/lib/markup';
import { clamp } from '#shared/lib/numbers';
import { drawReview, reviewEvents } from './review';
import { STEPS, wizardSteps } from './steps';
import { newWizard, type Wizard, type WizardStep } from './wizard';
import './wizard.css';

const on = pageEvents<Wizard>()({
  actions: {
    'builder-step-back': (_, wizard) => stepWizard(wizard, -1),
    'builder-step-next': (_, wizard) => stepWizard(wizard, 1),
  },
});

/** Shows the form for a new tournament. */
export function showWizard(console: Console): void {
  const wizard = newWizard(console);
  const { createsInSteps } = console.host;
  // Takes the events from STEPS, not from wizardSteps: they are registered once, but a step may
  // start to apply later, when the plan changes.
  const stepEvents = Object.values<WizardStep>(STEPS).flatMap((step) => step.on ?? []);
  wizard.frame.show(wizard, {
    draw: () => html`${drawTitle(console)}${createsInSteps ? drawStep(wizard) : drawPage(wizard)}`,
    events: [on, reviewEvents, ...stepEvents],
  });
  // Compared by content, so a name that is typed and then deleted again counts as untouched and
  // leaving asks nothing.
  const untouched = JSON.stringify(wizard.plan);
  askBeforeLeaving(wizard.frame, () =>
    JSON.stringify(wizard.plan) === untouched
      ? null
      : 'Leave without creating it? What you entered will be lost.',
  );
  // One page shows the steps together, so they load at once, without waiting for each other. In
  // the other layout, stepWizard loads a step on entering it.
  if (!createsInSteps) for (const [, step] of wizardSteps(wizard)) void step.load?.(wizard);
}

function drawTitle({ host: { shop } }: Console): Markup {
  return shop
    ? heading(`Create tournament at ${shop.name}`, {
        eyebrow: 'Host',
        tone: 'teal',
        subtitle: 'Set the format, bans and prizes. Players will find it on the shop page.',
      })
    : heading('Create a tournament', {
        eyebrow: 'Host',
        tone: 'teal',
        subtitle: 'Build your own ruleset for local or online tournaments.',
      });
}

/** All steps on one page, next to the summary. */
function drawPage(wizard: Wizard): Markup {
  return html`
    <div class="qlmr-tn-wizard">
      <div class="qlmr-tn-wizard__steps">${wizardSteps(wizard).map(([, step]) => step.draw(wizard))}</div>
      ${drawReview(wizard)}
    </div>`;
}

/** The steps of the wizard and the index of the current one. The review is the last step. */
function positionOf(wizard: Wizard) {
  const steps = wizardSteps(wizard);
  const found = [...steps.map(([id]) => id), 'review'].indexOf(wizard.step);
  // The review's index equals steps.length, hence the count of one more. An id that is not in the
  // list gives -1, which becomes 0, the first step.
  return { steps, index: Math.max(found, 0), count: steps.length + 1 };
}

function stepWizard(wizard: Wizard, by: 1 | -1): void {
  const { steps, index, count } = positionOf(wizard);
  // Only moving forward is checked, so going back to correct something stays possible. The unread
  // input is looked at only if the step has no problems.
  if (by > 0 && (steps[index]?.[1].problems?.(wizard).length || refuseUnread(wizard.frame.root))) return;
  // With five steps, Next on index 4 leads to 5, where steps has no entry: the empty list then
  // yields the id 'review' and no step to load. Clamping keeps Back on the first step at 0.
  const [id = 'review', step] = steps[clamp(index + by, 0, count - 1)] ?? [];
  wizard.step = id;
  void step?.load?.(wizard);
}

/**
 * On the review there is no step, so Next is left out and the review's own button takes its place.
 */
function drawStep(wizard: Wizard): Markup {
  const { steps, index, count } = positionOf(wizard);
  const step = steps[index]?.[1];
  const problems = step?.problems?.(wizard) ?? [];
  return html`
    <div class="qlmr-tn-wizard__at">
      <span>Step ${index + 1} of ${count}</span>
      <strong>${step?.label ?? 'Review'}</strong>
      <span class="qlmr-tn-wizard__dots" aria-hidden="true">
        ${Array.from({ length: count }, (_, at) => html`<i class="${at < index && 'is-done'}${at === index && 'is-on'}"></i>`)}
      </span>
    </div>
    ${step ? step.draw(wizard) : drawReview(wizard)}
    ${problems.map((text) => message({ tone: 'error', text }))}
    <div class="qlmr-actions">
      ${button('Back', { disabled: index === 0, on: on.action('builder-step-back') })}
      ${step && button('Next', { look: 'primary', disabled: problems.length > 0, on: on.action('builder-step-next') })}
    </div>`;
}

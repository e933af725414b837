/*
 * Draws the wizard that pairs a TV: a button that opens or closes it, and a card that exists only
 * while the visit has a wizard. The wizard's current step picks a function from the table of
 * steps, which returns title, content and, for steps that submit something, a form. The frame
 * around them (step number, error, back button) is the same for all steps. Nothing is changed
 * here: the buttons name actions of pairingEvents, which change the wizard.
 */
import { html, type Markup } from '#shared/lib/markup';
import type { HubVisit } from '#shared/storehub-ui/hub-page';
import { btn, card, pill } from '#shared/storehub-ui/kit/pieces';
import { screenList } from '#shared/storehub-ui/pages/screens/screen-list';
import { button } from '#shared/ui/kit/button';
import { message } from '#shared/ui/kit/notices';
import { codeStep } from './code-step';
import { lookStep } from './look-step';
import { pairingEvents } from './pairing-events';
import { brandStep, homeStep } from './tv-steps';
import { currentStep, type PairWizardState, pairing } from './wizard';
import './pairing.css';

/**
 * Brand and home share number 1, as both come before the code.
 */
const STEPS = {
  brand: { number: 1, draw: brandStep },
  home: { number: 1, draw: homeStep },
  code: { number: 2, draw: codeStep },
  look: { number: 3, draw: lookStep },
};

export function pairingToggle(visit: HubVisit): Markup {
  const on = html`${pairingEvents.action('pair-toggle')} aria-expanded="${pairing(visit).wizard !== null}"`;
  return btn('Add a TV', { kind: 'primary', icon: 'plus', on });
}

/** Leads from a TV to a screen of the shop, by the code that the TV shows. */
export function pairingCard(visit: HubVisit): Markup | false {
  const { wizard } = pairing(visit);
  return wizard !== null && card(drawStep(visit, wizard), { title: 'Add a TV', key: 'pair' });
}

/**
 * Full means used >= allowance, so 3 of 3 gives the notice. It doesn't stop the wizard: a refusal
 * with status 409 is handled after sending.
 */
function allInUse(visit: HubVisit): Markup | null {
  const { used, allowance } = screenList(visit);
  const text = `You're using all ${allowance} screens. Disconnect one first.`;
  return message(used >= allowance ? { tone: 'notice', text } : null);
}

function drawStep(visit: HubVisit, wizard: PairWizardState): Markup {
  const step = currentStep(wizard);
  const { number, draw } = STEPS[step.name];
  const { title, sub, content, sends } = draw(visit, wizard);
  const isFirst = wizard.steps.length === 1;
  // A wizard that begins at the code has no step 1, so number and total both drop by one: code
  // becomes "Step 1 of 2", look "Step 2 of 2".
  const skipped = wizard.steps[0]?.name === 'code' ? 1 : 0;
  const inside = html`
    ${allInUse(visit)}
    <header class="qlmr-sh-step__head">
      ${pill('', `Step ${number - skipped} of ${3 - skipped}`)}
      <h3>${title}</h3>
      ${sub && html`<p class="qlmr-sh-mut">${sub}</p>`}
    </header>
    ${content}
    ${message(wizard.problem ? { tone: 'error', text: wizard.problem } : null)}
    <div class="qlmr-sh-chips">
      ${sends && button(sends.label, { look: 'primary', submits: true })}
      ${btn(isFirst ? 'Cancel' : 'Back', { icon: isFirst ? undefined : 'back', on: pairingEvents.action('wz-back') })}
    </div>`;
  // The depth is part of the key because a step's name can recur: "home 1" and "home 2" are
  // different elements.
  const key = `${step.name} ${wizard.steps.length}`;
  return sends
    ? html`<form class="qlmr-sh-step" data-key="${key}"${sends.form}>${inside}</form>`
    : html`<div class="qlmr-sh-step" data-key="${key}">${inside}</div>`;
}

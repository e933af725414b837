/*
 * Draws the button that toggles the pairing wizard and the card with its current step. `drawStep`
 * finds the drawing function by the step's name and puts the result into a frame shared by all
 * steps: progress, heading, problem text and the buttons to go back or on.
 */
import { message } from '#modules/kit/pieces/notices';
import { btn, card, pill } from '#modules/store-hub/kit/pieces';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { html, type Markup } from '#shared/lib/markup';
import { codeStep } from './code-step';
import { lookStep } from './look-step';
import { pairingEvents } from './pairing-events';
import { brandStep, homeStep } from './tv-steps';
import { currentStep, type PairWizardState, pairing } from './wizard';
import './pairing.css';

/**
 * `brand` and `home` share number 1, so the user counts three steps even when both are shown.
 */
const STEPS = {
  brand: { number: 1, draw: brandStep },
  home: { number: 1, draw: homeStep },
  code: { number: 2, draw: codeStep },
  look: { number: 3, draw: lookStep },
};

export function pairingToggle(visit: StoreVisit): Markup {
  const on = html`${pairingEvents.action('pair-toggle')} aria-expanded="${pairing(visit).wizard !== null}"`;
  return btn('Add a TV', { kind: 'primary', icon: 'plus', on });
}

/** The wizard that pairs a TV with the shop, using the code shown on the TV. */
export function pairingCard(visit: StoreVisit): Markup | false {
  const { wizard } = pairing(visit);
  // False while no wizard is open, so there is no card to draw.
  return wizard !== null && card(drawStep(visit, wizard), { title: 'Add a TV', key: 'pair' });
}

function drawStep(visit: StoreVisit, wizard: PairWizardState): Markup {
  const step = currentStep(wizard);
  const { number, draw } = STEPS[step.name];
  const { title, sub, content, next } = draw(visit, wizard);
  // `steps` holds the steps taken so far. With just one there is nothing to go back to, so the
  // button reads "Cancel".
  const isFirst = wizard.steps.length === 1;
  // The last step is drawn as a form, which also lets Enter in the name field submit it.
  const isLast = step.name === 'look';
  const back = btn(isFirst ? 'Cancel' : 'Back', {
    icon: isFirst ? undefined : 'back',
    on: pairingEvents.action('wz-back'),
  });
  const inside = html`
    <header class="qlmr-sh-step__head">
      ${pill('', `Step ${number} of 3`)}
      <h3>${title}</h3>
      ${sub && html`<p class="qlmr-sh-mut">${sub}</p>`}
    </header>
    ${content}
    <div class="qlmr-sh-part" data-sc="${isLast ? 'pairmsg' : 'codemsg'}">
      ${message(wizard.problem ? { tone: 'error', text: wizard.problem } : null)}
    </div>
    <div class="qlmr-sh-chips">${isLast ? html`${next} ${back}` : html`${back} ${next}`}</div>`;
  // Includes the depth, as the same step can be reached by paths of different length: "code 2" and
  // "code 3" are distinct keys.
  const key = `${step.name} ${wizard.steps.length}`;
  return isLast
    ? html`
      <form class="qlmr-sh-step" data-key="${key}"${pairingEvents.form('pair')}>${inside}</form>
      <p class="qlmr-sh-mut" data-key="after">The TV connects within a few seconds.</p>`
    : html`<div class="qlmr-sh-step" data-key="${key}">${inside}</div>`;
}

/*
 * Draws the wizard step that explains how to open the pairing page on the TV and takes the code
 * shown there. `guideFor` chooses the title and instructions from the brand and home screen in the
 * current step, and `codeStep` builds the content around them. If the TV needs a streaming stick
 * first, the step shows a button to confirm that one is plugged in, instead of the code inputs and
 * the Next button.
 */
import { btn } from '#modules/store-hub/kit/pieces';
import { pairingAddress } from '#modules/store-hub/pages/screens/pairing-address';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { html } from '#shared/lib/markup';
import { codeBoxes } from './code-boxes';
import { pairingEvents } from './pairing-events';
import { stepsOf, tvTables } from './tv-tables';
import { currentStep, type DrawnStep, type PairWizardState, type Step } from './wizard';

interface Guide {
  title: string;
  steps: readonly string[];
  /** The TV has no browser, so it needs a streaming stick. */
  needsStick: boolean;
}

/** Instructions for the TV, as specific as its brand and home screen are known. */
function guideFor({ isPlugged, ...step }: Step): Guide {
  const { brands, homeScreens } = tvTables();
  const home = homeScreens.find(({ key }) => key === step.home);
  // With a stick plugged in, the home screen of the stick counts and the TV's brand no longer
  // matters. The brand is still used if no home screen is known.
  const brand = isPlugged && home ? undefined : brands.find(({ key }) => key === step.brand);
  const address = pairingAddress();
  const usual = [
    'On the TV, open a web browser.',
    `Type ${address}. A 6-character code shows up on the screen. Type that code into the box here.`,
    `Tip: if the browser lets you, set ${address} as the home page.`,
  ];
  // An unknown TV, or one without instructions of its own, ends up with an empty list and gets the
  // usual steps below.
  const steps = (brand ? stepsOf(brand, home?.key ?? null) : home?.steps) ?? [];
  const depends = brand?.support === 'depends';
  // For a brand marked 'depends', the home screen decides if it is known. If it isn't, the value
  // stays 'depends' and no stick is asked for.
  const support = brand && !(depends && home) ? brand.support : home?.support;
  // The title is "Brand (Home screen)" only for a brand marked 'depends'. Other brands show just
  // their name, and without a brand the home screen's name is used.
  return {
    title:
      [brand?.name, home && (brand ? depends && `(${home.name})` : home.name)].filter(Boolean).join(' ') ||
      'your TV',
    steps: steps.length > 0 ? steps : usual,
    needsStick: !isPlugged && support === 'needs_stick',
  };
}

export function codeStep(_: StoreVisit, wizard: PairWizardState): DrawnStep {
  const { title, steps, needsStick } = guideFor(currentStep(wizard));
  const address = pairingAddress();
  const guide = html`
    <div class="qlmr-sh-guide">
      <ol>${steps.map((step) => html`<li>${step}</li>`)}</ol>
      <div class="qlmr-sh-guide__tv" aria-hidden="true"><span>${address}</span><b>ABC-DEF</b></div>
    </div>`;
  // Once `isPlugged` is set on the step, `needsStick` is false and the same step draws the code
  // inputs.
  if (needsStick) {
    const on = pairingEvents.action('wz-plugged');
    return {
      title: 'Your TV needs a plug-in stick',
      sub: title,
      content: html`${guide}<div>${btn("I've Plugged One In", { kind: 'primary', on })}</div>`,
    };
  }
  return {
    title: `Open ${address} on ${title}`,
    sub: 'Then type the code that appears on the TV.',
    next: btn('Next', { kind: 'primary', on: pairingEvents.action('wz-code-next') }),
    content: html`
      <p>Open <b>${address}</b> on the TV and type the 6-character code shown there.</p>
      ${guide}
      <div>
        <h4>Pairing code</h4>
        ${codeBoxes(wizard)}
        <p class="qlmr-sh-mut">Codes last 10 minutes. You can paste the whole code into any box.</p>
      </div>`,
  };
}

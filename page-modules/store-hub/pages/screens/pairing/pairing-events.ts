/*
 * Turns clicks, typing and submits in the pairing wizard into changes of its kept state. Choices
 * come as keys and are checked against the TV tables or layouts before they count. `goOn` then
 * adds a step that starts as a copy of the current one, so a handler names the fields it wants
 * changed.
 */
import type { Entered, Sent } from '#modules/kit/frame/page-events';
import { findLayout } from '#modules/store-hub/pages/screens/design-tables';
import { storeEvents } from '#modules/store-hub/store-page';
import { finishCode, pairScreen } from './pair-screen';
import { tvTables } from './tv-tables';
import { goBack, goOn, openWizard, pairing } from './wizard';

interface Choice {
  v: string;
}

export const pairingEvents = storeEvents()({
  actions: {
    'pair-toggle'(_, visit) {
      // Closing drops the state, so the next opening starts at the brand step with an empty code.
      const own = pairing(visit);
      if (own.wizard) own.wizard = null;
      else openWizard(visit);
    },
    'wz-brand'({ v }: Choice, visit) {
      const brand = tvTables().brands.find(({ key }) => key === v);
      if (!brand) return;
      // A brand with support 'depends' first needs its home screen; one with 'works' goes straight
      // to 'code'.
      const name = brand.support === 'depends' ? 'home' : 'code';
      // The home screen and the plugged flag are reset here, or the copied step would bring them
      // along.
      goOn(visit, { name, brand: v, home: null, isPlugged: false });
    },
    'wz-byhome'(_, visit) {
      goOn(visit, { name: 'home', brand: null, home: null, isPlugged: false });
    },
    'wz-home'({ v }: Choice, visit) {
      // Brand and plugged flag carry over from the current step.
      if (tvTables().homeScreens.some(({ key }) => key === v)) goOn(visit, { name: 'code', home: v });
    },
    'wz-plugged'(_, visit) {
      goOn(visit, { name: 'home', home: null, isPlugged: true });
    },
    'wz-skip'(_, visit) {
      goOn(visit, { name: 'code' });
    },
    'wz-code-next'(_, visit) {
      finishCode(visit);
    },
    'wz-back'(_, visit) {
      goBack(visit);
    },
    'wz-theme'({ v }: Choice, visit) {
      const { wizard } = pairing(visit);
      if (!wizard) return;
      wizard.theme = v;
      // A layout that the new theme lacks falls back to 'A', so theme and layout keep matching.
      if (!findLayout(v, wizard.layout)) wizard.layout = 'A';
    },
    'wz-layout'({ v }: Choice, visit) {
      const { wizard } = pairing(visit);
      if (wizard && findLayout(wizard.theme, v)) wizard.layout = v;
    },
  },
  inputs: {
    pname({ value }: Entered, visit) {
      const { wizard } = pairing(visit);
      if (wizard) wizard.name = value;
    },
  },
  forms: {
    pair({ fields }: Sent, visit) {
      const { wizard } = pairing(visit);
      // Read the field again: scripts of the host may fill it without an `input` event.
      if (wizard) wizard.name = fields.text('pname');
      return pairScreen(visit);
    },
  },
});

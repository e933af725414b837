/*
 * Handles what is clicked, typed and submitted in the pairing wizard, whose state is kept per
 * visit. Choices of brand or home lead on to further steps, while name, theme and layout are
 * written straight into the wizard. The code is checked for its form when its step is submitted,
 * and again before the request to pair, whose answer either closes the wizard, leads back to the
 * code or leaves an error in it. Handlers that touch the wizard's fields first check that it is
 * still open.
 */
import { errorText, limitText } from '#shared/api/refusal';
import type { PairScreenBody } from '#shared/api/screens';
import { normalizePairCode } from '#shared/displays/pair-code';
import type { ScreenLayoutLetter, ScreenThemeId } from '#shared/displays/screen-choices';
import { SCREEN_NAME_MAX } from '#shared/displays/screen-limits';
import { cutText } from '#shared/lib/texts';
import type { HubVisit } from '#shared/storehub-ui/hub-page';
import { loadScreens, screenList, showAnew } from '#shared/storehub-ui/pages/screens/screen-list';
import { shopPath } from '#shared/storehub-ui/shop-path';
import type { ApiResult } from '#shared/ui/page-module/host-api';
import { library } from '#shared/ui/page-module/libraries';
import { type Entered, pageEvents } from '#shared/ui/page-module/page-events';
import { loadSample } from './sample';
import { goBack, goOn, openWizard, pairing, returnToCode } from './wizard';

export const pairingEvents = pageEvents<HubVisit>()({
  actions: {
    'pair-toggle'(_, visit) {
      const own = pairing(visit);
      if (own.wizard) own.wizard = null;
      else openWizard(visit);
    },
    'wz-brand'({ key, support }: { key: string; support: string }, visit) {
      // Support "depends" asks for the home system first; each other value goes straight to the
      // code. Home and isPlugged are reset, so nothing from an earlier choice is carried along.
      goOn(visit, {
        name: support === 'depends' ? 'home' : 'code',
        brand: key,
        home: null,
        isPlugged: false,
      });
    },
    'wz-byhome'(_, visit) {
      goOn(visit, { name: 'home', brand: null, home: null, isPlugged: false });
    },
    'wz-home'({ key }: { key: string }, visit) {
      goOn(visit, { name: 'code', home: key });
    },
    'wz-plugged'(_, visit) {
      // Leads to the home step again, now with isPlugged set and no home chosen.
      goOn(visit, { name: 'home', home: null, isPlugged: true });
    },
    'wz-back'(_, visit) {
      goBack(visit);
    },
    'wz-theme'({ look }: { look: ScreenThemeId }, visit) {
      const { wizard } = pairing(visit);
      if (wizard) wizard.theme = look;
    },
    'wz-layout'({ layout }: { layout: ScreenLayoutLetter }, visit) {
      const { wizard } = pairing(visit);
      if (wizard) wizard.layout = layout;
    },
  },
  inputs: {
    pname({ value }: Entered, visit) {
      const { wizard } = pairing(visit);
      if (wizard) wizard.name = value;
    },
  },
  forms: {
    'wz-code'(_, visit) {
      const { wizard } = pairing(visit);
      if (!wizard) return;
      // Checks only whether the characters make a code. Whether a TV shows it is known once the
      // service has answered.
      if (!normalizePairCode(wizard.code.join(''), library('screens').PAIR_CODE_ALPHABET))
        return returnToCode(wizard);
      goOn(visit, { name: 'look' });
      // Not awaited: the step changes without waiting for the sample.
      void loadSample(visit);
    },
    pair: (_, visit) => pairScreen(visit),
  },
});

async function pairScreen(visit: HubVisit): Promise<void> {
  const { wizard } = pairing(visit);
  if (!wizard) return;
  // Trimmed before it is cut, so spaces at the start don't use up the limit, and a name of spaces
  // alone counts as missing.
  const name = cutText(wizard.name.trim(), SCREEN_NAME_MAX);
  const code = normalizePairCode(wizard.code.join(''), library('screens').PAIR_CODE_ALPHABET);
  // Also clears the message of an earlier try when there is a name. It comes before returnToCode,
  // so that this line can't overwrite what that call leaves in the wizard.
  wizard.problem = name ? '' : 'Give the screen a name so you can tell your TVs apart.';
  if (!code) returnToCode(wizard);
  if (!code || !name) return;

  const { theme, layout } = wizard;
  const request: PairScreenBody = { code, name, theme, layout };
  const answer = await visit.frame.ask(visit.api('POST', shopPath(visit, 'screens/pair'), request));
  // Compares the object instead of testing for null: if another wizard has been opened during the
  // request, this answer must not close it or write into it.
  const own = pairing(visit);
  // Whoever has closed it meanwhile finds the screen in the list.
  if (!answer || own.wizard !== wizard) return;
  if (answer.ok) {
    own.wizard = null;
    visit.toast('ok', 'Screen paired. The TV connects within a few seconds.');
    // The cached previews are dropped before the list is loaded, because loadScreens may fetch the
    // details of each screen again, now with the new one among them.
    showAnew(visit);
    await loadScreens(visit);
  } else if (answer.status === 404) {
    // Here 404 is taken to mean that the code isn't known, so the user goes back to enter it.
    // Other refusals keep the step and show a text.
    returnToCode(wizard);
  } else {
    wizard.problem = refusalText(visit, answer);
  }
}

function refusalText(visit: HubVisit, { status, data }: ApiResult): string {
  // The allowance in the fallback text is the one the list last loaded, or the base allowance
  // before that.
  if (status === 409) return limitText(data, `You're using all ${screenList(visit).allowance} screens.`);
  if (status === 429) return 'Too many tries — wait a few minutes.';
  return errorText(data, 'Could not pair this screen. Try again.');
}

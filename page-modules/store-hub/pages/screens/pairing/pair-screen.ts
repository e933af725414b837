/*
 * Checks the typed code and sends the request that pairs the TV with the shop. `finishCode` ends
 * the code step, and `pairScreen` ends the wizard after checking the code again together with the
 * name. The user may close the wizard while the request is running, so the state is read anew
 * after the answer. Failures lead back to the code step or leave a text in `wizard.problem`.
 */
import type { ApiResult } from '#modules/kit/frame/host-api';
import { library } from '#modules/kit/frame/libraries';
import { shopPath } from '#modules/kit/frame/shop-path';
import { loadScreens, screenList, showAnew } from '#modules/store-hub/pages/screens/screen-list';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { errorText } from '#shared/api/refusal';
import { normalizePairCode } from '#shared/displays/pair-code';
import { SCREEN_NAME_MAX } from '#shared/displays/screen-limits';
import { cutText } from '#shared/lib/texts';
import { loadSample } from './sample';
import { currentStep, goOn, type PairWizardState, pairing, returnToCode } from './wizard';

/**
 * Null means that the boxes don't hold a usable code. The alphabet comes from the 'screens'
 * library.
 */
function codeOf({ code }: PairWizardState): string | null {
  return normalizePairCode(code.join(''), library('screens').PAIR_CODE_ALPHABET);
}

/** Continues with the next step if the code is complete. */
export function finishCode(visit: StoreVisit): void {
  const { wizard } = pairing(visit);
  // Ignores calls from other steps, so that a repeated Enter can't move the wizard on twice.
  if (!wizard || currentStep(wizard).name !== 'code') return;
  if (!codeOf(wizard)) {
    returnToCode(wizard);
    return;
  }
  goOn(visit, { name: 'look' });
  void loadSample(visit);
}

export async function pairScreen(visit: StoreVisit): Promise<void> {
  const { wizard } = pairing(visit);
  // `isSending` blocks a second submit while the first is still running.
  if (!wizard || wizard.isSending) return;
  const name = cutText(wizard.name.trim(), SCREEN_NAME_MAX);
  const code = codeOf(wizard);
  // Also clears the message of an earlier attempt.
  wizard.problem = name ? '' : 'Give the screen a name so you can tell your TVs apart.';
  if (!code) returnToCode(wizard);
  if (!code || !name) return;

  const { theme, layout } = wizard;
  wizard.isSending = true;
  const answer = await visit.frame.ask(
    visit.api('POST', shopPath(visit.shopId, 'screens', 'pair'), { code, name, theme, layout }),
  );
  // Reset before the check for a missing answer, as the Pair button would otherwise stay disabled.
  wizard.isSending = false;
  const own = pairing(visit);
  if (!answer) return;
  // Compares the objects, so a wizard that was closed and opened again counts as a different one
  // and isn't closed by this answer.
  if (own.wizard !== wizard) {
    // The user closed the wizard before the answer came, but the TV was paired.
    if (answer.ok) await loadScreens(visit);
  } else if (answer.ok) {
    own.wizard = null;
    visit.toast('ok', 'Screen paired. The TV connects within a few seconds.');
    showAnew(visit);
    await loadScreens(visit);
  } else if (answer.status === 404) {
    // A 404 is treated as a wrong code, which the user has to type again.
    returnToCode(wizard);
  } else {
    wizard.problem = refusalText(visit, answer);
  }
}

function refusalText(visit: StoreVisit, { status, data }: ApiResult): string {
  if (status === 409) return `You're using all ${screenList(visit).allowance} screens.`;
  if (status === 429) return 'Too many tries — wait a few minutes.';
  return errorText(data, 'Could not pair this screen. Try again.');
}

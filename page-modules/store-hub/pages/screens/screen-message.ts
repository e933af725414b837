import { replace } from '#modules/kit/frame/edits';
import { type ApiResult, broughtBy } from '#modules/kit/frame/host-api';
import { screenLimit } from '#modules/store-hub/screen-limits';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { isCodeWord, refusalName } from '#shared/api/refusal';
import { REFUSAL_TEXTS } from '#shared/api/refusal-texts';
import { ScreenMessageAnswer } from '#shared/api/screens';
import { mergeScreen, screenPath, showAnew } from './screen-list';

/** The message strip of a screen. It is set from the screen's card (for a limited time) and from its control panel. */

interface Given {
  text: string;
  expiresAt?: string;
}

/** Sends the message, or returns an error text if it is invalid. */
export function sendMessage(visit: StoreVisit, screenId: string, given: Given): Promise<ApiResult> | string {
  if (given.text === '') return 'Type a message first.';
  if (given.text.length > screenLimit('SCREEN_MESSAGE_MAX'))
    return `Messages can be up to ${screenLimit('SCREEN_MESSAGE_MAX')} characters.`;
  return replace(visit, 'PUT', screenPath(visit, screenId, 'message'), given);
}

export function messageErrorText({ status, data }: ApiResult): string {
  if (status === 429) return 'Too many tries. Wait a minute and try again.';
  const said = refusalName(data);
  return isCodeWord(said)
    ? REFUSAL_TEXTS.message_blocked
    : said || 'Could not change the message. Try again.';
}

/** Updates the message in the list. */
export function messageSent(visit: StoreVisit, screenId: string, answer: ApiResult, text: string): void {
  const message = broughtBy(answer, ScreenMessageAnswer)?.message ?? { text, expiresAt: null };
  showMessage(visit, screenId, { ...message, viaPass: false });
  visit.toast('ok', 'Message sent to the screen.');
}

export function showMessage(
  visit: StoreVisit,
  screenId: string,
  message: { text: string; expiresAt: string | null; viaPass: boolean } | null,
): void {
  mergeScreen(visit, screenId, { message });
  showAnew(visit);
}

import { read, record, text } from '#shared/lib/reading';
import { ownValue } from '#shared/lib/records';
import { REFUSAL_TEXTS } from './refusal-texts';

const Refusal = record({ error: text, code: text });

/** Error code → message. */
type Texts = Readonly<Record<string, string>>;

const NO_TEXTS: Texts = {};

/** The message or code with which the service refused a request. */
export function refusalName(body: unknown): string {
  const { success, output } = read(Refusal, body);
  return success ? output.error || output.code : '';
}

/**
 * Adds to the error text of a request without a response that the service may have carried it out: sending it again could
 * create a duplicate.
 */
export function lostAnswerText(text: string): string {
  return `${text.replace(/\.$/, '')}. It may have worked all the same: look before you try again.`;
}

/** The service's own message for players; "" if there is none. */
export function saidText(body: unknown): string {
  const { success, output } = read(Refusal, body);
  return success ? output.error.trim() : '';
}

/** Whether the text is a code such as "message_blocked" and not a message. */
export const isCodeWord = (said: string) => /^[a-z_]+$/.test(said);

/** The message for an error code, from `ownTexts` or `REFUSAL_TEXTS`; undefined if there is none. */
export function namedText(body: unknown, ownTexts: Texts = NO_TEXTS): string | undefined {
  const { success, output } = read(Refusal, body);
  if (!success) return undefined;
  const { error, code } = output;
  const ownText = ownValue(ownTexts, error) ?? ownValue(ownTexts, code);
  return ownText ?? ownValue<string>(REFUSAL_TEXTS, error || code);
}

/** The message to show for an error response; `fallback` if the response says nothing useful. */
export function errorText(body: unknown, fallback: string, ownTexts?: Texts): string {
  return namedText(body, ownTexts) ?? (saidText(body) || fallback);
}

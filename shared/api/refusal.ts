import { read, record, text } from '#shared/lib/reading';
import { ownValue } from '#shared/lib/records';
import { REFUSAL_TEXTS } from './refusal-texts';

const Refusal = record({ error: text, code: text });

/** By what the service only names. */
type Texts = Readonly<Record<string, string>>;

const NO_TEXTS: Texts = {};

/** What the service said: to players, or to programs alone. */
export function refusalName(body: unknown): string {
  const { success, output } = read(Refusal, body);
  return success ? output.error || output.code : '';
}

/** What the service said to players, as it stands; "" when that is nothing. */
export function saidText(body: unknown): string {
  const { success, output } = read(Refusal, body);
  return success ? output.error.trim() : '';
}

/** As programs write them: "message_blocked". Some pages say something else in their place. */
export const isCodeWord = (said: string) => /^[a-z_]+$/.test(said);

/** The sentence for what the service only named. A page may have words of its own for it. */
export function namedText(body: unknown, ownTexts: Texts = NO_TEXTS): string | undefined {
  const { success, output } = read(Refusal, body);
  if (!success) return undefined;
  const { error, code } = output;
  const ownText = ownValue(ownTexts, error) ?? ownValue(ownTexts, code);
  return ownText ?? ownValue<string>(REFUSAL_TEXTS, error || code);
}

/** What the service says went wrong, or the caller's own text when it says nothing. */
export function errorText(body: unknown, fallback: string, ownTexts?: Texts): string {
  return namedText(body, ownTexts) ?? (saidText(body) || fallback);
}

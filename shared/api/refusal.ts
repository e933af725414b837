import { filledText, read, record } from '#shared/lib/reading';

const Refusal = record({ error: filledText });

/** What the service says went wrong, or the caller's own text when it says nothing. */
export function errorText(body: unknown, fallback: string): string {
  const { success, output } = read(Refusal, body);
  return success ? output.error : fallback;
}

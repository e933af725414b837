import type { Read, Schema } from '#shared/lib/reading';
import { type ApiResult, broughtBy } from './host-api';

const AT_ONCE_MS = 1000;

/**
 * Resolves to null if the answer takes longer than a second. `sendEdit` uses it to merge what others have changed
 * without holding up the edit.
 */
export function answeredAtOnce<Answer>(request: Promise<Answer>): Promise<Answer | null> {
  const late = new Promise<null>((resolve) => setTimeout(resolve, AT_ONCE_MS, null));
  return Promise.race([request, late]);
}

/** Like `answeredAtOnce`, but resolves to the data of the answer. */
export async function broughtAtOnce<S extends Schema>(
  request: Promise<ApiResult>,
  schema: S,
): Promise<Read<S> | null> {
  const answer = await answeredAtOnce(request);
  return answer && broughtBy(answer, schema);
}

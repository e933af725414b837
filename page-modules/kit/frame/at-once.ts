import type { Read, Schema } from '#shared/lib/reading';
import { type ApiResult, broughtBy } from './host-api';

const AT_ONCE_MS = 1000;

/**
 * The result of a request if it comes within a second, otherwise null. Edits use it to merge what others have changed
 * without making the user wait.
 */
export function atOnce<Answer>(request: Promise<Answer>): Promise<Answer | null> {
  const late = new Promise<null>((resolve) => setTimeout(resolve, AT_ONCE_MS, null));
  return Promise.race([request.catch(() => null), late]);
}

/** Like `atOnce`, but resolves to the data of the answer. */
export async function broughtAtOnce<S extends Schema>(
  request: Promise<ApiResult>,
  schema: S,
): Promise<Read<S> | null> {
  const answer = await atOnce(request);
  return answer && broughtBy(answer, schema);
}

import type { Read, Schema } from '#shared/lib/reading';
import { type ApiResult, broughtBy } from './host-api';

const AT_ONCE_MS = 1000;

/**
 * What an answer brings if it comes at once. For what is saved whole and may have been changed by others since it was
 * loaded: it takes their changes along, and never waits for them.
 */
export async function broughtAtOnce<S extends Schema>(
  request: Promise<ApiResult>,
  schema: S,
): Promise<Read<S> | null> {
  const late = new Promise<null>((resolve) => setTimeout(resolve, AT_ONCE_MS, null));
  const answer = await Promise.race([request, late]);
  return answer && broughtBy(answer, schema);
}

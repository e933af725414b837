import type { Read, Schema } from '#shared/lib/reading';
import { type ApiResult, broughtBy } from './host-api';

const AT_ONCE_MS = 1000;

/** An answer if it comes within a second. Edits take along what others have changed (`sendEdit`), but don't wait for it. */
export function answeredAtOnce(request: Promise<ApiResult>): Promise<ApiResult | null> {
  const late = new Promise<null>((resolve) => setTimeout(resolve, AT_ONCE_MS, null));
  return Promise.race([request, late]);
}

/** The same for what it brings. */
export async function broughtAtOnce<S extends Schema>(
  request: Promise<ApiResult>,
  schema: S,
): Promise<Read<S> | null> {
  const answer = await answeredAtOnce(request);
  return answer && broughtBy(answer, schema);
}

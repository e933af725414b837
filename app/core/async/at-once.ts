const AT_ONCE_MS = 1000;

/**
 * What a request brings within a second, else null. An edit takes along what was changed on other devices since its
 * form was opened, but doesn't wait for it.
 */
export function atOnce<T>(request: Promise<T>): Promise<T | null> {
  const late = new Promise<null>((resolve) => setTimeout(resolve, AT_ONCE_MS, null));
  return Promise.race([request.catch(() => null), late]);
}

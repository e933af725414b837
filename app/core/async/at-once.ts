const AT_ONCE_MS = 1000;

/**
 * The result of a request if it comes within a second, otherwise null. Edits use it to merge changes from other devices
 * without making the player wait.
 */
export function atOnce<T>(request: Promise<T>): Promise<T | null> {
  const late = new Promise<null>((resolve) => setTimeout(resolve, AT_ONCE_MS, null));
  return Promise.race([request.catch(() => null), late]);
}

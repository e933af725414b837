const FIRST_PAUSE_MS = 5000;
const LONGEST_PAUSE_MS = 20_000;

/** Does it, and again after ever longer pauses, until it has worked or isn't wanted any more. */
export async function keepTrying(task: () => Promise<boolean>, isWanted: () => boolean): Promise<void> {
  let pauseMs = FIRST_PAUSE_MS;
  while (!(await task())) {
    await new Promise((resolve) => setTimeout(resolve, pauseMs));
    if (!isWanted()) return;
    pauseMs = Math.min(2 * pauseMs, LONGEST_PAUSE_MS);
  }
}

const FIRST_PAUSE_MS = 5000;
const LONGEST_PAUSE_MS = 20_000;

/** Does it again, ever more seldom, until it has worked or isn't wanted any more. Answers whether it has worked. */
export async function keepTrying(task: () => Promise<boolean>, isWanted: () => boolean): Promise<boolean> {
  let pauseMs = FIRST_PAUSE_MS;
  while (isWanted()) {
    if (await task()) return true;
    await new Promise((resolve) => setTimeout(resolve, pauseMs));
    pauseMs = Math.min(2 * pauseMs, LONGEST_PAUSE_MS);
  }
  return false;
}

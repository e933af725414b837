/** Runs each task when all that were queued before it have ended, however they ended. */
export function taskQueue() {
  let last: Promise<unknown> = Promise.resolve();
  return <T>(task: () => Promise<T>): Promise<T> => {
    const outcome = last.then(task);
    last = outcome.catch(() => {});
    return outcome;
  };
}

/** Runs tasks one after another. A task starts when the one before it has finished or failed. */
export function taskQueue() {
  let last: Promise<unknown> = Promise.resolve();
  return <T>(task: () => Promise<T>): Promise<T> => {
    const outcome = last.then(task);
    last = outcome.catch(() => {});
    return outcome;
  };
}

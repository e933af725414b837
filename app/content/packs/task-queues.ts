/** Runs the tasks under one key one after the other, however they end; those under other keys don't wait. */
export function taskQueues() {
  const last = new Map<string, Promise<unknown>>();
  return <T>(key: string, task: () => Promise<T>): Promise<T> => {
    const outcome = Promise.resolve(last.get(key)).then(task);
    last.set(
      key,
      outcome.catch(() => {}),
    );
    return outcome;
  };
}

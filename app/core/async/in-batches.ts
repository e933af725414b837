/** Passes the first item on at once, and together what comes within so long after it, and after that. */
export function inBatches<Item>(everyMs: number, take: (items: Item[]) => void) {
  /** Null while nothing comes. */
  let waiting: Item[] | null = null;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function pass(): void {
    if (!waiting?.length) {
      waiting = null;
      return;
    }
    const items = waiting;
    waiting = [];
    take(items);
    timer = setTimeout(pass, everyMs);
  }

  return {
    add(item: Item): void {
      if (waiting) {
        waiting.push(item);
        return;
      }
      waiting = [item];
      pass();
    },
    /** Forgets what hasn't been passed on yet. */
    drop(): void {
      clearTimeout(timer);
      waiting = null;
    },
  };
}

/** Whom to tell when something happens. Listeners may come and go while they are told. */
export function listenerList() {
  const listeners = new Set<() => void>();
  return {
    /** Answers the function that removes the listener. */
    add(listener: () => void): () => void {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    tell() {
      for (const listener of [...listeners]) listener();
    },
  };
}

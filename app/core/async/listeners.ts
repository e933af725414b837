/** A list of listeners. They may be added and removed while `tell` calls them. */
export function listenerList() {
  const listeners = new Set<() => void>();
  return {
    /** Returns the function that removes the listener. */
    add(listener: () => void): () => void {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    tell() {
      for (const listener of [...listeners]) listener();
    },
  };
}

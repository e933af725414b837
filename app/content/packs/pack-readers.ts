type ReadAnew = () => Promise<void>;

/** Pack id → the function that reads its content again. */
const readers = new Map<string, ReadAnew>();

/**
 * Registers a function that reads content of the pack. It is called after the pack was installed, updated or removed.
 */
export function readWithPack(packId: string, readAnew: ReadAnew): void {
  readers.set(packId, readAnew);
}

export async function readPacksAnew(packIds: Iterable<string>): Promise<void> {
  for (const packId of packIds) {
    await readers
      .get(packId)?.()
      .catch((error) => console.error(`[PackStore] ${packId} is unreadable:`, error));
  }
}

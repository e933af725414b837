type ReadAnew = () => Promise<void>;

/** By pack id. */
const readers = new Map<string, ReadAnew>();

/** For whoever keeps what a pack says: it is read anew once the pack has come, changed or gone. */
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

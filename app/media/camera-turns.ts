/**
 * A camera keeps the size at which it was opened first, for as long as any window has it open. So the match, whose
 * picture the opponent sees, opens its camera while those that only show one have closed theirs.
 */
const NAME = 'qlmr.cameras';

/** Nobody plays without a picture because another window hangs. */
const PATIENCE_MS = 1000;

const windows = new BroadcastChannel(NAME);

/** Opens a camera, or changes its size, before all others. */
export async function openFirst<T>(open: () => Promise<T>): Promise<T> {
  let isFirst = false;
  const opened = navigator.locks.request(NAME, { signal: AbortSignal.timeout(PATIENCE_MS) }, () => {
    isFirst = true;
    return open();
  });
  windows.postMessage('close yours');
  try {
    return await opened;
  } catch (error) {
    if (isFirst) throw error;
    return open();
  }
}

/** Keeps a camera open, but for the moments in which another window opens its own first. Answers what closes it. */
export function openInTurn(open: () => () => void): () => void {
  let isWanted = true;
  let close = () => {};
  let giveUp = () => {};

  async function takeTurns(): Promise<void> {
    while (isWanted) {
      const turn = new Promise<void>((resolve) => {
        giveUp = resolve;
      });
      await navigator.locks.request(NAME, { mode: 'shared' }, async () => {
        if (!isWanted) return;
        close = open();
        await turn;
        close();
      });
    }
  }

  const onMessage = () => giveUp();
  windows.addEventListener('message', onMessage);
  void takeTurns();
  return () => {
    isWanted = false;
    windows.removeEventListener('message', onMessage);
    close();
    giveUp();
  };
}

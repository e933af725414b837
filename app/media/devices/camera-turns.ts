/**
 * A camera keeps the size at which it was opened first, for as long as any window has it open. So the match, whose
 * picture the opponent sees, opens its camera while the windows that only show it have closed theirs.
 */
const nameOf = (deviceId: string) => `qlmr.camera.${deviceId}`;

/** Nobody plays without a picture because another window hangs. */
const PATIENCE_MS = 1000;

/** Hears which camera is to be closed for a moment. */
const windows = new BroadcastChannel('qlmr.cameras');

/** Opens a camera before all other windows. */
export async function openFirst<T>(deviceId: string, open: () => Promise<T>): Promise<T> {
  let isFirst = false;
  const signal = AbortSignal.timeout(PATIENCE_MS);
  const opened = navigator.locks.request(nameOf(deviceId), { signal }, () => {
    isFirst = true;
    return open();
  });
  windows.postMessage(deviceId);
  try {
    return await opened;
  } catch (error) {
    if (isFirst) throw error;
    return open();
  }
}

/** Keeps a camera open, but for the moments in which another window opens it first. Answers what closes it. */
export function openInTurn(deviceId: string, open: () => () => void): () => void {
  let isWanted = true;
  let close = () => {};
  let giveUp = () => {};

  async function takeTurns(): Promise<void> {
    while (isWanted) {
      const turn = new Promise<void>((resolve) => {
        giveUp = resolve;
      });
      await navigator.locks.request(nameOf(deviceId), { mode: 'shared' }, async () => {
        if (!isWanted) return;
        close = open();
        await turn;
        close();
      });
    }
  }

  const onMessage = ({ data }: MessageEvent) => data === deviceId && giveUp();
  windows.addEventListener('message', onMessage);
  void takeTurns();
  return () => {
    isWanted = false;
    windows.removeEventListener('message', onMessage);
    close();
    giveUp();
  };
}

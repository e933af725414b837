/**
 * The first window that opens a camera decides its resolution, for as long as any window has it open. The match sends
 * its picture to the opponent, so other windows close the camera briefly while the match opens it. A Web Lock for each
 * camera coordinates this.
 */
const nameOf = (deviceId: string) => `qlmr.camera.${deviceId}`;

/** How long the match waits for other windows. If one of them hangs, the match opens the camera anyway. */
const PATIENCE_MS = 1000;

/** Asks the other windows to close a camera; the message is its device id. */
const windows = new BroadcastChannel('qlmr.cameras');

/** Makes all other windows close the camera, and opens it before they open it again. */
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

/**
 * Keeps a camera open, except while another window calls `openFirst` for it. Returns a function that closes the camera.
 */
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

import { join } from 'node:path';
import { type CaptureStore, createCaptureStore } from '../captures/capture-store';
import type { SingleWindow } from './single-window';

const PURGE_INTERVAL_MS = 6 * 60 * 60 * 1000;

/** The store of what the main window showed, rid of expired captures now and every few hours. */
export function startCaptures(dataDir: string, mainWindow: SingleWindow): CaptureStore {
  const store = createCaptureStore({
    folder: join(dataDir, 'captures'),
    capturePage: async (options) => {
      if (mainWindow.current === null) throw new Error('no window');
      return mainWindow.current.capturePage(options);
    },
  });

  function purge(): void {
    store.purge({ allowGraceExpiry: false }).catch((error) => console.error('capture purge failed:', error));
  }
  purge();
  setInterval(purge, PURGE_INTERVAL_MS);
  return store;
}

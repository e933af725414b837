/*
 * Connects the capture store to the main window and keeps purging it for as long as the process
 * runs.
 */
import { join } from 'node:path';
import { HOUR_MS } from '#shared/lib/dates';
import { type CaptureStore, createCaptureStore } from '../captures/capture-store';
import type { EvidenceKeys } from '../captures/evidence-keys';
import type { SingleWindow } from './single-window';

const PURGE_INTERVAL_MS = 6 * HOUR_MS;

interface CaptureSettings {
  dataDir: string;
  evidenceKeys: EvidenceKeys;
  mainWindow: SingleWindow;
}

/** Creates the store for captures of the main window, and purges expired ones now and every few hours. */
export function startCaptures({ dataDir, evidenceKeys, mainWindow }: CaptureSettings): CaptureStore {
  const store = createCaptureStore({
    folder: join(dataDir, 'captures'),
    evidenceKeys,
    capturePage: async (options) => {
      // The window is looked up for each capture, because it may have been closed or replaced
      // since the store was created.
      if (mainWindow.current === null) throw new Error('no window');
      return mainWindow.current.capturePage(options);
    },
  });

  function purge(): void {
    store.purge({ allowGraceExpiry: false }).catch((error) => console.error('capture purge failed:', error));
  }
  // The interval first fires after six hours, so shorter runs would never purge without this call.
  purge();
  setInterval(purge, PURGE_INTERVAL_MS);
  return store;
}

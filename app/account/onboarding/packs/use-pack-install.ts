import { useState } from 'react';
import { usePackStore } from '../../../content/packs/pack-store';

type PackIds = ReadonlySet<string>;

const NONE: PackIds = new Set();

/** Installs packs one after the other. One that fails doesn't keep the rest from coming. */
export function usePackInstall() {
  const [isInstalling, setInstalling] = useState(false);
  const [done, setDone] = useState(NONE);
  const [failed, setFailed] = useState(NONE);

  async function install(packIds: readonly string[]): Promise<void> {
    setInstalling(true);
    setFailed(NONE);
    for (const id of packIds) {
      const { isInstalled, downloadPack } = usePackStore.getState();
      // Players who left the step and came back may have had it installed already.
      const isDone = isInstalled(id) || (await downloadPack(id).catch(() => false));
      const add = (ids: PackIds) => new Set([...ids, id]);
      if (isDone) setDone(add);
      else setFailed(add);
    }
    setInstalling(false);
  }

  return { isInstalling, done, failed, install };
}

import { useState } from 'react';
import { usePackStore } from '../../../content/packs/pack-store';

type PackIds = ReadonlySet<string>;

const NONE: PackIds = new Set();

/** Players who left the step and came back may have had it installed already. */
async function installOnce(packId: string): Promise<boolean> {
  const { isInstalled, downloadPack } = usePackStore.getState();
  return isInstalled(packId) || (await downloadPack(packId).catch(() => false));
}

/** Installs packs one after the other. One that fails doesn't keep the rest from coming. */
export function usePackInstall() {
  const [isInstalling, setInstalling] = useState(false);
  const [done, setDone] = useState(NONE);
  const [failed, setFailed] = useState(NONE);

  async function install(packIds: readonly string[]): Promise<void> {
    setInstalling(true);
    setFailed(NONE);
    for (const id of packIds) {
      const isDone = await installOnce(id);
      const add = (ids: PackIds) => new Set([...ids, id]);
      if (isDone) setDone(add);
      else setFailed(add);
    }
    setInstalling(false);
  }

  return { isInstalling, done, failed, install };
}

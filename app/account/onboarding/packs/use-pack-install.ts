import { useState } from 'react';
import { usePackStore } from '../../../content/packs/pack-store';

type PackIds = ReadonlySet<string>;

const NONE: PackIds = new Set();

/** The pack may already be installed if the player left this step and came back. */
async function installOnce(packId: string): Promise<boolean> {
  const { isInstalled, downloadPack } = usePackStore.getState();
  return isInstalled(packId) || (await downloadPack(packId).catch(() => false));
}

/** Installs packs one after the other. If one fails, it continues with the next. */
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

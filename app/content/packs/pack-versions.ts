interface PackVersion {
  id: string;
  version: string;
}

/** Whether `latest` is newer than `current`. A missing part counts as 0. */
export function compareVersions(current: string, latest: string): boolean {
  const currentParts = current.split('.').map(Number);
  const latestParts = latest.split('.').map(Number);
  for (let at = 0; at < Math.max(currentParts.length, latestParts.length); at += 1) {
    const [mine = 0, theirs = 0] = [currentParts[at], latestParts[at]];
    if (theirs > mine) return true;
    if (theirs < mine) return false;
  }
  return false;
}

/** The ids of the outdated packs. Empty if automatic updates are off. */
export function packsToAutoUpdate(
  installed: ReadonlyMap<string, PackVersion>,
  latest: readonly PackVersion[],
  enabled: boolean,
): string[] {
  if (!enabled) return [];
  return latest
    .filter(({ id, version }) => {
      const pack = installed.get(id);
      return pack !== undefined && compareVersions(pack.version, version);
    })
    .map(({ id }) => id);
}

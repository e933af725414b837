import { useEffect, useState } from 'react';
import { useHeroContentStore } from './hero-content-store';

export type HeroContentLoading = ReturnType<typeof useHeroContent>;

/** Reads what the pack says of the heroes, for screens that show it, and reads it again when the pack has changed. */
export function useHeroContent() {
  const isRosterLoaded = useHeroContentStore((store) => store.isRosterLoaded);
  const isArkivaneLoaded = useHeroContentStore((store) => store.isArkivaneLoaded);
  const [hasFailed, setFailed] = useState(false);

  useEffect(() => {
    if (hasFailed || (isRosterLoaded && isArkivaneLoaded)) return;
    const { loadRoster, loadArkivane } = useHeroContentStore.getState();
    Promise.all([loadRoster(), loadArkivane()]).catch(() => setFailed(true));
  }, [hasFailed, isRosterLoaded, isArkivaneLoaded]);

  return {
    isRosterLoaded,
    /** Whether there are no heroes to show because their file is damaged. */
    hasFailed: hasFailed && !isRosterLoaded,
    retry: () => setFailed(false),
  };
}

import { useEffect, useState } from 'react';
import { useHeroContentStore } from './hero-content-store';

export type HeroContentLoading = ReturnType<typeof useHeroContent>;

/** Loads the heroes and the strategy data from the pack, and again after the pack has changed. */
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
    /** The file with the heroes is damaged. */
    hasFailed: hasFailed && !isRosterLoaded,
    retry: () => setFailed(false),
  };
}

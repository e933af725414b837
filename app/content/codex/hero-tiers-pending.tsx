import { FailedState } from '../../core/kit/notices/failed-state';
import { LoadingLine } from '../../core/kit/notices/loading-line';
import { useHeroTierStore } from '../heroes/hero-tier-store';

/** Shown until the tiers are loaded, or if that failed. */
export function HeroTiersPending() {
  const hasFailed = useHeroTierStore((store) => store.error !== null);
  if (!hasFailed) return <LoadingLine>Loading tiers…</LoadingLine>;
  return <FailedState onRetry={useHeroTierStore.getState().load}>Couldn't load hero tiers.</FailedState>;
}

/*
 * Fetches the paths of a hero's pictures from the encyclopedia service and offers them as a hook.
 * Components that ask for the same slug share one cached answer.
 */
import { type HeroAssets, HeroPage } from '#shared/api/encyclopedia';
import { callService } from '../../../core/api/call-service';
import { type AnswerCache, cachedRequest } from '../../../core/async/cached-request';
import { useAnswer } from '../../../core/async/use-answer';

const heroAssets: AnswerCache<HeroAssets> = new Map();

/** Cached for each hero. Failures aren't cached. */
function fetchHeroAssets(slug: string): Promise<HeroAssets> {
  return cachedRequest(heroAssets, slug, Infinity, async () => {
    const { assets } = await callService(
      `/api/encyclopedia/characters/${encodeURIComponent(slug)}`,
      HeroPage,
    );
    // Throwing keeps an answer without pictures out of the cache, and lets the hook's users treat
    // it like a failed request.
    if (!assets) throw new Error('The answer contains no pictures of the hero');
    return assets;
  });
}

/** The paths of the hero's pictures. */
export const useHeroAssets = (slug: string) => useAnswer(slug, () => fetchHeroAssets(slug));

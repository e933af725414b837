import { type HeroAssets, HeroPage } from '#shared/api/encyclopedia';
import { callService } from '../../../core/api/call-service';
import { type AnswerCache, cachedRequest } from '../../../core/async/cached-request';

const heroAssets: AnswerCache<HeroAssets> = new Map();

/** Where the hero's pictures are. Each hero is asked for once, unless that fails. */
export function fetchHeroAssets(slug: string): Promise<HeroAssets> {
  return cachedRequest(heroAssets, slug, Infinity, async () => {
    const { assets } = await callService(
      `/api/encyclopedia/characters/${encodeURIComponent(slug)}`,
      HeroPage,
    );
    if (!assets) throw new Error('The service has no pictures of the hero');
    return assets;
  });
}

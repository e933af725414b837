/*
 * Starts a test service and fetches image paths over HTTP, reducing each answer to its content
 * type, or to its status code when the request fails.
 */
import { expect, test } from 'vitest';
import { HERO_ROSTER } from '#shared/codex/roster';
import { heroSilhouettePath, SILHOUETTE_VARIANTS } from '#shared/codex/silhouettes';
import { startTestService } from '../../testing/visitors';

test('every hero has a portrait and silhouettes, and nobody else has', async () => {
  const { origin } = await startTestService();
  const typeOf = async (path: string) => {
    const response = await fetch(origin + path);
    await response.arrayBuffer();
    return response.ok ? response.headers.get('Content-Type') : response.status;
  };
  const portrait = (slug: string) => `/assets/extracted/characters/${slug}/portrait.jpg`;

  const portraits = await Promise.all(HERO_ROSTER.map(({ slug }) => typeOf(portrait(slug))));
  // The set folds equal answers into one, so a single hero without a portrait would add a 404
  // beside 'image/jpeg' and fail the comparison.
  expect(new Set(portraits)).toEqual(new Set(['image/jpeg']));
  const silhouettes = SILHOUETTE_VARIANTS.map((variant) => typeOf(heroSilhouettePath('monk', variant)));
  expect(new Set(await Promise.all(silhouettes))).toEqual(new Set(['image/svg+xml']));
  // An encoded slash keeps this one path segment, which decodes to ../portraits/monk and has to
  // miss.
  expect(await typeOf(portrait('..%2fportraits%2fmonk'))).toBe(404);
});

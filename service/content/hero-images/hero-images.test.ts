/*
 * Checks the pictures over HTTP against a running test service, and the portrait files directly on
 * disk. One hero stands for all in the requests; the file check goes through the whole roster.
 */
import { existsSync } from 'node:fs';
import { expect, test } from 'vitest';
import { HERO_ROSTER } from '#shared/codex/roster';
import { heroSilhouettePath, SILHOUETTE_VARIANTS } from '#shared/codex/silhouettes';
import { startTestService } from '../../testing/visitors';
import { portraitFile } from './portraits';

test('every hero has a portrait and silhouettes, and unknown names get a 404', async () => {
  const { origin } = await startTestService();
  // Yields the content type on success and the status otherwise, so one comparison covers both.
  const typeOf = async (path: string) => {
    const response = await fetch(origin + path);
    await response.arrayBuffer();
    return response.ok ? response.headers.get('Content-Type') : response.status;
  };
  const portrait = (slug: string) => `/assets/extracted/characters/${slug}/portrait.jpg`;

  // Comparing the filtered list with an empty one makes a failure name the heroes without a
  // picture.
  expect(HERO_ROSTER.filter((hero) => !existsSync(portraitFile(hero)))).toEqual([]);
  expect(await typeOf(portrait('monk'))).toBe('image/jpeg');
  const silhouettes = SILHOUETTE_VARIANTS.map((variant) => typeOf(heroSilhouettePath('monk', variant)));
  expect(new Set(await Promise.all(silhouettes))).toEqual(new Set(['image/svg+xml']));
  // The name decodes to '../portraits/monk', which is no slug in the roster.
  expect(await typeOf(portrait('..%2fportraits%2fmonk'))).toBe(404);
});

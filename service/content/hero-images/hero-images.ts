/*
 * Serves a hero's page data, portrait and silhouettes. Each route first looks the requested name
 * up in the roster and from then on uses the hero found there, so file paths are built from known
 * slugs and not from the request.
 */
import { readFile } from 'node:fs/promises';
import type { HeroPage } from '#shared/api/encyclopedia';
import { HERO_ROSTER } from '#shared/codex/roster';
import { SILHOUETTE_VARIANTS } from '#shared/codex/silhouettes';
import type { Ground } from '../../core/family';
import { Refusal } from '../../core/refusal';
import { drawSilhouette } from './draw-silhouette';
import { portraitFile } from './portraits';

/** Silhouettes of the heroes, and portraits for clients without the installed pack. */
export function heroImages({ http }: Ground) {
  const heroNamed = (name: string) => HERO_ROSTER.find(({ slug }) => slug === name);

  http.get('/api/encyclopedia/characters/:hero', (c) => {
    const hero = heroNamed(c.req.param('hero'));
    // The API route answers with a `Refusal` and its message, the picture routes below with a
    // plain 404.
    if (!hero) throw new Refusal(404, 'There is no such hero.');
    return c.json<HeroPage>({
      assets: { portrait: `/assets/extracted/characters/${hero.slug}/portrait.jpg` },
    });
  });

  http.get('/assets/extracted/characters/:hero/portrait.jpg', async (c) => {
    const hero = heroNamed(c.req.param('hero'));
    if (!hero) return c.notFound();
    // Read from disk at each request.
    return c.body(await readFile(portraitFile(hero)), 200, { 'Content-Type': 'image/jpeg' });
  });

  http.get('/assets/extracted/characters/:hero/silhouette/:file', (c) => {
    const hero = heroNamed(c.req.param('hero'));
    // Compares whole file names, so 'tile-dark.svg' finds 'tile-dark', while the name without its
    // ending finds nothing.
    const variant = SILHOUETTE_VARIANTS.find((name) => `${name}.svg` === c.req.param('file'));
    if (!hero || !variant) return c.notFound();
    return c.body(drawSilhouette(hero, variant), 200, { 'Content-Type': 'image/svg+xml' });
  });
}

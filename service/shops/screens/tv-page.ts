import { existsSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { renderDisplay } from '#shared/displays/draw/render-display';
import { formatPairCode } from '#shared/displays/pair-code';
import { html, trustedMarkup } from '#shared/lib/markup';
import { clock } from '../../core/clock';
import type { Ground } from '../../core/family';
import { displayModels } from '../displays/display-models';
import { tvDocument } from './tv-document';
import { tvs } from './tvs';

/** What a TV opens: first a code, by which a shop makes the TV one of its screens, and then that screen. */
export function tvPage({ http, use }: Ground) {
  const { now } = use(clock);
  const { add, callOf } = use(tvs);
  const modelOf = use(displayModels);

  // The type that screens are written in stands beside the built service.
  http.get('/assets/:font{[\\w-]+\\.woff2?}', async (c) => {
    const file = new URL(`./assets/${c.req.param('font')}`, import.meta.url);
    return existsSync(file)
      ? c.body(await readFile(file), 200, { 'Content-Type': 'font/woff2' })
      : c.notFound();
  });

  http.get('/tv', (c) => c.redirect(`/tv/${add().token}`));

  http.get('/tv/:token', (c) => {
    const tv = callOf(c.req.param('token'));
    if (!tv) return c.redirect('/tv');
    const { screen, code } = tv;
    if (screen) {
      const drawing = renderDisplay(modelOf(screen.shop, screen), { now: now().getTime() });
      return c.html(tvDocument(`${screen.name} · ${screen.shop.name}`, trustedMarkup(drawing)));
    }
    return c.html(
      tvDocument(
        formatPairCode(code),
        html`
          <div>
            <h1 class="tv-code">${formatPairCode(code)}</h1>
            <p class="tv-hint">Type this code in the Store Hub, under Screens and “Add a TV”. It lasts ten minutes.</p>
          </div>`,
      ),
    );
  });
}

import { formatPairCode } from '#shared/displays/pair-code';
import { html } from '#shared/lib/markup';
import type { Ground } from '../../core/family';
import { page } from '../../core/page';
import { tvs } from './tvs';

const RELOAD_SECONDS = '5';

/** What a TV opens: first a code, by which a shop makes the TV one of its screens. */
export function tvPage({ http, use }: Ground) {
  const { add, callOf } = use(tvs);

  http.get('/tv', (c) => c.redirect(`/tv/${add().token}`));

  http.get('/tv/:token', (c) => {
    const tv = callOf(c.req.param('token'));
    if (!tv) return c.redirect('/tv');
    c.header('Refresh', RELOAD_SECONDS);
    const { screen, code } = tv;
    if (screen) {
      return c.html(page(screen.name, html`<p>This is now a screen of <b>${screen.shop.name}</b>.</p>`));
    }
    return c.html(
      page(
        formatPairCode(code),
        html`<p>Type this code in the Store Hub, under Screens and “Add a TV”. It lasts ten minutes.</p>`,
      ),
    );
  });
}

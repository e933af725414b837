import { existsSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { getCookie, setCookie } from 'hono/cookie';
import { deleteAccountCoreModule } from '#shared/account/page-modules';
import type { DisplayModel } from '#shared/api/display-model';
import { bracketRenderModule } from '#shared/displays/bracket/page-module';
import { renderAdSlide } from '#shared/displays/draw/ad-slide';
import { renderDisplay } from '#shared/displays/draw/render-display';
import { formatPairCode } from '#shared/displays/pair-code';
import { DAY_MS, SECOND_MS } from '#shared/lib/dates';
import { html, type Markup, trustedMarkup } from '#shared/lib/markup';
import { installModule } from '#shared/lib/qlmr';
import { clock } from '../../core/clock';
import type { Ground } from '../../core/family';
import { displayModels } from '../displays/display-models';
import { tvDocument } from './tv-document';
import { tvs } from './tvs';

// `renderDisplay` expects these modules on the `QLMR` namespace, to draw brackets and to replace the names of erased
// players.
installModule('bracketRender', bracketRenderModule, 'keep');
installModule('deleteAccountCore', deleteAccountCoreModule, 'keep');

/** The heights of the canvas on which screens are drawn. */
const AD_HEIGHTS = { landscape: 900, portrait: 1600 };

/** Contains the secret token by which a TV is recognised after it was switched off. */
const COOKIE = 'quillmoor-tv';
const YEAR_S = (365 * DAY_MS) / SECOND_MS;

/** The full-screen ads. The page rotates them by itself, so they continue when the service responds slowly. */
function drawAds({ screen: { orientation }, rotation }: DisplayModel): Markup | null {
  if (!rotation?.slides.length) return null;
  const { everySec, eachSec, slides } = rotation;
  return html`
    <div class="tv-ads tv-ads--${orientation}" data-every="${everySec}" data-each="${eachSec}">
      ${slides.map((slide) => html`<div class="tv-ad">${trustedMarkup(renderAdSlide(slide, { height: AD_HEIGHTS[orientation] }))}</div>`)}
    </div>`;
}

/**
 * The page that a TV opens. It shows a pairing code until a shop adds the TV, and that screen's content from then on.
 */
export function tvPage({ http, use }: Ground) {
  const { now } = use(clock);
  const { add, callOf } = use(tvs);
  const modelOf = use(displayModels);

  // The build copies the fonts for screens to `assets/` next to the service.
  http.get('/assets/:font{[\\w-]+\\.woff2?}', async (c) => {
    const file = new URL(`./assets/${c.req.param('font')}`, import.meta.url);
    return existsSync(file)
      ? c.body(await readFile(file), 200, { 'Content-Type': 'font/woff2' })
      : c.notFound();
  });

  http.get('/tv', (c) => {
    const { token } = callOf(getCookie(c, COOKIE) ?? '') ?? add();
    return c.redirect(`/tv/${token}`);
  });

  http.get('/tv/:token', (c) => {
    const tv = callOf(c.req.param('token'));
    if (!tv) return c.redirect('/tv');
    const { token, screen, code } = tv;
    setCookie(c, COOKIE, token, { path: '/tv', httpOnly: true, sameSite: 'Lax', maxAge: YEAR_S });
    if (screen) {
      const model = modelOf(screen.shop, screen);
      const drawing = renderDisplay(model, { now: now().getTime() });
      return c.html(
        tvDocument(
          `${screen.name} · ${screen.shop.name}`,
          html`<div class="tv-screen" data-each="${model.ads?.seconds}">${trustedMarkup(drawing)}</div>${drawAds(model)}`,
        ),
      );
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

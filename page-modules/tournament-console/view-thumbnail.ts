/*
 * Draws a small picture of the View Screen: the branding and name at the top, a sketch of the
 * chosen layout, and the pinned announcement below. The sketches are built once, when the module
 * loads, and hold no data of the tournament.
 */
import type { TournamentBranding, TournamentRecord, ViewLayout } from '#shared/api/tournaments';
import { html, type Markup } from '#shared/lib/markup';
import type { ConsoleHost } from './console-host';
import { consoleMediaUrl } from './console-links';
import { drawnAccent } from './tournament-texts';
import './view-thumbnail.css';

interface Thumbnail {
  tournament: Pick<TournamentRecord, 'name' | 'branding' | 'hostShop'>;
  /** The saved settings, or those being previewed. */
  brand: Pick<TournamentBranding, 'accent' | 'tagline' | 'useShopBranding'>;
  layout: ViewLayout;
  /** The pinned announcement. */
  pinned?: string | null;
}

/**
 * `rows` can be called here, above its declaration, because function declarations are hoisted. As
 * a `const` it would throw while the module loads.
 */
const VIEW_SCREEN_MODES: Record<ViewLayout, { label: string; body: Markup }> = {
  pairings: {
    label: 'Pairings',
    body: rows((place) => html`<b>T${place}</b><i></i><span>vs</span><i></i>`),
  },
  standings: { label: 'Standings', body: rows((place) => html`<b>${place}</b><i></i><u></u>`) },
  break: { label: 'Break', body: rows(() => html``) },
};

/**
 * Places run from 1 to 3, so the pairings show T1, T2 and T3. The break layout draws nothing in
 * them, which leaves three empty rows.
 */
function rows(draw: (place: number) => Markup): Markup {
  return html`${[1, 2, 3].map((place) => html`<div>${draw(place)}</div>`)}`;
}

/** A miniature of the View Screen. */
export function renderViewThumbnail(
  host: ConsoleHost,
  { tournament, brand, layout, pinned }: Thumbnail,
): Markup {
  const { name, branding, hostShop } = tournament;
  // Pictures come from the tournament's branding, not from `brand`, whose type has none. If there
  // is no icon, its frame is still drawn.
  const [banner, icon] = [branding.bannerUrl, branding.iconUrl].map((url) => consoleMediaUrl(host, url));
  const { label, body } = VIEW_SCREEN_MODES[layout];
  return html`
    <div class="qlmr-tn-thumb qlmr-tn-accent" data-accent="${drawnAccent(brand.accent)}" data-layout="${layout}">
      ${banner && html`<img class="qlmr-tn-thumb__banner" src="${banner}" alt="" data-may-fail>`}
      <div class="qlmr-tn-thumb__head">
        <span class="qlmr-tn-thumb__icon">${icon && html`<img src="${icon}" alt="" data-may-fail>`}</span>
        <div>
          <strong>${name || 'Tournament'}</strong>
          ${brand.tagline && html`<p>${brand.tagline}</p>`}
        </div>
        ${brand.useShopBranding && hostShop?.name && html`<span class="qlmr-tn-thumb__shop">${hostShop.name}</span>`}
      </div>
      <p class="qlmr-tn-thumb__label">${label}</p>
      <div class="qlmr-tn-thumb__body" aria-hidden="true">${body}</div>
      ${pinned && html`<p class="qlmr-tn-thumb__pinned">${pinned}</p>`}
    </div>`;
}

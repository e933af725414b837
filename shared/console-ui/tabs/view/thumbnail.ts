/*
 * Draws an imitation of the View Screen from what the caller passes in. The name, the pictures and
 * the shop come from the tournament, while the accent, the tagline and the choice to show the shop
 * come from a separate brand, so a form can preview its edits. The layout picks a label and three
 * sample rows from a fixed table; they are not the real pairings or standings.
 */
import type { TournamentBranding, TournamentRecord, ViewLayout } from '#shared/api/tournaments';
import type { ConsoleHost } from '#shared/console-ui/console-host';
import { consoleMediaUrl } from '#shared/console-ui/console-links';
import { html, type Markup } from '#shared/lib/markup';
import './thumbnail.css';

const BAR = html`<i></i>`;

const pairing = (table: number) => html`<li><b>T${table}</b>${BAR}<span>vs</span>${BAR}</li>`;
const place = (rank: number) => html`<li><b>${rank}</b>${BAR}<s></s></li>`;

/**
 * Every layout must have an entry, or the record does not compile. The rows are built once, when
 * the module loads, and shared by all thumbnails. For the break layout the numbers are ignored and
 * only their count matters.
 */
const BOARDS: Readonly<Record<ViewLayout, [label: string, rows: readonly Markup[]]>> = {
  pairings: ['Pairings', [1, 2, 3].map(pairing)],
  standings: ['Standings', [1, 2, 3].map(place)],
  break: ['Break', [1, 2, 3].map(() => html`<li class="is-sponsor"></li>`)],
};

/** The View Screen in small. The brand may be one that isn't saved yet. */
export function viewThumbnail(
  host: ConsoleHost,
  { name, branding, hostShop }: Pick<TournamentRecord, 'name' | 'branding' | 'hostShop'>,
  { accent, tagline, useShopBranding }: Pick<TournamentBranding, 'accent' | 'tagline' | 'useShopBranding'>,
  layout: ViewLayout,
  pinned: string | null,
): Markup {
  // The banner and the icon are resolved through the host in the same way. Without a URL the image
  // is left out, but the frame around the icon stays.
  const [banner, icon] = [branding.bannerUrl, branding.iconUrl].map((url) => consoleMediaUrl(host, url));
  const [label, rows] = BOARDS[layout];
  return html`
    <div class="qlmr-tn-thumb" data-accent="${accent}" data-mode="${layout}">
      ${banner && html`<img class="qlmr-tn-thumb__banner" src="${banner}" alt="" data-may-fail>`}
      <div class="qlmr-tn-thumb__head">
        <span class="qlmr-tn-thumb__icon">${icon && html`<img src="${icon}" alt="" data-may-fail>`}</span>
        <div>
          <strong>${name || 'Tournament'}</strong>
          ${tagline && html`<p>${tagline}</p>`}
        </div>
        ${useShopBranding && hostShop?.name && html`<span class="qlmr-tn-thumb__shop">${hostShop.name}</span>`}
      </div>
      <div class="qlmr-tn-thumb__board">
        <p>${label}</p>
        <ul>${rows}</ul>
      </div>
      ${pinned && html`<p class="qlmr-tn-thumb__pinned">${pinned}</p>`}
    </div>`;
}

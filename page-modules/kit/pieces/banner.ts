import { html, type Markup } from '#shared/lib/markup';
import type { Pillar } from '#shared/navigation/pillars';
import type { Content } from './button';
import './banner.css';

export interface BannerOptions {
  pillar: Pillar;
  eyebrow: Content;
  subtitle?: Content;
  actions?: Content;
}

/**
 * The header of a page, in the colours of its area. Wrap words of the title in `qlmr-banner__accent` to highlight them.
 */
export function banner(title: Content, { pillar, eyebrow, subtitle, actions }: BannerOptions): Markup {
  return html`
    <header class="qlmr-banner" data-variant="${pillar}">
      <p class="qlmr-banner__eyebrow">${eyebrow}</p>
      <h1 class="qlmr-banner__title">${title}</h1>
      ${subtitle && html`<p class="qlmr-banner__sub">${subtitle}</p>`}
      ${actions && html`<div class="qlmr-banner__actions">${actions}</div>`}
    </header>`;
}

/*
 * Supplies the title, expiry check and preview markup for pictures, with a fallback text where an
 * address is rejected.
 */
import { safeMediaUrl } from '#modules/store-hub/kit/asset-urls';
import type { MediaItem } from '#shared/api/shop-ads';
import { html, type Markup } from '#shared/lib/markup';
import { serviceNow } from '#shared/lib/now';

export function titleOf({ title }: Pick<MediaItem, 'title'>): string {
  return title || 'Untitled';
}

/**
 * A picture expires at the exact instant given, not after it. Null means no end, and an unreadable
 * date counts as not expired because comparing NaN gives false.
 */
export function hasExpired({ expiresAt }: Pick<MediaItem, 'expiresAt'>): boolean {
  return expiresAt !== null && Date.parse(expiresAt) <= serviceNow();
}

/** A picture of the library, or the text `without` if it can't be shown. */
export function picture(url: string | undefined, alt: string, without = 'No preview'): Markup {
  const address = safeMediaUrl(url);
  return html`
    <span class="qlmr-sh-md-picture" data-without="${without}">
      ${
        address
          ? html`<img src="${address}" alt="${alt}" data-key="${address}" data-may-fail loading="lazy" draggable="false">`
          : html`<span>${without}</span>`
      }
    </span>`;
}

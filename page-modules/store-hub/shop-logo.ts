import { html, type Markup } from '#shared/lib/markup';
import { safeImageUrl } from './kit/asset-urls';
import { initials } from './kit/texts';

/** A shop's logo, or its initials if there is none. */
export function shopLogo({ name, logoUrl }: { name: string; logoUrl: string | null }): Markup {
  const address = safeImageUrl(logoUrl);
  return html`
    <span class="qlmr-sh-logo" aria-hidden="true">
      <span>${initials(name)}</span>
      ${address && html`<img class="qlmr-sh-logo__img" src="${address}" alt="">`}
    </span>`;
}

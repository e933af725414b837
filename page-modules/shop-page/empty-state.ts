/*
 * Builds the message that replaces an empty list of shops. With `filtered` it says that the
 * filters match nothing and adds a button to clear them; the button for submitting a shop appears
 * either way. The buttons carry only action names, which `bind` turns into calls of the host's
 * callbacks.
 */
import { term } from '#modules/kit/frame/term';
import { html } from '#shared/lib/markup';
import { actionButton } from './blocks';

/** Shown instead of an empty list of shops. */
export function emptyState(options?: { filtered?: boolean } | null): string {
  const filtered = options?.filtered ?? false;
  return html`<div class="sp-emptystate" data-sp-empty><svg class="sp-empty-art" width="120" height="90" viewBox="0 0 120 90" fill="none" stroke="currentColor" stroke-width="2.5" stroke-linejoin="round" aria-hidden="true"><path d="M22 38v42h76V38M14 20h92l6 18H8zM38 20v18M60 20v18M82 20v18M34 80V54h20v26M66 54h20v14H66z"></path></svg><p class="sp-emptystate__title">${
    filtered ? 'No shops match these filters' : 'No shops listed yet'
  }</p><div class="sp-emptystate__act">${filtered && actionButton(term('clearFilters'), 'clear-filters', 'sp-btn--ghost')}${actionButton(
    term('submitYourShop'),
    'submit-shop',
    'sp-btn--gold',
  )}</div></div>`.toString();
}

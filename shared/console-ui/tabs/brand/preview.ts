/*
 * Draws a pairings screen as it would look with the brand settings being tried out, changes not
 * yet saved included. The draft is read anew at each draw, so the picture follows what is edited
 * in the other sections of the brand.
 */
import { isBusy, outcome } from '#shared/console-ui/desk/change';
import type { Desk } from '#shared/console-ui/desk/desk';
import type { Section } from '#shared/console-ui/desk/sections';
import { renderViewThumbnail } from '#shared/console-ui/view-thumbnail';
import { html } from '#shared/lib/markup';
import { button } from '#shared/ui/kit/button';
import { panel } from '#shared/ui/kit/panel';
import { pageEvents } from '#shared/ui/page-module/page-events';
import { BRAND, brandDraft, saveBrand } from './brand-settings';

const on = pageEvents<Desk>()({
  actions: { 'brand-save': (_, desk) => saveBrand(desk) },
});

/** How a screen at the venue would look, and what makes it look so. */
export const preview: Section = {
  on,
  draw(desk) {
    const { tournament, console } = desk;
    // Uploads and removals of pictures have places of their own, but tell their failures in this
    // one, so the outcome below may speak of them too.
    const isSaving = isBusy(desk, BRAND);
    return html`
      ${panel(
        { title: 'Preview', key: 'preview', padding: 'sm' },
        renderViewThumbnail(console.host, { tournament, brand: brandDraft(desk), layout: 'pairings' }),
      )}
      ${button(isSaving ? 'Saving…' : 'Save Brand Settings', {
        look: 'primary',
        disabled: isSaving,
        on: on.action('brand-save'),
      })}
      ${outcome(desk, BRAND)}`;
  },
};

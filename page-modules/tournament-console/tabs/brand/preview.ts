/*
 * Draws the view screen thumbnail and the button that saves the brand settings. The thumbnail gets
 * the draft rather than the saved settings, so edits show before they are saved. The outcome below
 * the button also covers picture uploads and removals, because those changes name `BRAND` in
 * `saidIn`.
 */
import { isBusy, outcome } from '#modules/kit/frame/changes';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { panel } from '#modules/kit/pieces/panel';
import type { Desk } from '#modules/tournament-console/desk/desk';
import type { Section } from '#modules/tournament-console/desk/sections';
import { renderViewThumbnail } from '#modules/tournament-console/view-thumbnail';
import { html } from '#shared/lib/markup';
import { BRAND, brandDraft, saveBrand } from './brand-settings';

const on = pageEvents<Desk>()({
  actions: { 'brand-save': (_, desk) => saveBrand(desk) },
});

/** A preview of the View Screen, and the settings that affect it. */
export const preview: Section = {
  on,
  draw(desk) {
    const { tournament, console } = desk;
    // Disables the button while a save is running, so a second click can't start another.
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

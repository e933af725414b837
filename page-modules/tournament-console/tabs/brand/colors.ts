/*
 * Draws the accent buttons and display toggles, and turns their clicks into edits of the brand
 * draft. Each draw reads the draft through `brandDraft` and each click goes back through
 * `changeBrand`, so the section keeps no state of its own.
 */
import { pageEvents } from '#modules/kit/frame/page-events';
import { panel } from '#modules/kit/pieces/panel';
import type { Desk } from '#modules/tournament-console/desk/desk';
import type { Section } from '#modules/tournament-console/desk/sections';
import { toggle } from '#modules/tournament-console/toggle';
import { drawnAccent } from '#modules/tournament-console/tournament-texts';
import { TOURNAMENT_ACCENTS, type TournamentAccent } from '#shared/api/tournaments';
import { html, type Markup } from '#shared/lib/markup';
import { brandDraft, changeBrand } from './brand-settings';

/**
 * The Record type demands an entry for each accent, so adding one to `TournamentAccent` fails to
 * compile until it gets a label and hint here.
 */
const CONSOLE_ACCENTS: Record<TournamentAccent, { label: string; hint: string }> = {
  cyan: { label: 'Cyan', hint: 'Primary accent' },
  magenta: { label: 'Magenta', hint: 'High energy' },
  orange: { label: 'Orange', hint: 'Competitive' },
  gold: { label: 'Gold', hint: 'Premium' },
};

/**
 * The buttons carry their arguments: an accent button passes its value, a toggle passes the field
 * to flip. With `sponsorSlides` true in the draft, a click writes `{ sponsorSlides: false }`.
 */
const on = pageEvents<Desk>()({
  actions: {
    'brand-accent-set': ({ value }: { value: TournamentAccent }, desk) =>
      changeBrand(desk, { accent: value }),
    'brand-toggle': ({ field }: { field: 'useShopBranding' | 'sponsorSlides' }, desk) =>
      changeBrand(desk, { [field]: !brandDraft(desk)[field] }),
  },
});

/**
 * `chosen` is the accent as `drawnAccent` returns it, not the raw draft value, so the pressed
 * button follows that function's result.
 */
function drawAccent(value: TournamentAccent, chosen: TournamentAccent): Markup {
  const { label, hint } = CONSOLE_ACCENTS[value];
  return html`
    <button type="button" class="qlmr-tn-accent qlmr-tn-colour" data-accent="${value}" data-key="${value}"
      aria-pressed="${String(value === chosen)}"${on.action('brand-accent-set', { value })}>
      <strong>${label}</strong>
      ${hint}
    </button>`;
}

export const colors: Section = {
  on,
  draw(desk) {
    const { accent, useShopBranding, sponsorSlides } = brandDraft(desk);
    return panel(
      { title: 'Color & Display', key: 'colors', className: 'qlmr-tn-section' },
      html`
        <div class="qlmr-tn-colours">${TOURNAMENT_ACCENTS.map((value) => drawAccent(value, drawnAccent(accent)))}</div>
        ${toggle({
          name: 'useShopBranding',
          label: 'Use shop branding on view screen',
          hint: "Show the shop's name and logo on the public view screen.",
          isOn: useShopBranding,
          on: on.action('brand-toggle', { field: 'useShopBranding' }),
        })}
        ${toggle({
          name: 'sponsorSlides',
          label: 'Show sponsor slide on breaks',
          hint: 'Cycle through sponsor images during round breaks.',
          isOn: sponsorSlides,
          on: on.action('brand-toggle', { field: 'sponsorSlides' }),
        })}`,
    );
  },
};

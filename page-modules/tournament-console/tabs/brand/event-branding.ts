/*
 * Shows the title and banner from the tournament record next to a tagline field bound to the brand
 * draft. The title is only displayed; typing in the tagline edits the draft. The banner button
 * relies on the upload events of `pictures.ts`, which is why the section registers both event
 * sets.
 */
import { pageEvents } from '#modules/kit/frame/page-events';
import { textField } from '#modules/kit/pieces/fields';
import { panel } from '#modules/kit/pieces/panel';
import { consoleMediaUrl } from '#modules/tournament-console/console-links';
import type { Desk } from '#modules/tournament-console/desk/desk';
import type { Section } from '#modules/tournament-console/desk/sections';
import { html } from '#shared/lib/markup';
import { cutText } from '#shared/lib/texts';
import { brandDraft, changeBrand } from './brand-settings';
import { pictureEvents, uploadButton } from './pictures';

const TAGLINE_MAX = 50;

const on = pageEvents<Desk>()({
  inputs: {
    // `maxlength` limits typing in the browser, and the cut applies the same limit of 50 to
    // whatever value reaches the handler.
    brandTagline: ({ value }, desk) => changeBrand(desk, { tagline: cutText(value, TAGLINE_MAX) }),
  },
});

/** Name, tagline and banner of the tournament. */
export const eventBranding: Section = {
  on: [on, pictureEvents],
  draw(desk) {
    const { name, branding } = desk.tournament;
    // Without a banner address the image is left out, while the upload button stays.
    const banner = consoleMediaUrl(desk.console.host, branding.bannerUrl);
    return panel(
      { title: 'Event Branding', key: 'event-branding', className: 'qlmr-tn-section' },
      html`
        ${banner && html`<img class="qlmr-tn-banner" src="${banner}" alt="" data-may-fail>`}
        <div class="qlmr-tn-tools">${uploadButton(desk, 'banner', 'Change banner')}</div>
        <div class="qlmr-field">
          <span class="qlmr-field__label">Event title</span>
          <strong>${name || 'Tournament'}</strong>
        </div>
        ${textField({
          name: 'tagline',
          id: 'tn-brand-tagline',
          label: 'Subtitle / tagline',
          value: brandDraft(desk).tagline,
          on: on.input('brandTagline'),
          control: { maxlength: TAGLINE_MAX, autocomplete: 'off', 'data-field': 'brandTagline' },
        })}`,
    );
  },
};

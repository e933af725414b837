/*
 * Draws the pictures of an event: one tile each for banner and icon, one for each sponsor picture,
 * and a button to add sponsors. The tiles and the upload itself come from `pictures`.
 */
import { panel } from '#modules/kit/pieces/panel';
import type { Section } from '#modules/tournament-console/desk/sections';
import { html } from '#shared/lib/markup';
import { fileFields, pictureTile, uploadButton } from './pictures';

/**
 * Limits the button for adding: with five pictures it is still drawn, with six it is gone.
 */
const SPONSORS_MAX = 6;

export const assets: Section = {
  draw(desk) {
    const { bannerUrl, iconUrl, sponsorUrls } = desk.tournament.branding;
    return panel(
      { title: 'Event Assets', key: 'assets', className: 'qlmr-tn-section' },
      html`
        <div class="qlmr-tn-assets">
          ${pictureTile(desk, 'banner', 'Banner Image', bannerUrl)}
          ${pictureTile(desk, 'icon', 'Event Icon', iconUrl)}
          ${sponsorUrls.map((url) => pictureTile(desk, 'sponsor', 'Sponsor', url))}
        </div>
        ${
          sponsorUrls.length < SPONSORS_MAX &&
          html`<div class="qlmr-tn-tools">${uploadButton(desk, 'sponsor', '+ Add sponsor image')}</div>`
        }
        ${fileFields()}`,
    );
  },
};

/*
 * Draws a panel with a single link that opens the tournament's View Screen in a new tab. The
 * address is built from the console's host and the tournament's id on each draw, so the section
 * needs no handlers.
 */
import { icon } from '#modules/kit/pieces/icon';
import { panel } from '#modules/kit/pieces/panel';
import { consoleViewScreenUrl } from '#modules/tournament-console/console-links';
import type { Section } from '#modules/tournament-console/desk/sections';
import { html } from '#shared/lib/markup';

export const openScreen: Section = {
  draw: ({ console, tournament }) =>
    panel(
      { title: 'View Screen Control', key: 'open-screen' },
      html`
        <div class="qlmr-tn-open-screen">
          <p>Open the View Screen to show live tournament information.</p>
          <a class="qlmr-btn qlmr-btn--primary" target="_blank" rel="noopener noreferrer"
            href="${consoleViewScreenUrl(console.host, tournament.id)}">${icon('screen')}Open View Screen</a>
        </div>`,
    ),
};

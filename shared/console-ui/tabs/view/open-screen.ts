/*
 * Draws a single panel with the link to the tournament's View Screen, and keeps no state and
 * handles no events.
 */
import { consoleViewScreenUrl } from '#shared/console-ui/console-links';
import type { Section } from '#shared/console-ui/desk/sections';
import { html } from '#shared/lib/markup';
import { icon } from '#shared/ui/kit/icon';
import { panel } from '#shared/ui/kit/panel';

export const openScreen: Section = {
  // The link opens in a new tab, so the console stays open, and noopener gives the new page no
  // handle on it.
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

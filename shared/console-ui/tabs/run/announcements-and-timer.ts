/*
 * Draws one panel with the announcement and the clock of the round. The right to announce or to
 * view settings brings the first part, while hasClock alone decides on the second.
 */
import type { Section } from '#shared/console-ui/desk/sections';
import { mayAny } from '#shared/console-ui/rights';
import { html } from '#shared/lib/markup';
import { panel } from '#shared/ui/kit/panel';
import { announcement, announcementEvents } from './announcement';
import { clockEvents, hasClock, roundClock } from './round-clock';

/**
 * With timer.control alone the panel still appears, but without the announcement.
 */
export const announcementsAndTimer: Section = {
  needs: ['announce.post', 'view.settings', 'timer.control'],
  draw: (desk) =>
    panel(
      { title: 'Announcements & Timer', key: 'announcements' },
      html`
        <div class="qlmr-tn-room">
          ${mayAny(desk.tournament, ['announce.post', 'view.settings']) && announcement(desk)}
          ${hasClock(desk) && roundClock(desk)}
        </div>`,
    ),
  on: [clockEvents, announcementEvents],
};

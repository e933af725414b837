/*
 * Joins the announcement form and the round clock in one panel and passes on the events of both.
 * Each half is drawn on its own condition: the form needs either of its two rights, the clock
 * depends on its own check.
 */
import { panel } from '#modules/kit/pieces/panel';
import type { Section } from '#modules/tournament-console/desk/sections';
import { mayAny } from '#modules/tournament-console/rights';
import { html } from '#shared/lib/markup';
import { announcement, announcementEvents } from './announcement';
import { clockEvents, hasClock, roundClock } from './round-clock';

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

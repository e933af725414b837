/*
 * Draws the hub section that gathers invitations, screen passes and, depending on the viewer's
 * roles, either a dashboard for organizers or an introduction for others. The visit is passed
 * unchanged to each panel, and this code picks which panels appear and in which order. The inbox
 * is filled through `load` and `follow`, and the events of the two inbox panels are handled
 * through `on`.
 */
import { hostRules } from '#modules/kit/frame/host-rules';
import type { IconName } from '#modules/kit/pieces/icon';
import { type StatOptions, stat } from '#modules/kit/pieces/stat';
import type { Section, Visit } from '#modules/organizer-hub/hub';
import { formatCount } from '#modules/organizer-hub/hub-texts';
import { inbox, loadInbox } from '#modules/organizer-hub/inbox/inbox';
import { invitationEvents, invitationsPanel } from '#modules/organizer-hub/inbox/invitations';
import { passEvents, screenPassesPanel } from '#modules/organizer-hub/inbox/screen-passes';
import { html, type Markup } from '#shared/lib/markup';
import { ownValue } from '#shared/lib/records';
import { activityPanel } from './activity-panel';
import { featuredCards } from './featured-cards';
import { onboarding, quickActions } from './quick-actions';
import { hostingPanel, shopsPanel } from './shops-panel';

export const overview: Section<Visit> = {
  draw: (visit) => html`
    ${invitationsPanel(visit)}
    ${screenPassesPanel(visit)}
    ${isOrganizer(visit) ? drawOrganized(visit) : onboarding(visit)}`,
  on: [invitationEvents, passEvents],
  // A loaded inbox gives `true` without another request. `follow` calls `loadInbox` without this
  // check.
  load: (visit) => inbox(visit).hasLoaded || loadInbox(visit),
  follow: loadInbox,
  stays: true,
};

/**
 * One of the four roles is enough for the dashboard; with none of them, `draw` shows the
 * onboarding panel.
 */
function isOrganizer({ record: { roles } }: Visit): boolean {
  return roles.shop || roles.tournament || roles.admin || roles.moderator;
}

function drawOrganized(visit: Visit): Markup {
  return html`
    ${quickActions(visit)}
    ${drawStats(visit)}
    ${featuredCards(visit)}
    ${shopsPanel(visit)}
    ${hostingPanel(visit)}
    ${activityPanel(visit)}`;
}

/**
 * Keyed by the tile ids of the host rules. A tile with another id is still drawn, just without an
 * accent or icon from here.
 */
const TILE_LOOKS: Readonly<Record<string, { accent: StatOptions['accent']; icon: IconName }>> = {
  activeEvents: { accent: 'cyan', icon: 'calendar' },
  openSignups: { accent: 'magenta', icon: 'users' },
  shopFollowers: { accent: 'gold', icon: 'heart' },
  pendingApprovals: { accent: 'orange', icon: 'clock' },
};

function drawStats({ record }: Visit): Markup {
  return html`
    <div class="qlmr-statrow" data-key="stats">
      ${hostRules
        .statTiles(record.stats)
        .map(({ id, label, value, sub }) =>
          stat({ ...ownValue(TILE_LOOKS, id), value: formatCount(value), label, hint: sub }),
        )}
    </div>`;
}

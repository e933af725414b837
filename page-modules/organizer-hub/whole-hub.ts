/*
 * Describes the complete hub to its controller: where it starts, which places the viewer can
 * reach, which section belongs to a place and how the frame around it is drawn. The tabs offered
 * are worked out from the hub record each time, both for checking a wish and for drawing the bar,
 * so the two agree. The section's own markup arrives as `body` and is placed under the banner.
 */
import { hostRules } from '#modules/kit/frame/host-rules';
import { banner } from '#modules/kit/pieces/banner';
import { tabs } from '#modules/kit/pieces/tabs';
import type { OrganizerHubRecord } from '#shared/api/organizer-hub';
import { html, type Markup } from '#shared/lib/markup';
import { ownValue } from '#shared/lib/records';
import type { HubTab } from '#shared/organizer/hub-tabs';
import type { Place, Visit } from './hub';
import type { HubKind, HubState } from './hub-controller';
import { type HubMountOptions, richClass } from './hub-host';
import { hubNav } from './hub-nav';
import { HUB_SECTIONS } from './section-table';

/**
 * The place for every refused wish. Its other fields are empty, so no view or id of the refused
 * tab is carried along.
 */
const OVERVIEW: Place = { tab: 'overview', view: '', id: '', shopId: '' };

/** The tabs that the viewer's roles may open. */
function offeredTabs(record: OrganizerHubRecord | null): HubTab[] {
  // A tab needs both the host rules' consent and an entry in the section table; without the second
  // check the bar could offer a tab that has nothing to draw.
  return hostRules.hubTabsFor(record).filter(({ id }) => ownValue(HUB_SECTIONS, id));
}

/** The complete hub, with its overview and tabs. */
export function wholeHub({ tab, view, id, shopId }: NonNullable<HubMountOptions['initial']>): HubKind<Visit> {
  // The `||` defaults replace empty strings as well as missing values, so an initial tab of ""
  // starts at the overview.
  return {
    start: { tab: tab || 'overview', view: view || '', id: id || '', shopId: shopId || '' },
    // For example, a wish for `admin` by a viewer who isn't offered that tab becomes the overview,
    // while an offered tab keeps its view and ids unchanged.
    reach: (wish, record) => (offeredTabs(record).some((one) => one.id === wish.tab) ? wish : OVERVIEW),
    sectionAt: (place) => ownValue(HUB_SECTIONS, place.tab),
    complete: (visit) => visit,
    drawClosed: () => null,
    draw,
  };
}

function draw(hub: HubState, body: Markup): Markup {
  const { host, place, record } = hub;
  // With one tab or none on offer, the body is shown without a tab bar. If the current place isn't
  // among the tabs, the bar marks the overview as selected.
  const offered = offeredTabs(record);
  const welcome = host.displayName && `Welcome back, ${host.displayName}. `;
  return html`
    <div class="qlmr-oh${richClass(host)}" data-surface="${host.surface}">
      ${banner(html`Run your <span class="qlmr-banner__accent">tables</span>`, {
        pillar: 'colosseum',
        eyebrow: 'Organizer Hub',
        subtitle: html`
          ${welcome}Your shop, tournaments and events in one place.
          <a href="${host.servicePage('/help#stores')}" data-role="help-link" target="_blank" rel="noopener">Help</a>`,
      })}
      ${
        offered.length > 1
          ? tabs(
              {
                name: 'hub',
                label: 'Organizer Hub',
                className: 'qlmr-oh-tabs',
                tabs: offered.map((one) => ({ value: one.id, label: one.label })),
                value: offered.find((one) => one.id === place.tab)?.id ?? 'overview',
                on: (tab) => hubNav.action('tab', { tab }),
              },
              body,
            )
          : body
      }
    </div>`;
}

/*
 * Draws the large buttons that lead from the hub to pages of the host: the next steps that ctaFor
 * picks for the record, and the welcome for people who organize nothing yet. Links come from the
 * host and go through hubButton, which draws nothing for an empty one, so a step without a page is
 * left out.
 */
import type { Visit } from '#shared/hub-ui/hub';
import type { HubHost } from '#shared/hub-ui/hub-host';
import { hubButton } from '#shared/hub-ui/hub-pieces';
import { html, type Markup } from '#shared/lib/markup';
import type { QuickAction } from '#shared/organizer/quick-actions';
import { buttonRow } from '#shared/ui/kit/button';
import { icon as drawIcon, type IconName } from '#shared/ui/kit/icon';
import { empty } from '#shared/ui/kit/notices';
import { panel } from '#shared/ui/kit/panel';
import { ctaFor } from '#shared/ui/page-module/hub-core';

interface Target {
  icon: IconName;
  /**
   * The shopId is empty when the action names no shop. An empty link means that the button isn't
   * drawn.
   */
  link(host: HubHost, shopId: string): string;
}

/**
 * The type asks for an entry for every id, so a new quick action doesn't compile until its icon
 * and page are given here.
 */
const TARGETS: Readonly<Record<QuickAction['id'], Target>> = {
  'edit-shop': { icon: 'edit', link: (host, shopId) => host.link('storeHub', shopId, 'profile') },
  'submit-shop': { icon: 'store', link: (host) => host.link('shopSubmit') },
  'create-tournament': { icon: 'trophy', link: (host) => host.link('tournamentCreate') },
  'create-event': { icon: 'calendar', link: (host, shopId) => host.link('eventEdit', shopId) },
};

/** What the viewer is likely to do next. */
export function quickActions({ host, record }: Visit): Markup {
  return html`
    <div class="qlmr-oh-ctas" data-key="quick-actions">
      ${ctaFor(record).map(({ id, label, accent, shopId }) => {
        const { icon, link } = TARGETS[id];
        const target = link(host, shopId ?? '');
        return hubButton(html`${label}${drawIcon('chevron')}`, target, { accent, icon, size: 'lg' });
      })}
    </div>`;
}

/** For who organizes nothing so far. */
export function onboarding({ host }: Visit): Markup {
  // Without `as const` the size would be a plain string, which the options of a button may not
  // accept.
  const look = { size: 'lg' } as const;
  return panel(
    { key: 'onboarding' },
    empty(
      'Put your shop on the map, or run a tournament for your community. Everything you manage will show up here.',
      {
        icon: 'hexagon',
        title: 'Start organizing',
        action: buttonRow(
          hubButton('Submit Your Shop', host.link('shopSubmit'), { ...look, accent: 'cyan', icon: 'store' }),
          hubButton('Host a Tournament', host.link('tournamentCreate'), {
            ...look,
            accent: 'magenta',
            icon: 'trophy',
          }),
        ),
      },
    ),
  );
}

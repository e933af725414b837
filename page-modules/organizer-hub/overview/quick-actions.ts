/*
 * Draws the hub's large task buttons: a row of quick actions for organizers and a two-button
 * introduction for everybody else. The host rules decide which actions a record gets, and this
 * code adds an icon and a destination to each by its id. Links come from the host, so no address
 * is put together here.
 */
import { hostRules } from '#modules/kit/frame/host-rules';
import { buttonRow } from '#modules/kit/pieces/button';
import { empty } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import type { Visit } from '#modules/organizer-hub/hub';
import type { HubHost } from '#modules/organizer-hub/hub-host';
import { hubButton, hubIcon } from '#modules/organizer-hub/hub-pieces';
import { html, type Markup } from '#shared/lib/markup';
import { ownValue } from '#shared/lib/records';

interface Target {
  icon: string;
  link(host: HubHost, shopId: string): string;
}

/**
 * Without a shop id the result is "" and the host isn't asked for a link. With "s1" it asks for
 * the `profile` view of that shop in the Store Hub.
 */
const toShop: Target['link'] = (host, shopId) => (shopId ? host.link('storeHub', shopId, 'profile') : '');

const TARGETS: Readonly<Record<string, Target>> = {
  'edit-shop': { icon: 'edit', link: toShop },
  'submit-shop': { icon: 'store', link: (host) => host.link('shopSubmit') },
  'create-tournament': { icon: 'trophy', link: (host) => host.link('tournamentCreate') },
  'create-event': { icon: 'calendar', link: (host, shopId) => host.link('eventEdit', shopId) },
};

/** Links to common tasks. */
export function quickActions({ host, record }: Visit): Markup {
  // An id that `TARGETS` lacks gets a plus icon and the shop's profile as its destination. A
  // missing `shopId` becomes "", which `toShop` turns into an empty link.
  return html`
    <div class="qlmr-oh-ctas" data-key="quick-actions">
      ${hostRules.ctaFor(record).map(({ id, label, accent, shopId }) => {
        const { icon, link } = ownValue(TARGETS, id) ?? { icon: 'plus', link: toShop };
        const target = link(host, shopId ?? '');
        return hubButton(html`${label}${hubIcon('chevron')}`, target, { accent, icon, size: 'lg' });
      })}
    </div>`;
}

/** Shown to viewers who don't organize anything yet. */
export function onboarding({ host }: Visit): Markup {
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

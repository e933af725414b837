/*
 * Builds the three cards at the top of the hub: shop, tournament and event. Each builder takes the
 * first entry of its list in the record and returns a plain `Card`, or a card that invites the
 * viewer to create something if the list is empty. One shared function then turns the cards into
 * markup. The order of the record's lists decides what is featured, as nothing is sorted here.
 */
import { attempt } from '#modules/kit/frame/host-api';
import { hostRules } from '#modules/kit/frame/host-rules';
import { library } from '#modules/kit/frame/libraries';
import type { Content } from '#modules/kit/pieces/button';
import { shopAllows, type Visit } from '#modules/organizer-hub/hub';
import {
  hubButton,
  hubChip,
  hubIcon,
  TOURNAMENT_STATUS_LABELS,
  tournamentEntryChip,
} from '#modules/organizer-hub/hub-pieces';
import {
  formatCount,
  hubEventWhen,
  hubEventZone,
  hubTournamentZone,
  shopPlace,
} from '#modules/organizer-hub/hub-texts';
import type { HubShop, HubTournament } from '#shared/api/organizer-hub';
import { html, type Markup } from '#shared/lib/markup';
import { serviceNow } from '#shared/lib/now';
import { ownValue } from '#shared/lib/records';
import { SHOP_ROLE_LABELS, TOURNAMENT_ROLE_LABELS } from '#shared/permissions/role-labels';

/**
 * The common shape of the cards. `chips` and `actions` may hold false or null entries, which lets
 * the builders write conditions inline.
 */
interface Card {
  kind: string;
  accent: 'cyan' | 'magenta' | 'gold';
  icon: string;
  /**
   * Without a picture, the card shows its icon instead.
   */
  picture?: string;
  title?: string;
  text: string;
  chips?: Content[];
  actions: Content[];
}

/** Cards for the most relevant shop, tournament and event. */
export function featuredCards(visit: Visit): Markup {
  return html`
    <div class="qlmr-oh-cards" data-key="featured">
      ${[shopCard(visit), tournamentCard(visit), eventCard(visit)].map(drawCard)}
    </div>`;
}

/**
 * The image has an empty `alt` because it is decoration: the kind and title already name the card
 * for screen readers.
 */
function drawCard({ kind, accent, icon, picture, title, text, chips, actions }: Card): Markup {
  return html`
    <article class="qlmr-oh-card" data-accent="${accent}" aria-label="${kind}">
      <p class="qlmr-oh-card__kind">${kind}</p>
      <div class="qlmr-oh-card__art">
        ${picture ? html`<img src="${picture}" alt="" loading="lazy">` : hubIcon(icon)}
      </div>
      ${title && html`<h3 class="qlmr-oh-card__title">${title}</h3>`}
      <p class="qlmr-oh-note">${text}</p>
      ${chips && html`<div class="qlmr-oh-chips">${chips}</div>`}
      <div class="qlmr-oh-card__actions">${actions}</div>
    </article>`;
}

function shopCard({ host, record }: Visit): Card {
  const look = { kind: 'Your shop', accent: 'cyan', icon: 'store' } as const;
  const [shop] = record.shops;
  if (!shop) {
    return {
      ...look,
      text: 'No shop yet. Submit yours so players can find it.',
      actions: [hubButton('Submit Your Shop', host.link('shopSubmit'), { icon: 'store' })],
    };
  }
  // A `favoriteCount` of null leaves the chip out, while 0 is shown as "0 favorited". "Manage
  // Shop" needs at least one permission in `viewerCan`, but the public page is offered in either
  // case.
  const { id, name, logoUrl, role, favoriteCount, viewerCan } = shop;
  return {
    ...look,
    picture: host.picture(logoUrl),
    title: name,
    text: shopPlace(shop),
    chips: [
      hubChip(ownValue(SHOP_ROLE_LABELS, role) ?? '', 'role'),
      openingChip(shop),
      favoriteCount !== null && hubChip(`${favoriteCount} favorited`, 'fav'),
    ],
    actions: [
      viewerCan.length > 0 &&
        hubButton('Manage Shop', host.link('storeHub', id, 'overview'), { icon: 'edit' }),
      hubButton('View Public Page', host.link('shopPublic', id), { look: 'ghost' }),
    ],
  };
}

function openingChip({ hours, timezone }: HubShop): Content {
  // The library may not offer `openState`, so the call is optional. The card is then drawn without
  // an opening chip.
  const state = attempt(() => library('shops').openState?.(hours, timezone, serviceNow()));
  if (state?.status === 'open') {
    return hubChip(`Open now${state.closesAt ? ` · closes ${state.closesAt}` : ''}`, 'open');
  }
  // Any state other than open or closed, including none, gives no chip, so the card makes no claim
  // about the hours.
  if (state?.status !== 'closed') return null;
  const { opensAt, when } = state;
  // The day is added only if it is not today: "10:00" with "Monday" gives "Closed · opens 10:00
  // Monday", and with "today" just "Closed · opens 10:00". Without an opening time the day is not
  // shown either.
  const day = when && when !== 'today' ? ` ${when}` : '';
  return hubChip(`Closed${opensAt ? ` · opens ${opensAt}${day}` : ''}`, 'closed');
}

function tournamentCard({ host, record }: Visit): Card {
  const look = { kind: 'Tournament', accent: 'magenta', icon: 'trophy' } as const;
  const [tournament] = record.tournaments;
  if (!tournament) {
    return {
      ...look,
      text: 'No tournaments yet. Host one in a few minutes.',
      actions: [hubButton('Create Tournament', host.link('tournamentCreate'), { icon: 'trophy' })],
    };
  }
  // The two counts treat zero differently. No pending approvals means no chip, but 0 checked in is
  // shown, and only null hides that chip.
  const { id, name, startsAt, status, role, pendingApprovals, checkedIn } = tournament;
  return {
    ...look,
    title: name,
    text: hubEventWhen(startsAt, null, hubTournamentZone(record, tournament)),
    chips: [
      hubChip(ownValue<string>(TOURNAMENT_STATUS_LABELS, status) ?? '', 'status'),
      hubChip(ownValue(TOURNAMENT_ROLE_LABELS, role) ?? '', 'role'),
      tournamentEntryChip(tournament),
      hubChip(playersText(tournament), 'count'),
      pendingApprovals > 0 && hubChip(`${pendingApprovals} pending`, 'warn'),
      checkedIn !== null && hubChip(`${checkedIn} checked in`, 'count'),
    ],
    actions: [hubButton('Manage', host.link('tournamentConsole', id), { icon: 'trophy' })],
  };
}

function playersText({ playerCount, playerCap }: HubTournament): string {
  // A null cap means that no limit is shown: 12 players with a cap of 32 give "12 / 32 players",
  // and without a cap "12 players".
  return `${formatCount(playerCount)}${playerCap === null ? '' : ` / ${playerCap}`} players`;
}

function eventCard({ host, record }: Visit): Card {
  const look = { kind: 'Next event', accent: 'gold', icon: 'calendar' } as const;
  const [event] = record.events;
  if (!event) {
    // The host's rules decide whether the viewer can create an event and for which shop. If they
    // offer no such action, the link stays empty.
    const create = hostRules.ctaFor(record).find(({ id }) => id === 'create-event');
    // The same link name serves creating and editing. Here it gets just the shop, while the "Edit"
    // button below also passes the event's id.
    const link = create ? host.link('eventEdit', create.shopId ?? '') : '';
    return {
      ...look,
      text: 'No upcoming events.',
      actions: [hubButton('Create Event', link, { icon: 'calendar' })],
    };
  }
  const { id, shopId, shopName, title, startDate, endDate, imageUrl, counts, capacity } = event;
  // The event's shop may not be among the viewer's shops. The lookup then gives undefined, which
  // goes to `shopAllows` as it is to decide about the "Edit" button.
  const shop = record.shops.find((one) => one.id === shopId);
  return {
    ...look,
    picture: host.picture(imageUrl),
    title,
    text: [hubEventWhen(startDate, endDate, hubEventZone(record, event)), shopName]
      .filter(Boolean)
      .join(' · '),
    chips: [
      hubChip(hostRules.eventCountsLabel(counts), 'count'),
      capacity !== null && hubChip(`Cap ${capacity}`, 'count'),
    ],
    actions: [
      shopAllows(shop, 'event.edit') &&
        hubButton('Edit', host.link('eventEdit', shopId, id), { icon: 'edit' }),
      hubButton('View Public Page', host.link('eventPublic', id), { look: 'ghost' }),
    ],
  };
}

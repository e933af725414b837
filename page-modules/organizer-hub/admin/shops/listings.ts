/*
 * Lists the directory's shops by review status and lets an administrator approve, reject or delete
 * them. The chosen status and the shops loaded last are kept per visit, and drawing reads both.
 * Each button carries the shop's id and name in its action, so a handler needs no lookup; after a
 * change it reloads through `loadShops`. Loading and drawing both name the part "listings", and
 * the two have to match for an error to appear with the list it belongs to.
 */
import { kept } from '#modules/kit/frame/kept';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button, type Content } from '#modules/kit/pieces/button';
import { empty } from '#modules/kit/pieces/notices';
import { row } from '#modules/kit/pieces/row';
import { segmented } from '#modules/kit/pieces/segmented';
import { decision, forgetVerdict } from '#modules/organizer-hub/admin/decision';
import { loadSection, whenLoaded } from '#modules/organizer-hub/admin/loading';
import type { Visit } from '#modules/organizer-hub/hub';
import { hubChip, SHOP_STATUS_LABELS, shopStatusChip } from '#modules/organizer-hub/hub-pieces';
import { formatHubDay } from '#modules/organizer-hub/hub-texts';
import { AdminShop } from '#shared/api/admin-shops';
import type { ShopStatus } from '#shared/api/my-shops';
import { html, type Markup } from '#shared/lib/markup';
import { givenList } from '#shared/lib/reading';
import { isOneOf } from '#shared/lib/records';

/** In the order of the review process. */
const ADMIN_SHOP_STATUSES = [
  'PENDING',
  'EMAIL_VERIFIED',
  'APPROVED',
  'REJECTED',
] as const satisfies readonly ShopStatus[];

/**
 * `shops` is null until a first load succeeds. An empty array means something else: loaded, but
 * nothing has this status.
 */
const own = kept((_: Visit) => ({
  status: 'PENDING' as ShopStatus,
  shops: null as AdminShop[] | null,
}));

/**
 * Encoding keeps an id with special characters within one path segment.
 */
const pathOf = (id: string) => `/admin/shops/${encodeURIComponent(id)}`;

/**
 * Approving returns null from `ask` and is sent at once. Other statuses ask first, because they
 * affect tournaments tagged with the shop: `Set "Ninth Pip" to Rejected?`.
 */
const setShopStatus = decision<{ id: string; name: string; status: ShopStatus }>({
  ask: ({ name, status }) =>
    status === 'APPROVED'
      ? null
      : {
          message: `Set "${name}" to ${SHOP_STATUS_LABELS[status]}? Tournaments tagged with it are flagged.`,
          yes: 'Confirm',
        },
  send: ({ id, status }, { host }) => host.api('PATCH', pathOf(id), { status }),
  failure: 'Could not update the shop',
  done: 'Shop updated.',
  reload: loadShops,
});

const on = pageEvents<Visit>()({
  actions: {
    'ad-shop-filter'({ filter }: { filter: string }, visit) {
      // The filter arrives as a plain string. One outside the four statuses changes nothing and
      // loads nothing.
      if (!isOneOf(ADMIN_SHOP_STATUSES, filter)) return undefined;
      // Has to be set before `loadShops`, which builds its path from it. The verdict is dropped
      // because it was about a shop in the previous list.
      own(visit).status = filter;
      forgetVerdict(visit);
      return loadShops(visit);
    },
    'ad-shop-status': setShopStatus,
    'ad-shop-delete': decision<{ id: string; name: string }>({
      // Asks each time, whatever the shop's status, as the deletion also takes the events and
      // can't be undone.
      ask: ({ name }) => ({
        message: `Delete "${name}"? Its events are deleted with it. This cannot be undone.`,
        yes: 'Delete',
      }),
      send: ({ id }, { host }) => host.api('DELETE', pathOf(id)),
      failure: 'Could not delete the shop',
      done: 'Shop deleted.',
      reload: loadShops,
    }),
  },
});

export const listingEvents = on;

export async function loadShops(visit: Visit): Promise<void> {
  const shops = await loadSection(visit, `/admin/shops?status=${own(visit).status}`, {
    schema: givenList(AdminShop),
    failure: 'Could not load shops',
    part: 'listings',
  });
  // Without an answer the previous list stays. An empty array is truthy, so it does replace the
  // old shops and leads to "No shops found."
  if (shops) own(visit).shops = shops;
}

/** The shops of the directory, filtered by review status. */
export function drawListings(visit: Visit): Markup {
  // `shops` may still be null here; `whenLoaded` gets it together with the part name, and the
  // callback deals with the loaded list, including an empty one.
  const { status, shops } = own(visit);
  return html`
    <div class="qlmr-oh-filters">
      ${segmented({
        label: 'Status',
        options: ADMIN_SHOP_STATUSES.map((value) => ({ value, label: SHOP_STATUS_LABELS[value] })),
        value: status,
        on: (value) => on.action('ad-shop-filter', { filter: value }),
      })}
    </div>
    ${whenLoaded(
      visit,
      shops,
      (all) => (all.length === 0 ? empty('No shops found.') : all.map((shop) => drawShop(shop, visit))),
      'listings',
    )}`;
}

function drawShop(shop: AdminShop, { host }: Visit): Markup {
  const { id, name, address, city, state, zipCode, email, status, createdAt, games } = shop;
  // Falsy without a creation date, so the filter below drops it along with its separator.
  const submitted = createdAt && `Submitted ${formatHubDay(createdAt)}`;
  // Leaves out the button for the status the shop already has: an approved shop offers "Reject"
  // but not "Approve", a pending one offers both. The action carries the next status, not the
  // current one.
  const setsStatus = (label: string, next: ShopStatus, accent: 'green' | 'red'): Content =>
    status !== next &&
    button(label, { size: 'sm', accent, on: on.action('ad-shop-status', { id, name, status: next }) });
  return row({
    key: id,
    title: name,
    meta: html`
      <p>${address}, ${city}, ${state} ${zipCode}</p>
      <p>${[email, submitted].filter(Boolean).join(' · ')}</p>`,
    badges: html`${shopStatusChip(status)} ${games.map((game) => hubChip(game, 'cat'))}`,
    action: html`
      <span class="qlmr-oh-chips">
        ${setsStatus('Approve', 'APPROVED', 'green')}
        ${setsStatus('Reject', 'REJECTED', 'red')}
        <a class="qlmr-btn qlmr-btn--sm" href="${host.servicePage(`/flyer?shop=${encodeURIComponent(id)}`)}"
          target="_blank" rel="noopener">Print flyer</a>
        ${button('Delete', { size: 'sm', accent: 'red', on: on.action('ad-shop-delete', { id, name }) })}
      </span>`,
  });
}

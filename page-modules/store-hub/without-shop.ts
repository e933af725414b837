/*
 * Draws the card that stands in for a page when the hub has no open shop. The hub's `view` and
 * `failedStatus` select the text, and an error without a text of its own is presented as a
 * connection problem with a retry button. Viewers who have no shop yet also see their submissions,
 * above the card.
 */
import { library } from '#modules/kit/frame/libraries';
import { html, type Markup } from '#shared/lib/markup';
import { icon } from './kit/icons';
import { link } from './kit/links';
import { btn, card, empty } from './kit/pieces';
import type { StoreHubShell } from './store-hub';

interface State {
  title: string;
  text: string;
}

const SIGN_IN: State = {
  title: 'Sign in again',
  text: 'Your session has expired. Sign in and come back to the Store Hub.',
};
const NO_ACCESS: State = {
  title: "You don't have access to this shop",
  text: 'Ask the shop owner to add you to its staff.',
};
const NOT_FOUND: State = {
  title: 'Shop not found',
  text: 'That shop could not be found, or you are not on its staff.',
};
const NO_SHOP: State = {
  title: "You don't manage a shop yet",
  text: 'Store Hub is where shop staff run tournaments, events and screens. Once your shop is approved and you are on its staff, it shows up here.',
};

/**
 * Errors that trying again wouldn't solve. Any other status has no entry and leads to the retry
 * card.
 */
const BY_STATUS = new Map([
  [401, SIGN_IN],
  [403, NO_ACCESS],
]);

/** Shown instead of a page if no shop could be opened. */
export function drawWithoutShop(hub: StoreHubShell): Markup {
  const { view, failedStatus, services } = hub;
  // Only the lookup can give undefined: an error with status 500 does, one with 403 gives
  // `NO_ACCESS`. Views other than "error" and "noshop" end at `NOT_FOUND`.
  const state = view === 'error' ? BY_STATUS.get(failedStatus) : view === 'noshop' ? NO_SHOP : NOT_FOUND;
  if (!state) {
    return drawState(
      {
        title: 'Could not reach the server',
        text: 'We could not load your shop. Check your connection and try again.',
      },
      btn('Try Again', { kind: 'primary', data: { 'sh-retry': 'true' } }),
    );
  }
  const href = link(services.links, 'organizerHub');
  // If the host has no link to offer, `href` is empty and so is `action`, and the card is drawn
  // without a button.
  const action = href && btn('Open the Organizer Hub', { kind: 'accent', href });
  return html`${view === 'noshop' && drawPending(hub)} ${drawState(state, action)}`;
}

function drawState({ title, text }: State, action: Markup | ''): Markup {
  return card(empty(text, { title, actionHtml: action }));
}

/** Shops that the viewer has submitted and that aren't approved yet. */
function drawPending({ pending, services }: StoreHubShell): Markup | false {
  // Without submissions this is false, so no empty card appears.
  return (
    pending.length > 0 &&
    card(
      pending.map(({ id, name, city, state, status }) => {
        // Decides three things below: the fallback text, whether the note about waiting is shown,
        // and whether the button leads to support or to the shop.
        const isRejected = status === 'REJECTED';
        // The text of the `shops` library goes first. The fallback serves when the library lacks
        // the function or has no text for this status.
        const said =
          library('shops').shopStatusNotice?.(status)?.text ?? (isRejected ? 'Rejected' : 'Not approved yet');
        return html`
          <div class="qlmr-sh-pending" data-role="pending-shop" data-id="${id}" data-key="${id}">
            <div>
              <p class="qlmr-sh-shop__name">${name}</p>
              <p class="qlmr-sh-mut">${[city, state].filter(Boolean).join(', ')}</p>
              <p>${icon('info')} ${said}</p>
              ${!isRejected && html`<p class="qlmr-sh-mut">Waiting for review. We'll email you when it's approved.</p>`}
            </div>
            ${
              isRejected
                ? btn('Contact support', { small: true, href: '/support/ticket' })
                : btn('Open shop', { small: true, href: link(services.links, 'storeHub', id, 'overview') })
            }
          </div>`;
      }),
      { title: 'Your shop submissions', isFlush: true },
    )
  );
}

/*
 * Draws the waitlist of a tournament with an entry fee and promotes players from it. The payment
 * method picked for a player is kept per desk until the button is pressed, when it goes to the
 * service with the request. The result is stored under a place named after the player, from which
 * `draw` reads both whether a promotion is running and what to say beside the player.
 */
import { isBusy, outcome } from '#modules/kit/frame/changes';
import { broughtBy } from '#modules/kit/frame/host-api';
import { hostRules } from '#modules/kit/frame/host-rules';
import { kept } from '#modules/kit/frame/kept';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { panel } from '#modules/kit/pieces/panel';
import { radioChoice } from '#modules/tournament-console/choice';
import { change } from '#modules/tournament-console/desk/change';
import type { Desk } from '#modules/tournament-console/desk/desk';
import type { Section } from '#modules/tournament-console/desk/sections';
import { errorText } from '#shared/api/refusal';
import { PromoteAnswer } from '#shared/api/tournament-calls';
import { localDateTimeText } from '#shared/lib/dates';
import { html, type Markup } from '#shared/lib/markup';
import './waitlist.css';

interface Waiting {
  id: string;
}

/**
 * 'cash' and 'comp' are sent to the service as they stand; 'link' stands for sending no method.
 */
const PAYMENTS = [
  { value: 'link', label: 'Send pay link' },
  { value: 'cash', label: 'Paid at store (cash, card, etc.)' },
  { value: 'comp', label: 'Comp' },
];

/**
 * `change`, `isBusy` and `outcome` must get the same place for a player, or the result would not
 * appear in that player's row.
 */
const placeOf = ({ id }: Waiting) => `promote ${id}`;

/** Id of a waiting player → payment method selected for them. */
const payments = kept(() => new Map<string, string>());

/**
 * A player for whom nothing was picked gets a pay link, which is also the option shown as
 * selected.
 */
const paymentOf = (desk: Desk, id: string) => payments(desk).get(id) ?? 'link';

const on = pageEvents<Desk>()({
  actions: {
    'waitlist-promote': change<Waiting>({
      place: placeOf,
      send({ id }, desk) {
        const payment = paymentOf(desk, id);
        // A pay link is requested by an empty body; the others give, for example, { payment:
        // 'cash' }.
        const body = payment === 'link' ? {} : { payment };
        return desk.api('POST', `/waitlist/${encodeURIComponent(id)}/promote`, body);
      },
      failure: ({ data }) =>
        errorText(data, 'Could not promote this entry.', {
          payment_method_required: 'This player has no account - choose paid at store or comp',
        }),
      done(answer) {
        const promoted = broughtBy(answer, PromoteAnswer);
        // Without a payment to wait for there is nothing to announce, so no message is returned.
        if (!promoted?.paymentRequired) return;
        const expires = localDateTimeText(promoted.expiresAt);
        // If the expiry gives no text, the message is just "Pay link sent".
        return `Pay link sent${expires && ` - seat held until ${expires}`}`;
      },
      refused(_, desk) {
        // Reloads the desk after a refusal, without waiting for it.
        void desk.refresh();
        return false;
      },
    }),
    'promote-choice': ({ id, value }: Waiting & { value: string }, desk) => payments(desk).set(id, value),
  },
});

function draw(desk: Desk): Markup | null {
  const { entryFee, waitlist } = desk.tournament;
  if (!entryFee || waitlist.length === 0) return null;
  // One running promotion disables the buttons of all rows, so promotions are started one at a
  // time.
  const isPromoting = waitlist.some((waiting) => isBusy(desk, placeOf(waiting)));
  return panel(
    { title: 'Waitlist', key: 'waitlist', className: 'qlmr-tn-section' },
    html`
      <p>
        Promote moves a player into the next open seat. Choose how they pay: send a pay link, mark paid at the store, or comp the seat.
      </p>
      ${waitlist.map(
        ({ id, name }) => html`
          <div class="qlmr-tn-promote" data-key="${id}">
            <strong>${hostRules.displayPlayerName(name)}</strong>
            ${radioChoice({
              name: `payment-${id}`,
              label: 'Promote payment',
              options: PAYMENTS,
              value: paymentOf(desk, id),
              on: (value) => on.action('promote-choice', { id, value }),
            })}
            ${button('Promote', { disabled: isPromoting, on: on.action('waitlist-promote', { id }) })}
            ${outcome(desk, placeOf({ id }))}
          </div>`,
      )}`,
  );
}

/** Players who are waiting for a seat in a tournament with an entry fee. */
export const waitlist: Section = { needs: ['waitlist.manage'], draw, on };

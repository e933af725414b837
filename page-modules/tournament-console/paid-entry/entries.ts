/*
 * Lists the entries and payments of a tournament with an entry fee, and refunds single entries.
 * `loadEntries` stores the reply in `known`, which is kept per desk, and drawing and refunding
 * both read it from there. A refund goes through `refundable`, a question to the viewer and the
 * request, and then the entries are loaded again, so the table shows the state that the service
 * reports. `failedId` carries a failed refund over to the next load, which can then withdraw the
 * error message.
 */
import { outcome, say } from '#modules/kit/frame/changes';
import { broughtBy } from '#modules/kit/frame/host-api';
import { hostRules } from '#modules/kit/frame/host-rules';
import { kept } from '#modules/kit/frame/kept';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { panel } from '#modules/kit/pieces/panel';
import { shopTournamentPath } from '#modules/tournament-console/console-links';
import { change } from '#modules/tournament-console/desk/change';
import type { Desk } from '#modules/tournament-console/desk/desk';
import type { Section } from '#modules/tournament-console/desk/sections';
import { formatCents, platformFeeCents } from '#modules/tournament-console/tournament-texts';
import { refusalName } from '#shared/api/refusal';
import { EntriesReply, RefundAnswer } from '#shared/api/tournament-calls';
import { html, type Markup } from '#shared/lib/markup';
import { ownValue } from '#shared/lib/records';
import { countText } from '#shared/lib/texts';

type Entry = EntriesReply['entries'][number];

/**
 * Refund messages are stored and drawn under this name: `saidIn`, `say` and `outcome` have to
 * agree on it.
 */
const ENTRIES = 'entries';

const METHOD_LABELS: Record<Entry['method'], string> = { online: 'Online', cash: 'Cash', comp: 'Comp' };

/**
 * A state that is missing here is shown by its raw name.
 */
const STATE_LABELS: Readonly<Record<string, string>> = {
  paid: 'Paid',
  refunded: 'Refunded',
  refund_pending: 'Refund processing',
  pending_payment: 'Awaiting payment',
};

/** Null until loaded. */
const known = kept(() => ({
  answer: null as EntriesReply | null,
  /** Id of the entry whose last refund failed. If only the answer was lost, it may have been refunded all the same. */
  failedId: '',
}));

export async function loadEntries(desk: Desk): Promise<void> {
  const state = known(desk);
  // Without a fee there is nothing to ask for. Forgetting the old answer also covers a fee that
  // was removed after the entries had been loaded.
  if (!desk.tournament.entryFee) {
    state.answer = null;
    return;
  }
  const answer = await desk.frame.ask(desk.api('GET', '/entries'), 'entries');
  // Without an answer, or with status 0, the entries already known stay on screen.
  if (!answer?.status) return;
  state.answer = broughtBy(answer, EntriesReply);
  // Suppose the refund of entry `e1` failed, but this reply says that `e1` is `refunded`. Then the
  // refund did go through, and the error message is removed below. If `e1` is still `paid`, the
  // message stays.
  const isDone = state.answer?.entries.some(
    ({ entryId, state: now }) => entryId === state.failedId && now !== 'paid',
  );
  if (!isDone) return;
  state.failedId = '';
  say(desk, ENTRIES, null);
}

const namesOf = ({ names }: Entry) => names.map(hostRules.displayPlayerName).join(' & ');

/** Returns the entry if it was paid for and the viewer may refund it. */
function refundable(desk: Desk, entryId: string): Entry | undefined {
  // Until entries are loaded these defaults apply, so nothing can be refunded. `drawTable` and
  // `offerRefund` share this check, so a button appears only where a press would be accepted.
  const { canRefund = false, shopId = null, entries = [] } = known(desk).answer ?? {};
  const entry = entries.find((one) => one.entryId === entryId);
  return canRefund && shopId && entry?.state === 'paid' && entry.method !== 'comp' ? entry : undefined;
}

const sendRefund = change<{ entry: Entry; because: string }>({
  // Contains the entry id, so that refunds of different entries have different places.
  place: ({ entry }) => `refund ${entry.entryId}`,
  saidIn: ENTRIES,
  ask({ entry, because }) {
    const fee = platformFeeCents();
    // The fee is charged per seat: at 50 cents, an entry with 3 seats gets 150 cents back. If the
    // fee isn't known, the question says "per-player" instead of an amount. This `kept` hides the
    // imported function of that name.
    const kept = fee === null ? 'per-player' : formatCents(fee * entry.seats);
    return {
      message: `${because}Refund ${formatCents(entry.amountCents)} to ${namesOf(entry)}? Our ${kept} fee is returned too.`,
      yes: 'Refund',
      no: 'Keep',
    };
  },
  send({ entry }, desk) {
    // A new attempt forgets the earlier failure, and `refused` records it again if this one fails
    // too.
    known(desk).failedId = '';
    const shopPath = shopTournamentPath(known(desk).answer?.shopId ?? '', desk.tournament.id);
    return desk.console.host.api(
      'POST',
      `${shopPath}/entries/${encodeURIComponent(entry.entryId)}/refund`,
      {},
    );
  },
  failure: ({ status, data }) =>
    status === 409 && refusalName(data) === 'nothing_to_refund'
      ? 'Nothing to refund: this entry was comped.'
      : 'Could not refund this entry.',
  refused({ status }, desk, { entry }) {
    // A 409 is a definite refusal, so its id isn't remembered and the load below leaves the
    // message alone. After any other failure the refund may still have happened, and that load can
    // find out.
    if (status !== 409) known(desk).failedId = entry.entryId;
    void loadEntries(desk);
    return false;
  },
  reloads: loadEntries,
  // A successful request doesn't mean that the money is back already: the refund may still be
  // pending.
  done: (answer) =>
    broughtBy(answer, RefundAnswer)?.state === 'refund_pending' ? 'Refund processing' : 'Refunded',
});

/** Asks whether to refund an entry, unless there is nothing to refund. `because` is put in front of the question. */
export async function offerRefund(desk: Desk, entryId: string, because = ''): Promise<void> {
  // If the entry can't be refunded, this ends without a question or a message.
  const entry = refundable(desk, entryId);
  if (entry) await sendRefund({ entry, because }, desk);
}

const on = pageEvents<Desk>()({
  actions: { 'entry-refund': ({ entry }: { entry: string }, desk) => offerRefund(desk, entry) },
});

function draw(desk: Desk): Markup | null {
  const { answer } = known(desk);
  // Refund messages are drawn inside this panel, so they are hidden along with it.
  if (!desk.tournament.entryFee || !answer) return null;
  const { paidSeats, onlineCents, cashSeats, compSeats } = answer.totals;
  return panel(
    { title: 'Entries', key: 'entries', className: 'qlmr-tn-section' },
    html`
      ${answer.entries.length > 0 ? drawTable(desk, answer.entries) : html`<p>No entries yet.</p>`}
      <p>Online: ${seats(paidSeats)} (${formatCents(onlineCents)}) · Cash: ${seats(cashSeats)} · Comp: ${seats(compSeats)}</p>
      ${outcome(desk, ENTRIES)}`,
  );
}

const seats = (count: number) => countText(count, 'seat');

/**
 * The button passes on only the entry id. `offerRefund` looks the entry up again when it is
 * pressed, so the decision rests on the latest reply and not on the row as drawn.
 */
function drawTable(desk: Desk, entries: readonly Entry[]): Markup {
  return html`
    <table class="qlmr-table">
      <thead>
        <tr><th>Name</th><th>Seats</th><th>Method</th><th>State</th><th>Amount</th><td></td></tr>
      </thead>
      <tbody>
        ${entries.map(
          (entry) => html`
            <tr data-key="${entry.entryId}">
              <td>${namesOf(entry)}</td>
              <td>${entry.seats}</td>
              <td>${METHOD_LABELS[entry.method]}</td>
              <td>${ownValue(STATE_LABELS, entry.state) ?? entry.state}</td>
              <td>${formatCents(entry.amountCents)}</td>
              <td class="is-number">${
                refundable(desk, entry.entryId) &&
                button('Refund', { size: 'sm', on: on.action('entry-refund', { entry: entry.entryId }) })
              }</td>
            </tr>`,
        )}
      </tbody>
    </table>`;
}

/** The list of entries and payments. */
export const entries: Section = { draw, on };

/*
 * Pairs the next round and draws the button and the notice that go with it. A press sends the
 * request and names the round it follows; a 409 answer that can be read is kept for the desk as a
 * refusal of that round. The notice and the marks on the table cards read the refusal from there.
 * Both the refusal and the place of the change carry the round number, so the messages of one
 * round don't show up in the next.
 */
import { isBusy, outcome } from '#modules/kit/frame/changes';
import { kept } from '#modules/kit/frame/kept';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button, buttonRow } from '#modules/kit/pieces/button';
import { change } from '#modules/tournament-console/desk/change';
import { clockOf } from '#modules/tournament-console/desk/clock';
import type { Desk } from '#modules/tournament-console/desk/desk';
import { NextRoundRefusal } from '#shared/api/tournament-calls';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { read } from '#shared/lib/reading';
import { countText } from '#shared/lib/texts';
import { roundOf } from './round';

/** Why the service refused to pair the round after round `after`. */
interface Refused {
  /**
   * Round number as text, the form in which `refusalOf` compares it with the current round.
   */
  after: string;
  /**
   * Stays 0 when the refusal had another reason, which keeps the "Start anyway" question hidden.
   */
  pendingPayments: number;
  hasOpenTables: boolean;
}

const last = kept((): { refusal: Refused | null } => ({ refusal: null }));

/** The refusal of the current round. Outdated ones are ignored: another organizer may have paired the next round. */
function refusalOf(desk: Desk): Refused | null {
  const { refusal } = last(desk);
  // A refusal after round "2" counts while `currentRound` is 2 and yields null once it is 3.
  // Without a refusal, undefined matches no round, so that gives null too.
  return refusal?.after === String(desk.tournament.currentRound) ? refusal : null;
}

/** Whether pairing was refused because matches of this round are still running. */
export function hasOpenTables(desk: Desk): boolean {
  return refusalOf(desk)?.hasOpenTables ?? false;
}

/**
 * Must build the same text as `place` in `pairing`, or `isPairing` and `outcome` would look at a
 * place that no change uses.
 */
const placeOf = ({ tournament }: Desk) => `round after ${tournament.currentRound}`;

export function isPairing(desk: Desk): boolean {
  return isBusy(desk, placeOf(desk));
}

/**
 * Builds the action for both ways of pairing, which differ only in the request body. They share
 * one place per round, so `isPairing` covers either.
 */
function pairing(body: object) {
  return change<{ after: string }>({
    place: ({ after }) => `round after ${after}`,
    send(_, desk) {
      // Forgets the former refusal before asking again, so the question and the marks on the
      // tables don't outlive the attempt they belong to.
      last(desk).refusal = null;
      return desk.api('POST', '/next-round', body);
    },
    // Returns true only for open payments, the one refusal that `nextRoundNotice` puts into its
    // own words; for the rest it draws `outcome`.
    refused({ status, data }, desk, { after }) {
      const { success, output } = read(NextRoundRefusal, data);
      if (status !== 409 || !success) return false;
      const isUnpaid = output.error === 'payments_pending';
      // The count falls back to 1 when it is missing or 0, because 0 would hide the question
      // although payments are what blocked the round.
      last(desk).refusal = {
        after,
        pendingPayments: isUnpaid ? output.pending || 1 : 0,
        hasOpenTables: output.pendingTables != null,
      };
      return isUnpaid;
    },
    failure: 'Could not pair the next round.',
  });
}

const pairNextRound = pairing({});

/** Pairs the next round. */
export function goOn(desk: Desk) {
  return pairNextRound({ after: String(desk.tournament.currentRound) }, desk);
}

export const nextRoundEvents = pageEvents<Desk>()({
  actions: {
    'run-next-round': pairNextRound,
    'confirm-start-pending': pairing({ confirmPendingPayments: true }),
    'cancel-start-pending'(_, desk) {
      // Nothing is sent here: dropping the kept refusal is enough to hide the question.
      last(desk).refusal = null;
    },
  },
});

const LABELS = {
  next_round: 'Pair Next Round',
  start_top_cut: 'Start Top Cut',
  complete: 'Tournament Complete',
};

export function nextRoundControl(desk: Desk): Markup {
  const { nextAction, currentRound } = desk.tournament;
  const { playing } = roundOf(desk.tournament);
  const isWorking = isPairing(desk);
  const isExternal = clockOf(desk).mode === 'external';
  const stillPlaying = playing > 0 && `${countText(playing, 'table')} still playing`;
  // A null `nextAction` leaves the button disabled, although its label falls back to "Pair Next
  // Round".
  const isReady = !isWorking && !stillPlaying && nextAction !== null && nextAction !== 'complete';
  const draw = (label: string, role?: string) =>
    button(isWorking ? 'Working…' : label, {
      look: isReady ? 'primary' : undefined,
      size: isReady ? 'lg' : 'sm',
      disabled: !isReady,
      on: html`${nextRoundEvents.action('run-next-round', { after: currentRound })}${attributes({ 'data-role': role })}`,
    });
  // Open tables take the place of the label. With an external clock the label stays, and the open
  // tables get a line of their own below the button.
  if (!isExternal) return draw(stillPlaying || LABELS[nextAction ?? 'next_round']);
  return html`
    <div data-role="external-next">
      ${nextAction === 'start_top_cut' ? draw('Next phase (Top cut)', 'ext-next-phase') : draw('Next round', 'ext-next-round')}
      ${stillPlaying && html`<p>${stillPlaying}</p>`}
    </div>`;
}

/** Says why the next round couldn't be paired, and offers to start it without pending payments. */
export function nextRoundNotice(desk: Desk): Markup | null {
  const { pendingPayments = 0 } = refusalOf(desk) ?? {};
  // Without unpaid players the place may still hold the result of an ordinary change, such as a
  // failure text.
  if (pendingPayments === 0) return outcome(desk, placeOf(desk));
  const after = desk.tournament.currentRound;
  const players = countText(pendingPayments, 'player is', 'players are');
  return html`
    <div class="qlmr-tn-unpaid" role="alert">
      <p>${players} still paying. Start anyway? They'll lose their seat and be refunded if their payment goes through.</p>
      ${buttonRow(
        button('Start anyway', {
          look: 'primary',
          on: nextRoundEvents.action('confirm-start-pending', { after }),
        }),
        button('Cancel', { on: nextRoundEvents.action('cancel-start-pending') }),
      )}
    </div>`;
}

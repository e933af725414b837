/*
 * Tests the Players tab of a tournament with an entry fee: refunds, the refund question when a
 * player is dropped, and promotion from the waitlist. Each test opens the tab through
 * `openPlayers`, which serves a fixed tournament and its entries and lets the test add or replace
 * answers by method and path. The tests then click controls by their data attributes, wait for the
 * page to settle, and check the text shown or the requests made. The clock is fake throughout, so
 * that time can be moved on without waiting.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type Answer, Refused, settled } from '#modules/kit/frame/testing/fake-host';
import { deskWith } from '#modules/tournament-console/testing/desk-with';
import { choose } from '#modules/tournament-console/testing/entering';
import { sampleTournament } from '#modules/tournament-console/testing/sample-tournament';
import { qlmrNamespace } from '#shared/lib/qlmr';
import { installBillingConstants } from '#shared/tournament/entry-fees';

const T1 = '/tournament/tournaments/t1';
/**
 * Keys of the fake answers have the form "METHOD path". The same string is looked for in the list
 * of requests.
 */
const REFUND = 'POST /shops/s1/tournaments/t1/entries/e1/refund';
const PROMOTE = `POST ${T1}/waitlist/w1/promote`;

beforeEach(() => {
  vi.useFakeTimers();
  // The fee texts expected below, such as "Our $1.00 fee", need the billing constants in the
  // page's namespace.
  installBillingConstants(qlmrNamespace());
});
afterEach(() => void vi.useRealTimers());

/**
 * One entry of each kind: paid online, comped, and refunded. The totals leave out the refunded
 * one: 2 seats and $30.00 come from e1, the comp seat from e2, and e3's cash seat counts as 0.
 */
const ENTRIES = {
  entries: [
    {
      entryId: 'e1',
      names: ['Maren', 'Tobin'],
      seats: 2,
      method: 'online',
      state: 'paid',
      amountCents: 3000,
    },
    { entryId: 'e2', names: ['Ada'], seats: 1, method: 'comp', state: 'paid', amountCents: 0 },
    { entryId: 'e3', names: ['Lou'], seats: 1, method: 'cash', state: 'refunded', amountCents: 1500 },
  ],
  totals: { paidSeats: 2, cashSeats: 0, compSeats: 1, onlineCents: 3000 },
  canRefund: true,
  shopId: 's1',
};

/** Opens the Players tab of a tournament with an entry fee. */
async function openPlayers(answers: Record<string, Answer>) {
  const tournament = sampleTournament({
    viewerCan: ['player.drop', 'waitlist.manage'],
    entryType: 'paid',
    entryFee: { cents: 1500 },
    waitlist: [{ id: 'w1', name: 'Wren' }],
    players: [
      { id: 'p1', name: 'Maren', entryId: 'e1' },
      { id: 'p2', name: 'Ada', entryId: 'e2' },
    ],
  });
  const record = { [`GET ${T1}`]: tournament, [`GET ${T1}/entries`]: ENTRIES };
  // `answers` is spread last, so a test can replace the default answer for the tournament or its
  // entries.
  const { desk, requests } = deskWith({ ...record, ...answers }, tournament);
  desk.openTab('players');
  await settled();
  const { root } = desk.frame;
  return {
    root,
    requests,
    text: () => root.textContent ?? '',
    async press(selector: string) {
      root.querySelector<HTMLElement>(selector)?.click();
      await settled();
    },
  };
}

test.each<[string, Answer, string]>([
  ['refunded', { state: 'refunded' }, 'Refunded'],
  ['processing', { state: 'refund_pending' }, 'Refund processing'],
  [
    'nothing to refund',
    new Refused(409, { error: 'nothing_to_refund' }),
    'Nothing to refund: this entry was comped.',
  ],
  ['failed', 500, 'Could not refund this entry.'],
])('shows the result of a refund: %s', async (_, answer, said) => {
  const { root, text, press, requests } = await openPlayers({ [REFUND]: answer });
  expect(text()).toContain('Online: 2 seats ($30.00) · Cash: 0 seats · Comp: 1 seat');
  // Of the three entries only e1 can be refunded: e2 cost nothing and e3 is already refunded.
  expect(root.querySelectorAll('[data-action="entry-refund"]')).toHaveLength(1);
  await press('[data-action="entry-refund"]');
  expect(text()).toContain('Refund $30.00 to Maren & Tobin? Our $1.00 fee is returned too.');
  // The first press only asks; nothing may be sent before the organizer confirms.
  expect(requests).not.toContain(REFUND);
  await press('[data-confirm="yes"]');
  expect(root.querySelector('[data-key="entries"]')?.textContent).toContain(said);
});

test('a refund’s result isn’t replaced by the error of an earlier one', async () => {
  // The refused refund of e1 also sets this, so the entries show e1 as refunded when they are next
  // loaded.
  let isRefunded = false;
  const [first, ...others] = ENTRIES.entries;
  // A copy of the paid entry under another id, so that two entries can be refunded one after the
  // other.
  const second = { ...first, entryId: 'e4', names: ['Sol'] };
  const { text, press } = await openPlayers({
    [`GET ${T1}/entries`]: () => ({
      ...ENTRIES,
      entries: [{ ...first, state: isRefunded ? 'refunded' : 'paid' }, second, ...others],
    }),
    [REFUND]: () => {
      isRefunded = true;
      return new Refused(409, { error: 'nothing_to_refund' });
    },
    [REFUND.replace('e1', 'e4')]: { state: 'refunded' },
  });
  const refund = async (entry: string) => {
    await press(`[data-action="entry-refund"][data-entry="${entry}"]`);
    await press('[data-confirm="yes"]');
    // Moves the clock on six seconds, so that timers started by the refund run before the next
    // step.
    await vi.advanceTimersByTimeAsync(6000);
  };
  await refund('e1');
  expect(text()).toContain('Nothing to refund: this entry was comped.');
  await refund('e4');
  // Splitting gives one piece more than there are matches, so 4 means three times "Refunded": the
  // entries e1 and e3, and the result for e4, whose own state in the list is still 'paid'.
  expect(text().split('Refunded')).toHaveLength(4);
});

test.each([
  ['p1', 1],
  // This player's entry was free.
  ['p2', 0],
])('dropping %s asks about a refund %i times', async (id, count) => {
  const { text, press } = await openPlayers({ [`POST ${T1}/players/${id}/drop`]: 204 });
  await press(`[data-action="player-row-menu"][data-id="${id}"]`);
  await press(`[data-action="player-drop"][data-id="${id}"]`);
  // For p1 the question appears once, which splits the text into 2 pieces; for p2 it is absent,
  // which leaves 1.
  expect(text().split('Refund their entry? Refund $30.00 to Maren & Tobin?')).toHaveLength(count + 1);
});

test('a player without an account can’t get a pay link, but can be marked as paid at the store', async () => {
  // Refuses an empty body, which is how a pay link is requested, and accepts a body that names a
  // payment method.
  const promoted = vi.fn(
    (body: unknown): Answer =>
      Object.keys(body ?? {}).length === 0 ? new Refused(409, { error: 'payment_method_required' }) : {},
  );
  const { root, text, press } = await openPlayers({ [PROMOTE]: promoted });
  await press('[data-action="waitlist-promote"]');
  expect(text()).toContain('This player has no account - choose paid at store or comp');
  await choose(root, 'Paid at store');
  await press('[data-action="waitlist-promote"]');
  // The exact bodies matter: nothing for the default pay link, then the chosen method on the
  // second attempt.
  expect(promoted.mock.calls).toEqual([[{}], [{ payment: 'cash' }]]);
});

test('after sending a pay link, the organizer sees how long the seat is held', async () => {
  const { text, press } = await openPlayers({
    [PROMOTE]: { paymentRequired: true, expiresAt: '2026-03-06T19:00:00Z' },
  });
  await press('[data-action="waitlist-promote"]');
  // Stops before the time itself, whose text depends on how local times are formatted.
  expect(text()).toContain('Pay link sent - seat held until');
});

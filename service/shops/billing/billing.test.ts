/*
 * Checks the money side of shops by HTTP against a newly started service in each test: billing
 * records, terms, statements, refunds and the locking of entry fees. Calls are made through
 * signed-in users or tournament organizers, and the expected numbers rest on the sample data. Many
 * tests take a snapshot, change something and compare, so the order of their steps matters. Two
 * steps bypass HTTP: a tournament is planted directly in the book, and the service's clock is
 * moved forward to let payments expire.
 */
import { expect, test } from 'vitest';
import type { BillingReport } from '#shared/api/admin-billing';
import { BillingRecord, BillingStatement, type EntryFeesRecord } from '#shared/api/shop-billing';
import { HOUR_MS } from '#shared/lib/dates';
import { read } from '#shared/lib/reading';
import { sumOf } from '#shared/stats/measures';
import { clock } from '../../core/clock';
import { signInAs, startTestService } from '../../testing/visitors';
import { organizerOf } from '../../tournaments/testing/organizer';
import { tournamentBook } from '../../tournaments/tournament-book';

// Each shop of the loop stands for a different combination of payout status, payment method and
// accepted terms, so a change to the sample data of one shop breaks its row here.
test('only the primary owner can read the billing data, in each of its states', async () => {
  const service = await startTestService();
  const marlo = signInAs(service, 'MarloTinderbox');
  const states: unknown[] = [];
  for (const shop of ['crooked-lantern', 'paper-moon', 'half-crown', 'salt-and-sleeve', 'third-draw']) {
    const { body } = await marlo.call(`GET /api/shops/${shop}/billing`);
    // The answer must come through the shared reader unchanged, which ties the service to the
    // format that clients read.
    expect(read(BillingRecord, body).output).toEqual(body);
    states.push([body.connect.status, body.hasPaymentMethod, body.terms.needed.length, body.terms.changed]);
  }
  // The last two values come from `termsOf`. Both `paper-moon` and `salt-and-sleeve` lack two
  // documents, but only the latter has accepted one of them in another version, so only there
  // `changed` is true.
  expect(states).toEqual([
    ['enabled', true, 0, false],
    ['none', false, 2, false],
    ['pending', true, 0, false],
    ['restricted', false, 2, true],
    ['deauthorized', true, 0, false],
  ]);
  // Juniper is signed in but lacks the right `billing.manage` for this shop, hence 403.
  const juniper = signInAs(service, 'JuniperVale');
  expect((await juniper.call('GET /api/shops/crooked-lantern/billing')).status).toBe(403);
});

test('the terms must be accepted in their current version, and calls that need a payment provider fail', async () => {
  const service = await startTestService();
  const { call } = signInAs(service, 'MarloTinderbox');
  const path = '/api/shops/paper-moon/billing' as const;
  const { terms } = (await call(`GET ${path}`)).body;
  const accept = (version: string) => call(`POST ${path}/terms`, { version, docs: terms.needed });
  // This call must come before the terms are accepted: `connect` is the one page that checks them,
  // and it does so before it reports the provider error.
  expect((await call(`POST ${path}/connect`, {})).body.error).toBe('store_terms_required');
  // The refused version stores nothing, so the same `terms.needed` can be sent again on the next
  // line.
  expect((await accept('0.9')).body.error).toBe('terms_version_changed');
  expect((await accept(terms.version)).body.terms).toMatchObject({
    needed: [],
    accepted: [{ by: 'MarloTinderbox' }, { by: 'MarloTinderbox' }],
  });
  // With the terms accepted, `connect` gets past its check too, and the three pages end in the
  // same error.
  const answers = await Promise.all(
    ['connect', 'payment-method', 'portal'].map((page) => call(`POST ${path}/${page}`, {})),
  );
  expect(answers.map(({ body }) => body.error)).toEqual(Array(3).fill('billing_provider_error'));
});

test('a past statement never changes, and all reports agree on what was paid', async () => {
  const service = await startTestService();
  const { call, account } = signInAs(service, 'JuniperVale');
  // The test reads the admin report further down with this same user.
  account.role = 'admin';
  const statement = async (query = ''): Promise<BillingStatement> =>
    (await call(`GET /api/shops/ninth-pip/billing/statement${query}`)).body;
  /** Refunds the earliest entry that was paid by this method and hasn't been refunded. */
  const refund = async (method: string) => {
    const { entries } = (await call('GET /api/tournament/tournaments/velvet-pawn/entries')).body;
    const { entryId } = entries.find(
      (entry: { method: string; state: string }) => entry.method === method && entry.state === 'paid',
    );
    await call(`POST /api/shops/ninth-pip/tournaments/velvet-pawn/entries/${entryId}/refund`);
  };
  // Cycle 0 is the shop's first 30 days; without a query the answer is the last cycle, which is
  // still running. Both are read before the refunds to serve as snapshots.
  const [past, before] = [await statement('?cycle=0'), await statement()];
  expect(read(BillingStatement, past).output).toEqual(past);
  // Four cash seats at 50 cents each make the bill of 200 cents. The same 50 cents are what each
  // refund below takes off the fees.
  expect(past.cash).toMatchObject({ seats: 4, invoice: { state: 'paid', amountCents: 200 } });

  // A refund counts in the cycle in which it is made, so these two lower the running cycle and
  // leave cycle 0 alone, whenever the entries were paid.
  await refund('online');
  await refund('cash');
  expect(await statement('?cycle=0')).toEqual(past);
  const after = await statement();
  expect(after.online).toMatchObject({
    refundedCents: 1500,
    platformFeeCents: (before.online.platformFeeCents ?? 0) - 50,
  });
  expect(after.cash.platformFeeCents).toBe((before.cash.platformFeeCents ?? 0) - 50);

  // Deleting a tournament must not change past statements.
  await call('DELETE /api/tournament/tournaments/velvet-pawn');
  // This holds only as long as the entries of a deleted tournament can still be found for the
  // shop's accounts.
  expect(await statement('?cycle=0')).toEqual(past);

  // `Date.UTC` carries negative months over into the year before: in January, two months ago is
  // month -2, which gives November.
  const today = new Date();
  const months = [0, 1, 2].map(
    (ago) => new Date(Date.UTC(today.getUTCFullYear(), today.getUTCMonth() - ago)),
  );
  const reports = await Promise.all(
    months.map(async (month): Promise<BillingReport> => {
      const key = month.toISOString().slice(0, 7);
      return (await call(`GET /api/admin/billing/report?month=${key}`)).body;
    }),
  );
  // These two statements cover everything the shop has earned only while it has exactly two
  // cycles. With a third one, the cycle between them would be missing from the sums.
  const statements = [past, await statement()];
  // No other shop of the sample data has card payments, so the totals must agree.
  expect([
    sumOf(reports.map(({ totals }) => totals.onlineFeeCents)),
    sumOf(reports.map(({ entryTypes }) => entryTypes.totals?.paid.grossCents)),
  ]).toEqual([
    sumOf(statements.map(({ online }) => online.platformFeeCents)),
    sumOf(statements.flatMap(({ tournaments }) => tournaments.map(({ grossCents }) => grossCents))),
  ]);
});

test("a shop that rejects a tournament refunds its entries only if it hasn't been played, and is warned before", async () => {
  const service = await startTestService();
  // Signs in and reads the shop's tags once, at the start. `statement` and `entries` ask the
  // service again at each call, so they can be compared before and after a rejection.
  const books = async (username: string, shop: string) => {
    const { call } = signInAs(service, username);
    const reject = (id: string) => call(`POST /api/shops/${shop}/tournament-tags/${id}/reject`);
    const { tags } = (await call(`GET /api/shops/${shop}/tournament-tags`)).body;
    const statement = async (): Promise<BillingStatement> =>
      (await call(`GET /api/shops/${shop}/billing/statement?cycle=0`)).body;
    return {
      reject,
      tags,
      statement,
      entries: async (id: string) => (await call(`GET /api/tournament/tournaments/${id}/entries`)).body,
    };
  };

  const played = await books('MarloTinderbox', 'late-bid');
  expect(played.tags).toMatchObject([{ tournamentId: 'long-auction', refundsEntries: false }]);
  // Both are read before the rejection, as the point is that rejecting a played tournament leaves
  // the statement and the entries as they were.
  const [before, paid] = [await played.statement(), await played.entries('long-auction')];
  expect((await played.reject('long-auction')).status).toBe(204);
  expect(await played.statement()).toEqual(before);
  expect(await played.entries('long-auction')).toMatchObject({ entries: paid.entries, totals: paid.totals });

  const planned = await books('JuniperVale', 'ninth-pip');
  expect(planned.tags).toContainEqual(
    expect.objectContaining({ tournamentId: 'velvet-pawn', refundsEntries: true }),
  );
  expect((await planned.reject('velvet-pawn')).status).toBe(204);
  // Complimentary seats go as well, although no money is returned for them.
  expect((await planned.entries('velvet-pawn')).totals).toEqual({
    paidSeats: 0,
    cashSeats: 0,
    compSeats: 0,
    onlineCents: 0,
  });

  // The shop's tag list is empty, so there is nothing to reject, and the attempt ends in 409
  // rather than 204.
  const own = await books('MarloTinderbox', 'crooked-lantern');
  expect(own.tags).toEqual([]);
  expect((await own.reject('lantern-cup')).status).toBe(409);
});

test('a complimentary seat is counted until its player is removed', async () => {
  const service = await startTestService();
  const host = organizerOf(service, 'JuniperVale', 'velvet-pawn');
  const { entries, totals } = (await host.ask('GET entries')).body;
  const { entryId } = entries.find(({ method }: { method: string }) => method === 'comp');
  // Entries and players have separate ids. The player is found by `entryId`, because the removal
  // below needs the id of the player.
  const player = (await host.record()).players.find((one) => one.entryId === entryId);
  const compSeats = async () =>
    (await host.call('GET /api/shops/ninth-pip/billing/statement')).body.comps.seats;
  const before = await compSeats();
  await host.send(`DELETE players/${player?.id}`);
  // Only `compSeats` may drop, and by exactly one; the spread makes the test fail if a paid total
  // moves too.
  expect((await host.ask('GET entries')).body.totals).toEqual({ ...totals, compSeats: totals.compSeats - 1 });
  expect(await compSeats()).toBe(before - 1);
});

test("the entry fee can't change after the first payment, and open payments expire", async () => {
  const service = await startTestService();
  // The start is 48 hours away, so that moving the clock by 24 hours below still leaves the
  // tournament in the future.
  service.use(tournamentBook).plant({
    id: 'first-light',
    name: 'First Light',
    owner: 'juniper',
    startsInHours: 48,
    shop: 'ninth-pip',
    feeCents: 1500,
  });
  const host = organizerOf(service, 'JuniperVale', 'first-light');
  const fees = '/api/shops/ninth-pip/entry-fees';
  // Returns only the status: 204 if the fee was changed, 409 if it is locked. Null removes the
  // fee.
  const fee = async (cents: number | null) =>
    (await host.call('PUT /api/shops/ninth-pip/tournaments/first-light/entry-fee', { cents })).status;
  const row = async () => {
    const { tournaments }: EntryFeesRecord = (await host.call(`GET ${fees}`)).body;
    return tournaments.find(({ tournamentId }) => tournamentId === 'first-light');
  };
  // A complimentary seat isn't a payment, so the fee can still change afterwards.
  await host.walkIn('Guest of the house', { payment: 'comp' });
  expect(await fee(2000)).toBe(204);
  await organizerOf(service, 'NewtAtDawn', 'first-light').send('POST players', {
    roster: ['monk', 'druid', 'duelist'],
  });
  // An open payment doesn't set `locked`, yet the next line shows that it blocks a change of the
  // fee just the same.
  expect(await row()).toMatchObject({ locked: false, paidSeats: 0, pendingSeats: 1 });
  expect(await fee(2500)).toBe(409);
  // After a day the open payment has expired and its seat is no longer pending, which frees the
  // fee again.
  await service.use(clock).advance(24 * HOUR_MS);
  expect(await row()).toMatchObject({ pendingSeats: 0 });

  // Otto signs up through the join link with a plain form and no account. Afterwards the fee can
  // still be removed, and then nobody is left on the waitlist.
  const link = `${service.origin}/r/${(await host.record()).joinCode}`;
  await fetch(link, { method: 'POST', body: new URLSearchParams({ name: 'Otto' }) });
  expect(await fee(null)).toBe(204);
  expect(await host.record()).toMatchObject({ playerCount: 2, waitlist: [] });

  await fee(2000);
  // Cash taken at the desk counts as paid at once, so from here on the fee is locked for good
  // reason: one seat was sold at 2000 cents.
  await host.walkIn('Wren at the desk', { payment: 'cash' });
  expect(await row()).toMatchObject({ locked: true, paidSeats: 1 });
  expect(await fee(2500)).toBe(409);
});

/*
 * Mounts the billing, entry fee and statement sections on a fake host, works them as a user would,
 * and checks the page text and the requests that went out. A test hands over a map from request to
 * answer. Where an answer is a function over a local variable, that variable plays the server's
 * stored state, so a write in one step shows up in the next reload. The last table calls the two
 * error text functions directly, without a page.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { type Answer, lateAnswer, Refused, settled } from '#modules/kit/frame/testing/fake-host';
import { findIn } from '#modules/kit/testing/controls';
import type { SectionMountOptions } from '#modules/organizer-hub/embedded-section';
import { mountedSection } from '#modules/organizer-hub/testing/mounted-hub';
import { sampleHub, sampleShop } from '#modules/organizer-hub/testing/sample-hub';
import { installModule } from '#shared/lib/qlmr';
import { billingModule } from '#shared/tournament/entry-fees';
import { billingErrorText, entryFeeErrorText } from './billing-errors';

// The fake clock has to be in place before a section is mounted, so that timers started during
// mounting are already under the test's control.
beforeEach(() => {
  vi.useFakeTimers();
  installModule('billing', billingModule, 'replace');
});
// Without this the fake clock would leak into whatever runs next. The `void` keeps the hook from
// returning the value of the call.
afterEach(() => void vi.useRealTimers());

/** Mounts one of the billing sections for a viewer with all permissions. */
async function openMoney(
  view: 'billing' | 'entryfees' | 'statement',
  answers: Readonly<Record<string, Answer>>,
  options: Omit<SectionMountOptions, 'section'> = {},
) {
  // The test's own answers are spread after the default hub, so a test can replace the hub itself,
  // as the one about other staff does to take permissions away.
  const section = await mountedSection(
    {
      'GET /organizer/hub': sampleHub({ shops: [sampleShop(['billing.manage', 'entryFees.manage'])] }),
      ...answers,
    },
    { tab: 'shop', view, shopId: 's1' },
    options,
  );
  const { root } = section;
  return {
    ...section,
    // Compares the whole trimmed label and gives null when there is no such button, so a test can
    // also assert that a button is absent.
    button: (name: string) =>
      [...root.querySelectorAll('button')].find((one) => one.textContent?.trim() === name) ?? null,
    // Setting a property from a script fires no event, so the change event is sent by hand, after
    // the change. It bubbles in order to reach listeners further up than the field.
    async choose(selector: string, change: (field: HTMLInputElement) => void) {
      const field = findIn<HTMLInputElement>(root, selector);
      change(field);
      field.dispatchEvent(new Event('change', { bubbles: true }));
      await settled();
    },
  };
}

/**
 * A shop with nothing left to do: approved, card on file, payouts enabled, no open invoice, no
 * terms outstanding. The other records are spread from it and alter just what their test is about.
 */
const SETTLED = {
  enabled: true,
  shopApproved: true,
  hasPaymentMethod: true,
  paidEntryAvailable: true,
  connect: { status: 'enabled' },
  usage: { blocked: false, openInvoices: [] },
  terms: { version: '1.2', needed: [], changed: false, accepted: [] },
};

describe('billing', () => {
  // A shop before its payout setup, with two documents still to accept.
  const NEW = {
    ...SETTLED,
    connect: { status: 'none' },
    terms: { ...SETTLED.terms, needed: ['advertiser', 'store-subscription'] },
  };

  test('opens the payout setup after the terms were accepted, and reloads when the user returns', async () => {
    // The GET answer reads this variable at each request, so assigning it later changes what the
    // next reload brings.
    let record = NEW;
    const sent: unknown[] = [];
    const openExternal = vi.fn(() => true);
    const page = await openMoney(
      'billing',
      {
        'GET /shops/s1/billing': () => record,
        'POST /shops/s1/billing/terms': (body) => {
          sent.push(body);
          // One document stays open in this answer. The payout setup must go ahead regardless,
          // because it asked for the other one.
          return { terms: { ...NEW.terms, needed: ['advertiser'] } };
        },
        'POST /shops/s1/billing/connect': (body) => {
          sent.push(body);
          return { url: 'https://connect.stripe.com/setup/1' };
        },
      },
      { openExternal, billingReturnTo: 'desktop' },
    );
    // The button stays locked until the document belonging to payouts is ticked; the advertiser
    // terms are not ticked anywhere in this test.
    expect(page.button('Connect Stripe')?.disabled).toBe(true);
    await page.choose('[name=payouts-store-subscription]', (box) => {
      box.checked = true;
    });
    await page.press('Connect Stripe');
    // The order counts: the acceptance with its version goes out first, then the request for the
    // setup page, which carries the return target given in the options.
    expect(sent).toEqual([{ version: '1.2', docs: ['store-subscription'] }, { returnTo: 'desktop' }]);
    expect(openExternal).toHaveBeenCalledWith('https://connect.stripe.com/setup/1');
    expect(page.text()).toContain("Finish in your browser — we'll refresh when you come back");

    // From here on the server reports the finished setup, as if the user had completed it in the
    // browser.
    record = SETTLED;
    window.dispatchEvent(new Event('focus'));
    await settled();
    expect(page.text()).toContain('Connected');
    expect(page.text()).not.toContain('Finish in your browser');
    // A second focus must not load again. The two GET requests counted below are the one from
    // mounting and the one from the first return.
    window.dispatchEvent(new Event('focus'));
    await settled();
    expect(page.requests.filter((request) => request === 'GET /shops/s1/billing')).toHaveLength(2);
  });

  // The first rows each miss in another way: plain http on the right host, a longer host that
  // merely starts with the Stripe name, and a script URL. The user gets an error text and the host
  // is not asked to open anything.
  test.each(['http://connect.stripe.com/a', 'https://connect.stripe.com.evil.example/', 'javascript:1', ''])(
    'never opens the URL %j',
    async (url) => {
      const openExternal = vi.fn(() => true);
      const answers = {
        'GET /shops/s1/billing': SETTLED,
        'POST /shops/s1/billing/portal': { url },
      };
      const page = await openMoney('billing', answers, { openExternal });
      await page.press('Manage Billing');
      expect(page.text()).toContain("Couldn't open Stripe. Try again.");
      expect(openExternal).not.toHaveBeenCalled();
    },
  );

  test('shows the new terms if they have changed meanwhile', async () => {
    let { terms } = NEW;
    const page = await openMoney('billing', {
      'GET /shops/s1/billing': () => ({ ...NEW, terms }),
      'POST /shops/s1/billing/terms': () => {
        // The version moves on before the refusal is returned, so the reload that follows the 409
        // already finds version 1.3 marked as changed.
        terms = { ...terms, version: '1.3', changed: true };
        return new Refused(409, { error: 'terms_version_changed' });
      },
    });
    // Both needed documents have to be ticked for the button to work.
    for (const doc of terms.needed) {
      await page.choose(`[name=terms-${doc}]`, (box) => {
        box.checked = true;
      });
    }
    await page.press('Accept Terms');
    expect(page.text()).toContain('The store terms were updated. Please review and accept them again.');
    expect(page.text()).toContain('Our store terms changed.');
    // Ticks made for version 1.2 do not count for 1.3, so the button is locked again although the
    // same documents are listed.
    expect(page.button('Accept Terms')?.disabled).toBe(true);
  });

  test('shows unpaid bills and an expired setup link', async () => {
    // Combines a missing card, a restricted account and an open invoice, so their three buttons
    // must appear side by side. The 1850 cents are shown as $18.50.
    const record = {
      ...SETTLED,
      hasPaymentMethod: false,
      connect: { status: 'restricted' },
      usage: { blocked: true, openInvoices: [{ cycleStart: '', dueBlockAt: '', amountCents: 1850 }] },
    };
    // This value makes the section treat the setup link as expired.
    const options = { initial: { connect: 'refresh' } };
    const page = await openMoney('billing', { 'GET /shops/s1/billing': record }, options);
    expect(page.text()).toContain('Usage invoice: $18.50');
    expect(page.text()).toContain('That setup link expired.');
    expect(page.text()).toContain('your card pays the $0.50 cash walk-in fees');
    for (const name of ['Pay Invoice', 'Finish Stripe setup', 'Add a Card'])
      expect(page.button(name)).toBeTruthy();
    // Without a card on file there is no account button, just the one for adding a card.
    expect(page.button('Manage Billing')).toBeNull();
  });

  test('shows other staff who manages the billing', async () => {
    // The row carries no status, and the owner must be found all the same.
    const staff = [{ playerId: 'p1', displayName: 'Marlo', role: 'OWNER', isPrimary: true }];
    // No billing answer is listed, because a viewer without `billing.manage` causes a request for
    // the staff instead.
    const answers = {
      'GET /organizer/hub': sampleHub({ shops: [sampleShop(['staff.view'])] }),
      'GET /shops/s1/staff': staff,
    };
    const links = { playerProfile: (id: string) => `/profile/${id}` };
    const page = await openMoney('billing', answers, { links });
    expect(page.text()).toContain('Billing is managed by Marlo.');
    expect(page.root.querySelector('a')?.getAttribute('href')).toBe('/profile/p1');
  });
});

describe('entry fees', () => {
  // Fees may run from $5.00 to $500.00. The second tournament is locked, so it stands for one
  // where a player has paid.
  const RECORD = {
    ready: { ...SETTLED, cashBillingBlocked: false },
    bounds: { minCents: 500, maxCents: 50_000 },
    tournaments: [
      { tournamentId: 't1', name: 'Harbour Cup', status: 'registration', entryFee: { cents: 1500 } },
      { tournamentId: 't2', name: 'Lantern Open', status: 'active', entryFee: { cents: 900 }, locked: true },
    ],
  };
  const enter = async (page: Awaited<ReturnType<typeof openMoney>>, dollars: string) => {
    await page.choose('[name=dollars]', (field) => {
      field.value = dollars;
    });
    await page.press('Set Fee');
  };

  test('can be set within their limits and cleared, but not after a player has paid', async () => {
    // The PUT below writes this variable and the GET reads it, so the texts after saving come from
    // reloaded data and not from what was typed.
    let entryFee: unknown = { cents: 1500 };
    const put = 'PUT /shops/s1/tournaments/t1/entry-fee';
    const page = await openMoney('entryfees', {
      'GET /shops/s1/entry-fees': () => ({
        ...RECORD,
        tournaments: [{ ...RECORD.tournaments[0], entryFee }, RECORD.tournaments[1]],
      }),
      [put]: (body) => {
        const { cents } = body as { cents: number | null };
        entryFee = cents === null ? null : { cents };
        return 204;
      },
    });
    // Two tournaments but one form, since the locked one gets none. That is also why the helper
    // can look up the field by name alone.
    expect(page.root.querySelectorAll('form')).toHaveLength(1);
    await enter(page, '1,000');
    expect(page.text()).toContain('Enter an amount in dollars and cents, like 12.50.');
    // 501 dollars are 50,100 cents, just above the limit of 50,000.
    await enter(page, '501');
    expect(page.text()).toContain('That fee is not allowed. Fees run from $5.00 to $500.00.');
    // Both amounts so far were turned down on the page, without a request.
    expect(page.requests).not.toContain(put);

    // A dollar sign and a single decimal are accepted: $12.5 becomes 1250 cents.
    await enter(page, '$12.5');
    expect(page.bodies[put]).toEqual({ cents: 1250 });
    expect(page.text()).toContain('Entry fee saved.');
    expect(page.text()).toContain('Paid entry · $12.50');
    await page.press('Clear Fee');
    expect(page.text()).toContain('Entry fee cleared.');
    expect(page.text()).toContain('Free entry');
  });

  test('can be set for a running tournament as long as nobody has paid', async () => {
    // The status alone does not lock a fee; the form depends on `locked`.
    const running = { tournamentId: 't3', name: 'Late Cup', status: 'active', locked: false };
    const page = await openMoney('entryfees', {
      'GET /shops/s1/entry-fees': { ...RECORD, tournaments: [running] },
    });
    expect(page.button('Set Fee')?.disabled).toBe(false);
  });

  test('are unavailable until the shop can charge, with a link to the billing page', async () => {
    const onLeave = vi.fn();
    // One unmet condition is enough to make the shop not ready.
    const record = { ...RECORD, ready: { ...RECORD.ready, hasPaymentMethod: false } };
    const page = await openMoney('entryfees', { 'GET /shops/s1/entry-fees': record }, { onLeave });
    expect(page.text()).toContain('Not ready to charge yet');
    await page.press('Open Billing');
    expect(onLeave).toHaveBeenCalledWith('shop', 'billing', expect.anything());
  });
});

describe('the statement', () => {
  // Gross takings vary by test, while the refund of 1500 and the platform fees of 100 online and
  // 50 cash stay the same, so expected sums can be worked out by hand.
  const statement = (grossCents: number, more: object = {}) => ({
    anchorAt: '2026-11-02T18:00:00Z',
    cycle: { index: 1 },
    cycles: [
      { index: 0, start: '2026-11-02T18:00:00Z', end: '2026-12-02T18:00:00Z' },
      { index: 1, start: '2026-12-02T18:00:00Z', end: '' },
    ],
    online: { entries: 2, seats: 3, grossCents, refundedCents: 1500, platformFeeCents: 100 },
    cash: { seats: 1, platformFeeCents: 50, invoice: null },
    ...more,
  });

  test('shows the billing cycle that was selected last', async () => {
    const late = lateAnswer();
    const page = await openMoney('statement', {
      'GET /shops/s1/billing/statement': statement(123_450),
      'GET /shops/s1/billing/statement?cycle=0': late.answer,
      'GET /shops/s1/billing/statement?cycle=1': statement(4500),
    });
    // 123,450 less 1500 refunded gives $1,219.50, the fees 100 + 50 give $1.50, and the cash part
    // of 50 is listed separately as still unpaid.
    expect(page.text()).toMatch(/\$1,219\.50.*\$1\.50.*\$0\.50.*Cash fees not yet paid this cycle/);
    // Cycle 0 is requested first but its answer is held back, so cycle 1 is answered before it.
    for (const cycle of ['0', '1']) {
      await page.choose('select', (select) => {
        select.value = cycle;
      });
    }
    // If this late answer won, the page would show 99,900 - 1500, which is $984.00. The expected
    // $30.00 is 4500 - 1500 from cycle 1.
    await late.come(statement(99_900));
    expect(page.text()).toContain('$30.00');
  });

  // With an invoice, the open amount follows the invoice and not the running cash fee of 50: the
  // full 700 cents while it is open, zero once it is paid.
  test.each<[invoice: object, text: RegExp]>([
    [{ state: 'open', amountCents: 700 }, /\$7\.00.*Invoice not paid yet.*Invoice: open \(\$7\.00\)/],
    [{ state: 'paid', amountCents: 700 }, /\$0\.00.*Invoice paid/],
  ])('shows the open amount of %j', async (invoice, text) => {
    const cash = { seats: 1, platformFeeCents: 50, invoice };
    const answers = { 'GET /shops/s1/billing/statement': statement(0, { cash }) };
    expect((await openMoney('statement', answers)).text()).toMatch(text);
  });

  test('is empty before the first paid entry', async () => {
    // The answer holds nothing but the null anchor, so the section has to cope without cycles and
    // sums.
    const page = await openMoney('statement', { 'GET /shops/s1/billing/statement': { anchorAt: null } });
    expect(page.text()).toContain('No paid entries yet');
    expect(page.text()).not.toContain('You collected');
  });
});

// A wait of 12.2 seconds is rounded up to 13, while 90,000 seconds is too long to be worth naming.
// `constructor` exists on every plain object, so a careless lookup in a table of texts would find
// a function there. Status 0 is left out of the text.
test.each([
  [429, { retryAfter: 12.2, error: 'rate_limited' }, 'Slow down - try again in 13 seconds.'],
  [429, { retryAfter: 90_000 }, 'Slow down - try again in a moment.'],
  [409, { code: 'store_terms_required' }, 'Accept the store terms to continue.'],
  [502, { error: 'constructor' }, 'Something went wrong (502). Try again.'],
  [0, null, 'Something went wrong. Try again.'],
])('the error %j with %j has a text', (status, data, text) => {
  expect(billingErrorText({ ok: false, status, data })).toBe(text);
  expect(entryFeeErrorText({ ok: false, status, data })).toBe(text);
});

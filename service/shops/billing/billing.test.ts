import { expect, test } from 'vitest';
import { BillingRecord, BillingStatement } from '#shared/api/shop-billing';
import { read } from '#shared/lib/reading';
import { signInAs, startTestService } from '../../testing/visitors';

test('only the primary owner sees the billing, which is there in each of its states', async () => {
  const service = await startTestService();
  const marlo = signInAs(service, 'MarloTinderbox');
  const states: unknown[] = [];
  for (const shop of ['crooked-lantern', 'paper-moon', 'half-crown', 'salt-and-sleeve', 'third-draw']) {
    const { body } = await marlo.call(`GET /api/shops/${shop}/billing`);
    expect(read(BillingRecord, body).output).toEqual(body);
    states.push([body.connect.status, body.hasPaymentMethod, body.terms.needed.length, body.terms.changed]);
  }
  expect(states).toEqual([
    ['enabled', true, 0, false],
    ['none', false, 2, false],
    ['pending', true, 0, false],
    ['restricted', false, 2, true],
    ['deauthorized', true, 0, false],
  ]);
  const juniper = signInAs(service, 'JuniperVale');
  expect((await juniper.call('GET /api/shops/crooked-lantern/billing')).status).toBe(403);
});

test('terms are accepted in their current version, and the provider has no pages here', async () => {
  const service = await startTestService();
  const { call } = signInAs(service, 'MarloTinderbox');
  const path = '/api/shops/paper-moon/billing' as const;
  const { terms } = (await call(`GET ${path}`)).body;
  const accept = (version: string) => call(`POST ${path}/terms`, { version, docs: terms.needed });
  expect((await call(`POST ${path}/connect`, {})).body.error).toBe('store_terms_required');
  expect((await accept('0.9')).body.error).toBe('terms_version_changed');
  expect((await accept(terms.version)).body.terms).toMatchObject({
    needed: [],
    accepted: [{ by: 'MarloTinderbox' }, { by: 'MarloTinderbox' }],
  });
  const answers = await Promise.all(
    ['connect', 'payment-method', 'portal'].map((page) => call(`POST ${path}/${page}`, {})),
  );
  expect(answers.map(({ body }) => body.error)).toEqual(Array(3).fill('billing_provider_error'));
});

test('a statement adds up what players paid in a month', async () => {
  const service = await startTestService();
  const { call } = signInAs(service, 'JuniperVale');
  const statement = async (query: string): Promise<BillingStatement> =>
    (await call(`GET /api/shops/ninth-pip/billing/statement${query}`)).body;
  const [first, current] = [await statement('?cycle=0'), await statement('')];
  expect(read(BillingStatement, first).output).toEqual(first);
  expect([first.cash.invoice?.state, current.cash.invoice]).toEqual(['paid', null]);
  expect(current.cycle?.index).toBe(1);
  for (const { online, cash, tournaments } of [first, current]) {
    expect(online.grossCents).toBe((online.seats ?? 0) * 1500);
    expect(tournaments[0]?.platformFeeCents).toBe(
      (online.platformFeeCents ?? 0) + (cash.platformFeeCents ?? 0),
    );
  }
});

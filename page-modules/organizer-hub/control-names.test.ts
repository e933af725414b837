/*
 * Pins the names of the controls that the organizer hub draws, since hosts refer to them. Each
 * test mounts the hub or one of its sections on a fake host with prepared answers, collects the
 * names from the page and compares them with a fixed list. The answers are chosen so that controls
 * which depend on data or permissions appear too. Renaming, adding or dropping a control in these
 * views makes a test fail.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Answer } from '#modules/kit/frame/testing/fake-host';
import { mountedHub, mountedSection } from './testing/mounted-hub';
import { sampleHub, sampleShop } from './testing/sample-hub';

// Set before each mount, so that timers started by the page run on the fake clock and not in real
// time.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** The names of all controls in the page. Hosts, their scripts and their style sheets rely on them. */
function namesIn(root: HTMLElement): string {
  // The kind is also the key in `dataset`: for "change", elements with `data-change` are found and
  // their `dataset.change` is read.
  const names = ['action', 'form', 'change', 'input'].flatMap((kind) =>
    [...root.querySelectorAll<HTMLElement>(`[data-${kind}]`)].map((control) => control.dataset[kind]),
  );
  // Repeated names count once and the order in the page doesn't matter: two "ev-edit" buttons and
  // one "card-q" give "card-q ev-edit".
  return [...new Set(names)].toSorted().join(' ');
}

const HUB = 'GET /organizer/hub';
/**
 * Shared by three rows below: the billing answer spreads it at its top level, while the two entry
 * fee answers hold it under `ready`.
 */
const READY = {
  paidEntryAvailable: true,
  shopApproved: true,
  hasPaymentMethod: false,
  connect: { status: 'none' },
};
const POST = { id: 'a', title: 'A', body: 'x', viewerCan: ['moderate', 'pin', 'delete'] };
/**
 * One needed document is enough for the tick box and the accept button, which `drawTerms` leaves
 * out when nothing is needed.
 */
const TERMS = { version: '1', needed: ['store-subscription'] };

// The expected names must be written in sorted order with single spaces, as `namesIn` returns
// them. The statement row needs one cycle in its answer, because the picker isn't drawn without
// any.
test.each<[view: string, answers: Readonly<Record<string, Answer>>, names: string]>([
  [
    'shop/shop-edit',
    { 'GET /shops/s1': { viewerCan: ['shop.edit', 'shop.media'], gallery: ['/uploads/a.png'] } },
    'edit gallery-delete shop-discard shop-edit upload',
  ],
  [
    'shop/venues',
    { 'GET /shops/s1/tournament-tags': { tags: [{ tournamentId: 't1', name: 'Cup' }] } },
    'tag-approve tag-reject',
  ],
  [
    'shop/billing',
    {
      'GET /shops/s1/billing': {
        ...READY,
        enabled: true,
        terms: TERMS,
        usage: { blocked: true, openInvoices: [] },
      },
    },
    'billing-connect billing-pay-invoice billing-payment-method billing-refresh billing-terms-accept terms-tick',
  ],
  [
    'shop/entryfees',
    {
      'GET /shops/s1/entry-fees': {
        ready: READY,
        tournaments: [{ tournamentId: 't1', entryFee: { cents: 500 } }],
      },
    },
    'ef-clear ef-refresh ef-set nav',
  ],
  [
    'shop/statement',
    { 'GET /shops/s1/billing/statement': { anchorAt: '2026-11-02T18:00:00Z', cycles: [{ index: 0 }] } },
    'stmt-cycle stmt-refresh',
  ],
  [
    'shop/feed',
    { 'GET /feeds/shop/s1/posts': { posts: [POST], nextCursor: 'n' } },
    'f-more f-open f-post f-refresh fc-body fc-title feed-post',
  ],
  [
    'events/event-edit',
    { 'GET /shops/s1/entry-fees': { ready: READY } },
    'card-q ev-ag-add ev-edit ev-game ev-hero ev-runs ev-save-draft ev-upload event-edit hero-q nav',
  ],
])('the controls of %s keep the names that hosts rely on', async (view, answers, names) => {
  // "shop/venues" becomes the tab "shop" and the view "venues".
  const [tab, name] = view.split('/') as ['shop' | 'events', string];
  const all = [
    'billing.manage',
    'entryFees.manage',
    'event.create',
    'event.media',
    'feed.moderate',
    'feed.post',
  ];
  // The answers of the row come last and so replace a default for the same request. The single
  // hero in the default answer provides a chip with the name "ev-hero".
  const { root } = await mountedSection(
    {
      [HUB]: sampleHub({ shops: [sampleShop([...all, 'tournamentTag.review'])] }),
      'GET /encyclopedia/names': { names: [{ slug: 'monk', name: 'Monk' }] },
      ...answers,
    },
    { tab, view: name, shopId: 's1' },
    { surface: 'desktop', upload: async () => ({ ok: true, status: 200, data: null }) },
  );
  expect(namesIn(root)).toBe(names);
});

test('the controls of invitations and screen passes keep the names that hosts rely on', async () => {
  // The active pass carries the powers to control a screen and the pending one those to accept or
  // decline, so that the buttons of both states are on the page.
  const powers = { takeover: true, message: true };
  const screen = { screenId: 'wall', shopName: 'Late Bid' };
  const { root } = await mountedHub({
    [HUB]: sampleHub({
      roles: { admin: true },
      tournaments: [{ id: 'cup', name: 'Cup', status: 'active', role: 'host' }],
      invites: [{ tournamentId: 't1', tournamentName: 'Open', role: 'host' }],
    }),
    'GET /me/house-invites': { invites: [{ id: 'h1', house: { name: 'Pips' } }] },
    'GET /me/shop-invites': { invites: [{ shopId: 's1', shopName: 'Half Crown' }] },
    'GET /me/screen-passes': {
      passes: [
        { ...screen, id: 'p1', status: 'active', viewerCan: powers },
        { ...screen, id: 'p2', status: 'pending', viewerCan: { accept: true, decline: true } },
      ],
    },
  });
  const kinds = [...root.querySelectorAll<HTMLElement>('[data-inv-kind]')].map(
    ({ dataset }) => dataset.invKind,
  );
  // `querySelectorAll` returns page order, so this also fixes the order of the invitations. There
  // are two passes, but just one of them is marked as an invitation.
  expect(kinds).toEqual(['house', 'shop', 'tournament', 'pass']);
  expect(namesIn(root)).toBe(
    'inv-accept inv-decline invite-accept invite-decline pass-accept pass-decline pass-mode pass-msg-clear pass-msg-set pass-release pass-show pass-text pass-tid tab',
  );
});

/*
 * Tests the brand tab through a drawn desk and a fake host: they press and type as an organizer
 * would, then compare the requests sent and the text shown. The main concern is the draft, which
 * must survive changes by others, slow answers and refusals. The rest covers uploads, removal and
 * the choice of the host shop.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { lateAnswer, Refused } from '#modules/kit/frame/testing/fake-host';
import { choose, enter } from '#modules/tournament-console/testing/entering';
import { tabDesk } from '#modules/tournament-console/testing/tab-desk';

// Fake timers let the shop search wait without real time passing.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const SAVE = '[data-action="brand-save"]';

test('changes are previewed at once, and fields changed by others are kept', async () => {
  const { find, press, sent, change, text } = tabDesk(
    'brand',
    { branding: { tagline: 'By the water' } },
    { 'PUT branding': 204 },
  );
  // Taken once and used again after redraws, so it relies on the tab's root element staying in
  // place.
  const root = find('.qlmr-tn-tab');
  await press('[data-action="brand-accent-set"][data-value="magenta"]');
  expect(find('.qlmr-tn-thumb').dataset.accent).toBe('magenta');
  // The unsaved accent colors the whole desk, not just the thumbnail.
  expect(root.closest<HTMLElement>('.qlmr-tn-desk')?.dataset.accent).toBe('magenta');
  await choose(root, 'Show sponsor slide on breaks');
  // Plays the part of another organizer. The draft holds only the accent and the sponsor slide, so
  // the new tagline must come through.
  await change({ branding: { tagline: 'On the roof' } });
  expect(text('.qlmr-tn-thumb')).toContain('On the roof');
  await press(SAVE);
  // Two values come from the draft and two from the record: the tagline is the newer one, and
  // `useShopBranding` was never touched here.
  const settings = { tagline: 'On the roof', accent: 'magenta', useShopBranding: false, sponsorSlides: true };
  expect(sent).toEqual([['PUT branding', settings]]);
});

test('an unknown accent is drawn as cyan, but saved unchanged', async () => {
  const { find, press, sent } = tabDesk('brand', { branding: { accent: 'teal' } }, { 'PUT branding': 204 });
  await enter(find('.qlmr-tn-tab'), 'Subtitle', 'On the roof');
  expect(find('.qlmr-tn-thumb').dataset.accent).toBe('cyan');
  await press(SAVE);
  // The replacement color belongs to the drawing alone. Since the accent was not edited, the
  // request repeats the one in the record.
  expect(sent).toEqual([
    ['PUT branding', expect.objectContaining({ tagline: 'On the roof', accent: 'teal' })],
  ]);
});

test('keeps text typed during a save, and after a failed one', async () => {
  const [first, second] = [lateAnswer(), lateAnswer()];
  // Each save takes the next answer, so the test decides when the first and the second request
  // end.
  const answers = [first, second];
  const { find, press, text } = tabDesk(
    'brand',
    {},
    { 'PUT branding': () => answers.shift()?.answer() ?? 0 },
  );
  const root = find('.qlmr-tn-tab');
  const tagline = () => find<HTMLInputElement>('#tn-brand-tagline').value;
  await enter(root, 'Subtitle', 'x'.repeat(80));
  // Of the 80 characters typed, the preview shows 50.
  expect(text('.qlmr-tn-thumb p')).toBe('x'.repeat(50));
  await press(SAVE);
  // Typed while the first save is still waiting. Its answer confirms the old text, so clearing the
  // whole draft would lose this one.
  await enter(root, 'Subtitle', 'Newer');
  await first.come(204);
  expect(tagline()).toBe('Newer');
  await press(SAVE);
  // A refusal must leave the text in the field and show the reason given by the service.
  await second.come(new Refused(409, { error: 'This tournament is over.' }));
  expect([tagline(), text('.qlmr-tn-side')]).toEqual([
    'Newer',
    expect.stringContaining('This tournament is over.'),
  ]);
});

test('the same file can be uploaded twice, and a sponsor picture is removed by its URL', async () => {
  const url = '/uploads/a b.png';
  // The URL contains slashes and a space, so it has to be encoded to fit into the query:
  // "/uploads/a b.png" becomes "%2Fuploads%2Fa%20b.png".
  const removal = `DELETE branding/sponsor?url=${encodeURIComponent(url)}`;
  const { find, press, sent, text } = tabDesk(
    'brand',
    { branding: { sponsorUrls: [url] } },
    { 'UPLOAD branding/banner': 413, [removal]: 204 },
  );
  const file = new File(['x'], 'banner.png', { type: 'image/png' });
  for (const _ of [1, 2]) {
    const field = find<HTMLInputElement>('[type=file][data-kind=banner]');
    // Takes the place of the browser's file dialog: when the button clicks the hidden field, the
    // file is set and the change reported at once.
    field.onclick = () => {
      // `configurable` allows the second round to define the property again if the field is still
      // the same element.
      Object.defineProperty(field, 'files', { value: [file], configurable: true });
      field.dispatchEvent(new Event('change', { bubbles: true }));
    };
    await press('[data-action="brand-file-trigger"]');
  }
  expect(sent).toEqual([
    ['UPLOAD branding/banner', file],
    ['UPLOAD branding/banner', file],
  ]);
  expect(text('.qlmr-tn-side')).toContain('Could not upload that image.');
  await press('[data-action="brand-remove"]');
  // The picture is named by the query alone, so the request has no body.
  expect(sent.at(-1)).toEqual([removal, undefined]);
});

test('shows why a shop can’t be the host', async () => {
  const { find, press, sent, text } = tabDesk(
    'brand',
    {},
    {
      'GET /shops?q=pip&pageSize=6': { shops: [{ id: 'ninth-pip', name: 'The Ninth Pip' }] },
      'PUT host-shop': new Refused(409, { error: 'shop_billing_blocked' }),
    },
  );
  await enter(find('.qlmr-tn-tab'), 'Shop', 'pip');
  // The search does not start with the typing itself, so time has to move on before there is a
  // shop to pick.
  await vi.advanceTimersByTimeAsync(300);
  await press('[data-action="brand-shop-pick"]');
  expect(sent.at(-1)).toEqual(['PUT host-shop', { shopId: 'ninth-pip' }]);
  // Here the service sends a code, which must be turned into a sentence, unlike the refused save
  // above, whose text is shown as it came.
  expect(text()).toContain("This shop can't host new events right now (unpaid usage invoice).");
});

test.each([
  [{ hostShop: { id: 's1', name: 'Pip' } }, 'Pending shop approval'],
  [{ hostShop: { id: 's1', name: 'Pip', verified: true } }, 'Verified by shop'],
  [{}, 'No shop set.'],
])('the shop is read-only without the right to change it: %j', (given, said) => {
  // The one right given is for uploads, so the shop's name and status may be read but not changed.
  // Without `verified`, a shop counts as pending.
  const { text, has } = tabDesk('brand', { viewerCan: ['branding.upload'], ...given });
  expect(text('[data-key="hosted-at"]')).toContain(said);
  expect([has('#tn-brand-shop'), has('[data-action="brand-shop-clear"]')]).toEqual([false, false]);
});

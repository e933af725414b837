/*
 * Tests the shop page through its public functions, on a real document and with the host's
 * libraries installed in their namespace. Each test draws into a new container with a fixed time,
 * presses buttons by their label and checks what the visitor would see. Several tests draw twice
 * on purpose, because claims and reports have to outlast a redraw. Hosts are simulated by passing
 * handlers as options.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { LIBRARIES } from '#modules/kit/frame/testing/installed-libraries';
import { enterIn } from '#modules/kit/testing/controls';
import { HOUR_MS } from '#shared/lib/dates';
import { qlmrNamespace } from '#shared/lib/qlmr';
import type { ShopPageOptions } from './options';
import { shopPage } from './shop-page';

/**
 * A Friday, at 18:00 in the shops' UTC zone. The opening hours, "tonight" and the expected "Sat,
 * May 9" below depend on it.
 */
const now = new Date('2026-05-08T18:00:00Z');
let page: HTMLElement;
/** Claims and reports are stored by shop, so each test needs a new id. */
let shopId = 0;

// Assigns the libraries again before each test, because the last one replaces some of them. The
// added reason and help text are what the report test selects and expects.
beforeEach(() => {
  page = document.createElement('div');
  document.body.replaceChildren(page);
  shopId += 1;
  const reporting = { SHOP_REPORT_REASONS: ['ownership_contest'], SHOP_REPORT_OWNERSHIP_HELP: 'Prove it.' };
  Object.assign(qlmrNamespace(), LIBRARIES, { shops: { ...LIBRARIES.shops, ...reporting } });
});

/**
 * Only a few fields are given, so the tests also rely on the reader to fill in the others.
 */
const shop = (given: object = {}) => ({ id: `s${shopId}`, name: 'Dice & Sons', timezone: 'UTC', ...given });
const draw = (data: object, options: ShopPageOptions = {}) =>
  shopPage.render(page, { shop: shop(), ...data }, { now, ...options });
const sections = () => [...page.querySelectorAll('h2')].map(({ textContent }) => textContent);
/**
 * Takes the first button with exactly this text and does nothing if there is none. The timeout
 * lets the promises of a click handler settle before the test goes on.
 */
const press = async (label: string) => {
  [...page.querySelectorAll('button')].find(({ textContent }) => textContent === label)?.click();
  await new Promise((resolve) => setTimeout(resolve));
};

/** One event per day, starting tomorrow. */
const events = (count: number) =>
  Array.from({ length: count }, (_, index) => ({
    id: `e${index}`,
    title: `Night ${index}`,
    startDate: new Date(now.getTime() + (index + 1) * 24 * HOUR_MS).toISOString(),
  }));

// Covers both sides of the limit of 5. With a page for all events, 4 show without a button, 5 show
// with it and 7 are cut to 5; without such a page, all 7 show.
test.each([
  [4, true, 4, false],
  [5, true, 5, true],
  [7, true, 5, true],
  [7, false, 7, false],
])('%i events with a page for all of them (%s): %i show', (count, hasPage, shown, offersAll) => {
  draw({ shop: shop({ events: events(count) }) }, hasPage ? { onSeeAllEvents() {} } : {});
  expect(page.querySelectorAll('.sp-ev')).toHaveLength(shown);
  expect(page.textContent?.includes(`See all events (${count})`)).toBe(offersAll);
});

test('the page is empty for data without a shop', () => {
  // Draws a valid shop first, so the test proves that invalid data removes the old page and not
  // just that nothing is drawn.
  draw({});
  draw({ shop: undefined });
  expect(page.innerHTML).toBe('');
});

test('hosts can pass null as options, and attributes as a string', () => {
  shopPage.render(page, { shop: shop() }, null);
  // On a list, `not.toContain('')` means that none of the three results is an empty string.
  expect([page.innerHTML, shopPage.card(shop(), null), shopPage.emptyState(null)]).not.toContain('');
  expect(shopPage.helpers.actBtn('Go', 'go', 'big', '', 'data-at="1"')).toContain(
    'data-sp-act="go" data-at="1">',
  );
});

test("tonight's events come first, and the event of a listed tournament has no second button", () => {
  const tournament = { id: 't', status: 'registration', joinCode: 'AB12cd', count: 3, cap: 8 };
  // One hour after `now`, and so on the same day. The codes in the two objects differ only in
  // case, to test that they are still matched.
  const tonight = { ...events(1)[0], startDate: '2026-05-08T19:00:00Z', tournament };
  const listed = { name: 'Spring Cup', status: 'registration', code: 'ab12CD', players: 3 };
  draw({ shop: shop({ events: [tonight] }) });
  // There is no "Events" section, as the only event is tonight.
  expect(sections()).toEqual(['Tonight', 'Hours & info']);
  expect(page.querySelector('.sp-ev__cta a')?.getAttribute('href')).toBe('/r/AB12cd');
  // The null entry checks that one unusable tournament doesn't spoil the others.
  draw({ shop: shop({ events: [tonight] }), tournaments: [listed, null] });
  expect(sections()).toEqual(['Tonight', 'Tournaments here', 'Hours & info']);
  expect(page.querySelector('.sp-ev__cta')).toBeNull();
});

test('only the staff sees that a shop awaits approval', () => {
  // One permission is enough to count as staff; the second drawing has none.
  draw({ shop: shop({ shopStatus: 'PENDING', viewerCan: ['event.create'] }) }, { manageHref: '#/store/s' });
  expect(page.querySelector('[data-sp-owner]')?.textContent).toContain('Pending review');
  expect(page.querySelector('[data-sp-pending]')).not.toBeNull();
  draw({ shop: shop({ shopStatus: 'PENDING' }) });
  expect(page.querySelector('[data-sp-owner], [data-sp-pending]')).toBeNull();
});

test('a shop without opening hours is not shown as closed', () => {
  // Null hours are unknown, while an empty list for Monday says that the shop is closed that day.
  draw({ shop: shop({ hours: null }) });
  expect(page.textContent).not.toContain('Closed');
  draw({ shop: shop({ hours: { mon: [] } }) });
  expect(page.textContent).toContain('Closed');
});

test('a claim keeps its step and code when the page is redrawn', async () => {
  // The first code sent is refused and later ones are accepted, so one test covers both outcomes.
  const onClaimVerify = vi
    .fn()
    .mockRejectedValueOnce({ message: 'Wrong code.' })
    .mockResolvedValue(undefined);
  const onClaimed = vi.fn();
  const claim = () =>
    draw(
      { shop: shop({ claimable: true, email: 'owner@dice.example' }) },
      { onClaimSend: async () => ({ email: 'o***@dice.example' }), onClaimVerify, onClaimed },
    );
  claim();
  // The email address must stay hidden while the shop can be claimed.
  expect(page.querySelector('[href^="mailto:"]')).toBeNull();
  await press('Send a code');
  // Looks the field up at each use, since a redraw replaces it.
  const field = () => page.querySelector<HTMLInputElement>('[data-sp-claim-code]') as HTMLInputElement;
  await press('Verify');
  expect(page.querySelector('[data-sp-claim-msg]')?.textContent).toBe('Enter the code from the email.');
  field().value = ' 1234 ';
  // The redraw must bring back both the code step and the text, including its spaces. Only the
  // code passed to the host is trimmed.
  claim();
  expect(field().value).toBe(' 1234 ');
  await press('Verify');
  expect(page.querySelector('[data-sp-claim-msg]')?.textContent).toBe('Wrong code.');
  // Nothing is typed again, so this also shows that a refused code stays in the field.
  await press('Verify');
  expect(onClaimVerify.mock.lastCall).toEqual([`s${shopId}`, '1234']);
  expect(onClaimed).toHaveBeenCalledOnce();
  expect(page.querySelector('[data-sp-claim-body]')?.textContent).toBe('');
});

test('a report requires a reason and a text, and is confirmed even after a redraw', async () => {
  const onReport = vi.fn();
  draw({}, { onReport });
  await press('Report');
  await press('Send report');
  const said = () => page.querySelector('[data-sp-report-msg]')?.textContent;
  expect(said()).toBe('Choose a reason.');
  // Fires a change event, which is what makes the help for this reason appear.
  enterIn(page, '[data-sp-report-reason]', 'ownership_contest', 'change');
  expect(page.querySelector<HTMLElement>('[data-sp-report-help]')?.hidden).toBe(false);
  // The same element is used for both attempts, because a refused report only shows a message and
  // doesn't redraw the form.
  const text = page.querySelector<HTMLTextAreaElement>('[data-sp-report-text]') as HTMLTextAreaElement;
  // Has 11 characters with the spaces but 9 without, one fewer than the minimum.
  text.value = ' 9 letters ';
  await press('Send report');
  expect(said()).toBe('Tell us a little more (at least 10 characters).');
  text.value = 'It is my shop.';
  await press('Send report');
  expect(onReport).toHaveBeenCalledWith(`s${shopId}`, {
    reason: 'ownership_contest',
    description: 'It is my shop.',
  });
  // The drawing starts with a new, hidden thanks line, so it can only be visible because the sent
  // report is remembered.
  draw({}, { onReport });
  expect(page.querySelector<HTMLElement>('[data-sp-report-done]')?.hidden).toBe(false);
});

test("uses the texts of the host's libraries, and works without them", () => {
  // Open nearly all of Friday, which includes `now`.
  const open = shop({
    hours: { fri: [{ open: '00:00', close: '23:59' }] },
    games: ['MTG'],
    categories: ['rpgs'],
  });
  const card = () => shopPage.card({ ...open, events: events(1) }, { now });
  expect(card()).toContain('Open now');
  expect(card()).toContain('Night 0 · Sat, May 9');
  // The replacements hold only a few entries. The card must use these and leave out the event's
  // date and the "Open now" chip instead of failing.
  Object.assign(qlmrNamespace(), {
    copy: { GLOSSARY: { follow: 'Watch' } },
    game: { TABLE: { MTG: { label: 'Cards' } } },
    shops: { SHOP_CATEGORY_LABELS: { rpgs: 'Pens and paper' } },
    events: {},
  });
  expect(card()).toMatch(/Pens and paper.*Night 0 · <.*Watch/);
  expect(card()).not.toContain('Open now');
  Object.assign(qlmrNamespace(), {
    copy: {
      GLOSSARY: { registrationOpen: 'Open', signUp: 'Join' },
      costLabel: (cost: string) => `${cost} each`,
    },
  });
  // The first event shows its tournament's status and sign-up button, the second its cost, so all
  // three texts of the new library appear in one drawing.
  const tournament = { id: 't', status: 'registration', joinCode: 'AB12cd' };
  draw({
    shop: shop({
      events: [
        { ...events(1)[0], tournament },
        { ...events(2)[1], cost: '$5' },
      ],
    }),
  });
  expect(page.textContent).toMatch(/Open.*Join.*\$5 each/s);
  // A game missing from the host's table gets a name made from its code.
  expect([shopPage.gameName('MTG'), shopPage.gameName('BLOOD_RAGE')]).toEqual(['Cards', 'Blood Rage']);
});

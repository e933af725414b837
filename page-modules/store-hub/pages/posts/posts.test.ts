/*
 * Tests the posts page through a mounted store hub with a fake host, so that clicks, typing and
 * submits run the real handlers. `openPosts` mounts the page with default answers that a test can
 * override, and returns helpers that act on the form and read the requests sent. The pure rules
 * for message text and expiry are tested directly with tables of inputs.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { type Answer, Refused, settled } from '#modules/kit/frame/testing/fake-host';
import { enterIn, sendIn } from '#modules/kit/testing/controls';
import { mountedStoreHub, sampleShop } from '#modules/store-hub/testing/mounted-store-hub';
import { qlmrNamespace } from '#shared/lib/qlmr';
import type { ShopAction } from '#shared/permissions/action-labels';
import { expiryFor, normalizeMessage } from './message-text';

const NOW = '2027-03-01T12:00:00.000Z';
const ALL: ShopAction[] = ['announcements.manage', 'screens.manage', 'media.manage', 'feed.post'];

// A fixed clock makes the expiry times predictable and lets a test step over the typing delay.
beforeEach(() => void vi.useFakeTimers({ now: new Date(NOW) }));
afterEach(() => {
  vi.useRealTimers();
  // One test installs `feedCan` here. Left in place, it would offer the feed in later tests too.
  delete qlmrNamespace().posts;
});

/**
 * The three TVs differ in what matters for news: a has the block turned off, b has no block
 * settings, and c uses another layout and has no name.
 */
const TVS = [
  { id: 'a', name: 'Door', theme: 'neon', layout: 'A', blocks: { announcement_feed: { enabled: false } } },
  { id: 'b', name: 'Counter', theme: 'neon', layout: 'A' },
  { id: 'c', name: '', theme: 'neon', layout: 'F' },
];

/**
 * `answers` is spread last, so a test can replace any default. The params make the page start with
 * the composer open.
 */
async function openPosts(answers: Readonly<Record<string, Answer>> = {}, viewerCan: readonly string[] = ALL) {
  const hub = await mountedStoreHub(
    {
      'GET /shops/s1': sampleShop(viewerCan, { status: 'APPROVED' }),
      'GET /shops/s1/screens': { screens: TVS },
      'GET /shops/s1/announcements': { announcements: [] },
      'GET /shops/s1/releases': { releases: [] },
      'GET /shops/s1/ad-slides': { slides: [{ id: 's', media: { title: 'Soup' } }] },
      'GET /shops/s1/display-preview?screenId=a': { announcements: [], releases: [] },
      ...answers,
    },
    { shopId: 's1', page: 'posts', params: { id: 'new' }, surface: 'desktop' },
  );
  // The page's code is loaded by a dynamic import, so this has to finish before its requests can
  // settle.
  await vi.dynamicImportSettled();
  await settled();
  // Looks the field up at each call, because a redraw may have replaced the element.
  const field = (name: string) => hub.find(`[name="${name}"]`) as HTMLInputElement;
  return {
    ...hub,
    field,
    type: (name: string, value: string) => enterIn(hub.container, `[name="${name}"]`, value),
    async tick(...names: string[]) {
      for (const name of names) {
        // Settles after each click, since a tick can redraw the form and reveal the next field.
        field(name).click();
        await settled();
      }
    },
    async choose(label: string) {
      const types = [...hub.container.querySelectorAll<HTMLElement>('[aria-label="Post type"] button')];
      types.find((one) => one.textContent?.trim().startsWith(label))?.click();
      await settled();
    },
    async post() {
      sendIn(hub.container, 'form');
      await settled();
    },
    // Matches by prefix, so "PUT" selects all updates in the order they were sent.
    sent: (start: string) => hub.requests.filter((request) => request.startsWith(start)),
  };
}

describe('a message', () => {
  test('a retry skips the TVs that have it, unless the text has changed', async () => {
    // The answer for Counter reads this at each request, so the test can bring the service back
    // later.
    let isDown = true;
    const page = await openPosts({
      'PUT /shops/s1/screens/a/message': 200,
      'PUT /shops/s1/screens/b/message': () => (isDown ? new Refused(503, { error: 'Try later.' }) : 200),
      'PUT /shops/s1/screens/c/message': 200,
    });
    await page.choose('Message');
    // The extra spaces check that the text is normalized before it is sent.
    page.type('message', ' Soup   is ready ');
    await page.post();
    expect(page.text()).toContain('Choose at least one TV.');
    await page.tick('screen-a', 'screen-b', 'screen-c');
    await page.post();
    // One failure doesn't stop the steps after it. The TV without a name is called "TV".
    expect(page.text('[aria-live]')).toBe(
      'Done Message on DoorFailed Message on Counter: Try later.Done Message on TV',
    );
    // The draft's default of 4 hours, counted from 12:00, ends at 16:00.
    expect(page.bodies['PUT /shops/s1/screens/a/message']).toEqual({
      text: 'Soup is ready',
      expiresAt: expect.stringContaining('2027-03-01T16:00'),
    });

    await page.post();
    // Three requests at first, then one more: the retry goes only to Counter, which had failed.
    expect(page.sent('PUT')).toHaveLength(4);
    isDown = false;
    // Editing the message clears the finished steps, so all three TVs are due again: 4 + 3 = 7.
    page.type('message', 'Soup is out');
    await page.post();
    expect(page.sent('PUT')).toHaveLength(7);
    expect(page.bodies['PUT /shops/s1/screens/a/message']).toMatchObject({ text: 'Soup is out' });
    expect(page.text()).toContain('Posted: Message on Door, Message on Counter, Message on TV.');
    // The form closes once every step has succeeded.
    expect(page.container.querySelector('form')).toBeNull();
  });

  test.each([
    [' \n\t ', { error: 'Type the message first.' }],
    [' a \n b\t', { value: 'a b' }],
    ['x'.repeat(141), { error: 'A message is at most 140 characters.' }],
  ])('%j reads as %j', (given, read) => {
    expect(normalizeMessage(given)).toEqual(read);
  });

  // 24 hours end a minute early: 86,400,000 - 60,000 = 86,340,000 ms. Values outside 1 to 24, or
  // not a number, mean no end.
  test.each([
    ['24', 86_340_000],
    ['4', 14_400_000],
    ['', null],
    ['0', null],
    ['25', null],
    ['soon', null],
  ])('for %j hours ends after %j ms', (hours, ms) => {
    // With `now` at 0 the expiry equals the duration. A null `ms` passes through as the expected
    // null.
    expect(expiryFor(hours, 0)).toBe(ms && new Date(ms).toISOString());
  });
});

describe('news', () => {
  test('is previewed, and can be turned on for a TV', async () => {
    const page = await openPosts({ 'PATCH /shops/s1/screens/a': 200 });
    // Only Door gets a button: its layout has the block, merely turned off. Layout F of the
    // unnamed TV offers no such switch.
    expect(page.text('.qlmr-sh-post__screens')).toBe(
      'DoorNot showing Turn OnCounterShows newsTVNot showing Turn On',
    );
    page.type('title', 'Soup');
    // Longer than the 250 ms that the preview waits after typing.
    await vi.advanceTimersByTimeAsync(300);
    expect(page.text('.qlmr-sh-post__draft')).toContain('Soup');
    await page.press('Turn On');
    expect(page.bodies['PATCH /shops/s1/screens/a']).toEqual({
      blocks: { announcement_feed: { enabled: true } },
    });
    // The list of TVs has no new answer here; the status comes from the local patch after success.
    expect(page.text('.qlmr-sh-post__screens')).toContain('DoorShows news');
  });

  test('the status of a TV depends on its current time slot', async () => {
    // The slot covers the whole day, from minute 0 to 1440, so it applies at the fixed time.
    const allDay = { id: 'x', days: 127, startMin: 0, endMin: 1440, theme: 'neon', layout: 'A' };
    const page = await openPosts({
      'GET /shops/s1/screens/b/schedules': { schedules: [{ ...allDay, presetId: 'quiet' }] },
      'GET /shops/s1/screens/c/schedules': { schedules: [allDay] },
      'GET /shops/s1/display-presets': {
        presets: [
          { id: 'quiet', theme: 'neon', layout: 'A', blocks: { announcement_feed: { enabled: false } } },
        ],
      },
    });
    // Counter's slot uses a preset that turns the block off, and the unnamed TV's slot replaces
    // layout F with A. Both statuses are the reverse of those without schedules.
    expect(page.text('.qlmr-sh-post__screens')).toBe(
      'DoorNot showing Turn OnCounterNot showing TVShows news',
    );
  });

  test('shows an error until the TVs are loaded', async () => {
    let isDown = true;
    const page = await openPosts({ 'GET /shops/s1/screens': () => (isDown ? 500 : { screens: TVS }) });
    expect(page.text()).toContain('Your screens could not be loaded.');
    // The list of current messages depends on the same request, so it fails and recovers together
    // with the TVs.
    expect(page.text()).toContain('Messages showing nowCould not load this list.');
    isDown = false;
    await page.press('Try Again');
    expect(page.text('.qlmr-sh-post__screens')).toContain('Door');
    expect(page.text()).toContain('Messages showing nowNothing yet.');
  });

  test('needs a target, and the feed is one only if the host allows it', async () => {
    const page = await openPosts({ 'POST /feeds/shop/s1/posts': 201 });
    page.type('title', 'Soup');
    // Both targets are ticked by default, so these clicks clear them.
    await page.tick('onScreens', 'onPage');
    await page.post();
    expect(page.text()).toContain('Choose where the news shows.');
    expect(page.container.querySelector('[name=toFeed]')).toBeNull();

    qlmrNamespace().posts = { feedCan: () => true };
    // Ticking `onScreens` on and off again redraws the form, which makes the feed option appear,
    // and leaves the feed as the only target.
    await page.tick('onScreens', 'onScreens', 'toFeed');
    // The feed refuses news without text, unlike an announcement.
    page.type('body', 'At six');
    await page.post();
    expect(page.sent('POST')).toEqual(['POST /feeds/shop/s1/posts']);
    expect(page.text()).toContain('Posted: Shop feed.');
  });
});

test('offers only allowed types of posts, and lists the latest ones', async () => {
  const page = await openPosts({}, ['announcements.manage']);
  // Message and ad slide are refused. Events need no right, and news is covered by the one given.
  expect(page.text('[aria-label="Post type"]').match(/Not allowed for your role/g)).toHaveLength(2);
  expect(page.text('.qlmr-sh-recent')).toBe('NewsNothing yet.');
  const owner = await openPosts();
  expect(owner.text('.qlmr-sh-recent')).toContain('Slide 1: Soup');
});

test('"n" opens the composer, except while typing', async () => {
  const page = await openPosts();
  // The composer must be closed first, as the shortcut ignores the key while it is open.
  await page.press('Cancel');
  const press = (target: EventTarget) =>
    target.dispatchEvent(new KeyboardEvent('keydown', { key: 'n', bubbles: true, cancelable: true }));
  // This input is outside the hub. The listener is on the document, so typing anywhere on the
  // host's page has to be recognized.
  const elsewhere = document.body.appendChild(document.createElement('input'));
  press(elsewhere);
  elsewhere.remove();
  expect(page.container.querySelector('form')).toBeNull();
  press(document.body);
  expect(page.container.querySelector('form')).not.toBeNull();
});

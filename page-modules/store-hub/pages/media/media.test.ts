/*
 * Checks the media page in two ways: the pure helpers for files, sizes and zone days get plain
 * values, while the tabs are mounted in a fake host and used as a visitor would. A page test hands
 * `openMedia` a map from "METHOD path" to an answer, which can be data, a status, a refusal or a
 * function of the request body. It then presses buttons or fills fields and compares the drawn
 * text with the bodies recorded under the same keys. Helpers wait for `settled()` after acting, so
 * assertions see the redrawn page.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { type Answer, lateAnswer, Refused, settled } from '#modules/kit/frame/testing/fake-host';
import { chooseFilesIn } from '#modules/kit/testing/controls';
import { storeHubPages } from '#modules/store-hub/open-page';
import { mountedStoreHub, sampleShop } from '#modules/store-hub/testing/mounted-store-hub';
import { resolveEventTimeZone } from '#shared/times/zones';
import { byteText } from './library';
import { limits, precheck } from './media-checks';
import { zoneDateOf, zoneDateToInstant } from './zone-days';

const MIB = 1024 * 1024;
/**
 * Six hours behind UTC in winter and five in summer. Its clocks go forward on 2025-03-09, so the
 * dates used below fall on both sides of the change.
 */
const CHICAGO = 'America/Chicago';

const url = (digit: string) => `/uploads/shop-media/s1/${digit.repeat(32)}.png`;
/**
 * `given` is spread last and so overrides the defaults. The title is the id in capitals, which
 * lets a test recognise an uploaded file by its name: "three.png" becomes "THREE.PNG".
 */
const picture = (id: string, given: object = {}) => ({
  id,
  kind: 'ad',
  title: id.toUpperCase(),
  url: url('a'),
  mime: 'image/png',
  bytes: 1536,
  expiresAt: null,
  ...given,
});
const EVERYTHING = { create: true, edit: true, reorder: true, delete: true };
/**
 * These strings serve both as keys of the prepared answers and as entries of `hub.requests`, so
 * they must match the method and path exactly.
 */
const SLIDES = 'GET /shops/s1/ad-slides';
const MEDIA = 'GET /shops/s1/media';
const PLAYLISTS = 'GET /shops/s1/playlists';

// The clock stands still shortly before Chicago's change to summer time, so an end date of March
// 10 is in the future whenever the tests run.
beforeEach(() => void vi.useFakeTimers({ now: new Date('2025-03-01T12:00:00Z') }));
afterEach(() => void vi.useRealTimers());

/**
 * Entries in `answers` replace the defaults with the same key, so a test names just what differs
 * from a shop with pictures a and b and no playlists.
 */
async function openMedia(tab: string, answers: Readonly<Record<string, Answer>> = {}, upload?: unknown) {
  const hub = await mountedStoreHub(
    {
      'GET /shops/s1': sampleShop(['media.manage'], { timezone: CHICAGO }),
      [MEDIA]: { items: [picture('a'), picture('b')] },
      [PLAYLISTS]: { playlists: [] },
      ...answers,
    },
    { shopId: 's1', page: 'media', params: { tab }, ...(upload ? { upload } : {}) } as never,
  );
  // Pending dynamic imports have to finish before the page can be drawn; `settled` then waits for
  // what follows from them.
  await vi.dynamicImportSettled();
  await settled();
  // Looks the field up again at each use, because a redraw may have replaced the element.
  const field = (name: string) => hub.find(`[name="${name}"]`) as HTMLInputElement;
  return {
    ...hub,
    async enter(name: string, value: string) {
      field(name).value = value;
      // Sends both events since a field may be handled while typing or once the value is final.
      // They bubble to reach listeners on ancestors.
      for (const type of ['input', 'change']) field(name).dispatchEvent(new Event(type, { bubbles: true }));
      await settled();
    },
    async send(name: string) {
      const form = field(name).closest('form');
      // A dispatched submit event skips the browser's own form validation, so the page's checks
      // and error texts are what gets tested.
      form?.dispatchEvent(new SubmitEvent('submit', { bubbles: true, cancelable: true }));
      await settled();
    },
    async choose(...files: object[]) {
      chooseFilesIn(hub.container, 'input[type="file"]', ...files);
      await settled();
    },
  };
}

describe('validation of files before the upload', () => {
  const file = (given: object = {}) => ({ name: 'a.png', type: 'image/png', size: 1, ...given });

  // Limits are inclusive: 5 MiB passes and one byte more is refused, while a GIF of 8 MiB passes,
  // even with its type in capitals. With 200 MiB in 200 files both library limits are reached, and
  // the text about the number of files wins. At 100 MiB a single further byte no longer fits.
  test.each([
    [file({ size: 5 * MIB }), 0, 0, ''],
    [file({ size: 5 * MIB + 1 }), 0, 0, 'a.png is too large. Images can be up to 5 MB.'],
    [file({ type: 'IMAGE/GIF', size: 8 * MIB }), 0, 0, ''],
    [file({ type: '' }), 0, 0, 'a.png is not allowed. Only PNG, JPG, WebP or GIF images can be uploaded.'],
    [file(), 200 * MIB, 200, 'Your library is full (200 files). Remove something first.'],
    [file(), 100 * MIB, 1, 'a.png does not fit: your library holds 100 MB in total. Remove something first.'],
    [null, 0, 0, 'Pick an image to upload.'],
  ])('%j beside %i bytes in %i files', (given, used, count, text) => {
    expect(precheck(given, used, count)).toBe(text);
  });

  test('is published for other modules', () => {
    expect(storeHubPages().media).toMatchObject({ limits, precheck });
    expect(limits()).toMatchObject({ imageMax: 5 * MIB, secondsDefault: 8 });
  });
});

// A day ends at its last full second, and its length follows the zone. March 9 in Chicago starts
// at UTC-6 and ends at UTC-5, so it has 23 hours. On 2026-09-06 Santiago skips midnight, so the
// day starts at 01:00 local time, which is 04:00 UTC. On 2026-04-04 the hour from 23:00 occurs
// twice, and the end is the later 23:59:59, giving 25 hours.
test.each([
  [CHICAGO, '2025-01-15', '2025-01-15T06:00:00.000Z', '2025-01-16T05:59:59.000Z'],
  [CHICAGO, '2025-03-09', '2025-03-09T06:00:00.000Z', '2025-03-10T04:59:59.000Z'],
  // In Santiago clocks change at midnight, in both directions.
  ['America/Santiago', '2026-09-06', '2026-09-06T04:00:00.000Z', '2026-09-07T02:59:59.000Z'],
  ['America/Santiago', '2026-04-04', '2026-04-04T03:00:00.000Z', '2026-04-05T03:59:59.000Z'],
])('in %s, %s goes from %s to %s', (place, day, start, end) => {
  const zone = resolveEventTimeZone(place);
  expect([zoneDateToInstant(day, 'start', zone), zoneDateToInstant(day, 'end', zone)]).toEqual([start, end]);
  // Converting back must give the same day from both ends, or an unedited date would look changed
  // in a form.
  expect([zoneDateOf(start, zone), zoneDateOf(end, zone)]).toEqual([day, day]);
  expect(zoneDateToInstant(`${day}x`, 'start', zone)).toBeNull();
});

// Kilobytes are whole numbers, so 1536 bytes (1.5 KB) become "2 KB". Megabytes keep one decimal
// unless it is zero.
test('sizes are rounded', () => {
  expect([0, 1536, 1.5 * MIB, 2 * MIB].map(byteText)).toEqual(['0 B', '2 KB', '1.5 MB', '2 MB']);
});

test('files are uploaded one after another, with an error for each refused one', async () => {
  const sent: string[] = [];
  const upload = async (path: string, file: File) => {
    // Records the order of requests. A file refused by the check before the upload leaves no entry
    // here.
    sent.push(`${path} ${file.name}`);
    return { ok: true, status: 201, data: picture(file.name) };
  };
  const hub = await openMedia('library', {}, upload);
  const png = { name: 'one.png', type: 'image/png', size: 5 };
  await hub.enter('kind', 'background');
  // The refused file stands in the middle to show that the ones after it are still uploaded.
  await hub.choose(png, { name: 'two.pdf', type: 'application/pdf', size: 5 }, { ...png, name: 'three.png' });
  const path = '/shops/s1/media?kind=background';
  expect(sent).toEqual([`${path} one.png`, `${path} three.png`]);
  expect(hub.text('[role="alert"]')).toBe(
    '2 uploaded, 1 refused: two.pdf — two.pdf is not allowed. Only PNG, JPG, WebP or GIF images can be uploaded.',
  );
  expect(hub.text('.qlmr-sh-md-grid article')).toContain('THREE.PNG');
});

// The answer to accepting still lists another document as needed. Uploading ads depends on
// "advertiser" being gone from that list, not on the list being empty.
test('ads can’t be uploaded before the terms are accepted, but other pictures can', async () => {
  const needed = { version: '1.2', needed: ['advertiser'], canAccept: true };
  const hub = await openMedia('library', {
    [MEDIA]: { items: [], adTerms: needed },
    'POST /shops/s1/billing/terms': { terms: { needed: ['store-subscription'] } },
  });
  const isBlocked = () => hub.find('.qlmr-sh-md-form [data-action="pick-file"]').hasAttribute('disabled');
  expect(isBlocked()).toBe(true);
  // Choosing a file goes straight to the input and bypasses the disabled button, so the upload
  // itself must check the terms as well.
  await hub.choose({ name: 'a.png', type: 'image/png', size: 5 });
  expect(hub.text('[role="alert"]')).toBe('Accept the Advertiser Terms to upload ads.');
  await hub.enter('kind', 'background');
  expect(isBlocked()).toBe(false);
  await hub.enter('kind', 'ad');
  hub.find('[name="adterms"]').click();
  await settled();
  await hub.press('Accept');
  // The accepted version is the one the library answer named, and the request lists just the
  // document needed for ads.
  expect(hub.bodies['POST /shops/s1/billing/terms']).toEqual({ version: '1.2', docs: ['advertiser'] });
  expect(isBlocked()).toBe(false);
});

test('title and end date of a picture can be edited, the date in the shop’s time zone', async () => {
  const hub = await openMedia('library', {
    'PATCH /shops/s1/media/a': (body) => picture('a', body as object),
    'DELETE /shops/s1/media/a': 204,
  });
  await hub.press('Set Expiry');
  // Submitting without a date shows a text instead of sending a request that would clear the end
  // date.
  await hub.send('expiry');
  expect(hub.text()).toContain('Pick a date first.');
  await hub.enter('expiry', '2025-03-10');
  await hub.send('expiry');
  // The picture stays valid until the end of the chosen day in the shop's zone: 23:59:59 on March
  // 10 at UTC-5 is 04:59:59 UTC on March 11.
  expect(hub.bodies['PATCH /shops/s1/media/a']).toEqual({ expiresAt: '2025-03-11T04:59:59.000Z' });
  expect(hub.text('article')).toContain('PNG · 2 KB · Ad · Not on a playlistExpires Mon, Mar 10');
  await hub.press('Rename');
  await hub.enter('title', ' Soup ');
  await hub.send('title');
  // The title is trimmed, and the body holds the edited field alone, so renaming doesn't touch the
  // end date.
  expect(hub.bodies['PATCH /shops/s1/media/a']).toEqual({ title: 'Soup' });
  await hub.press('Delete');
  await hub.press('Remove');
  expect(hub.container.querySelectorAll('article')).toHaveLength(1);
});

// The rotation is changed on the page first and then sent as a full list of ids. These tests cover
// what happens when the service disagrees.
describe('the ad rotation', () => {
  const slide = (id: string) => ({ id, title: id, url: url('b'), borderColor: '#112233', borderWidth: 4 });
  const slides = (ids: string[], viewerCan = EVERYTHING) => ({ slides: ids.map(slide), viewerCan });
  const ORDER = 'PUT /shops/s1/ad-slides/order';
  const order = ({ container }: { container: HTMLElement }) =>
    [...container.querySelectorAll('.qlmr-sh-md-slot h3')].map((title) => title.textContent?.trim());

  test('a dragged ad moves at once, and back if the service refuses', async () => {
    // Holds the answer back until `come` is called, so the order can be checked while the request
    // is still under way.
    const late = lateAnswer();
    const hub = await openMedia('rotation', { [SLIDES]: slides(['A', 'B', 'C']), [ORDER]: late.answer });
    const at = (index: number) => hub.find(`[data-idx="${index}"]`);
    at(0).dispatchEvent(new Event('dragstart', { bubbles: true }));
    at(2).dispatchEvent(new Event('drop', { bubbles: true, cancelable: true }));
    await settled();
    // Taking A out of place 0 and putting it in at place 2 gives B, C, A.
    expect(hub.bodies[ORDER]).toEqual({ ids: ['B', 'C', 'A'] });
    expect(order(hub)).toEqual(['B', 'C', 'A']);
    await late.come(new Refused(400, { error: 'no', code: 'bad_order' }));
    expect(order(hub)).toEqual(['A', 'B', 'C']);
    expect(hub.text('[role="alert"]')).toBe(
      'The list changed in the meantime. The order was reloaded; try again.',
    );
    // After the refusal the slides are requested again; the old order comes from that answer.
    expect(hub.requests.slice(-2)).toEqual([ORDER, SLIDES]);
  });

  test('after moving an ad to the end by keyboard, the opposite button has the focus', async () => {
    const hub = await openMedia('rotation', { [SLIDES]: slides(['A', 'B']), [ORDER]: {} });
    const down = hub.find('[data-idx="0"] [data-action="slide-down"]');
    down.focus();
    down.click();
    await settled();
    expect(order(hub)).toEqual(['B', 'A']);
    // At the end of the list an ad can't move further down, so focus goes to "Move Up" of the same
    // ad. Otherwise a keyboard user would lose their place.
    expect(document.activeElement?.textContent).toBe('Move Up');
    expect(document.activeElement?.closest('li')?.textContent).toContain('A');
  });

  test('an invalid background colour of an ad isn’t saved', async () => {
    const hub = await openMedia('rotation', {
      [SLIDES]: slides(['A']),
      'PATCH /shops/s1/ad-slides/A': slide('A'),
    });
    await hub.press('Edit');
    const frame = () => hub.find('[data-prev] .sd-adf').getAttribute('style');
    // Five digits are not a complete colour, so the preview keeps the saved one until the input is
    // valid.
    await hub.enter('sd-hex', '#ff00a');
    expect(frame()).toContain('#112233');
    await hub.send('sd-hex');
    expect(hub.text('[role="alert"]')).toBe('Enter a colour like #FF00A6 (a # and six hex digits).');
    await hub.enter('sd-hex', '#ff00a6');
    await hub.enter('sd-width', '12');
    expect(frame()).toContain('background:#ff00a6;padding:2px');
    await hub.send('sd-hex');
    // The whole look is sent, including `depth` and `fit`, which the slide didn't have and which
    // get their defaults. The width is sent as 12 although the small preview draws it as 2px.
    const look = { borderColor: '#ff00a6', borderWidth: 12, depth: 'none', fit: 'contain' };
    expect(hub.bodies['PATCH /shops/s1/ad-slides/A']).toEqual(look);
  });

  test('the editor of an ad closes if another member has removed the ad', async () => {
    // The answer reads this variable at each request, so assigning it later acts like a change by
    // another member.
    let ids = ['A', 'B', 'C'];
    const hub = await openMedia('rotation', {
      [SLIDES]: () => slides(ids),
      [ORDER]: new Refused(400, { code: 'bad_order' }),
    });
    await hub.press('Edit');
    expect(hub.text()).toContain('Border colour');
    ids = ['B', 'C'];
    // Moving B is refused, which reloads the list. A is no longer in it, so its open editor has
    // nothing left to edit.
    hub.find('[data-idx="1"] [data-action="slide-down"]').click();
    await settled();
    expect(order(hub)).toEqual(['B', 'C']);
    expect(hub.text()).not.toContain('Border colour');
  });

  test('at most fifteen ads can be added, only with the right to do so', async () => {
    // Fourteen ads leave one place free on the page, so the form can be sent and the limit comes
    // from the service's refusal.
    const ids = Array.from({ length: 14 }, (_, index) => `s${index}`);
    const hub = await openMedia('rotation', {
      [SLIDES]: slides(ids),
      'POST /shops/s1/ad-slides': new Refused(409, { error: 'ad_slide_cap_reached' }),
    });
    await hub.press('Add Ad');
    await hub.send('slide-pick');
    expect(hub.bodies['POST /shops/s1/ad-slides']).toEqual({ mediaId: 'a' });
    expect(hub.text('[role="alert"]')).toBe('The rotation holds up to 15 ads. Remove one first.');

    // Without the right to create, the free place after the single ad shows its number and "Empty"
    // but no button.
    const guest = await openMedia('rotation', { [SLIDES]: slides(['A'], { ...EVERYTHING, create: false }) });
    expect(guest.text('.qlmr-sh-md-slot--empty')).toBe('2Empty');
  });
});

describe('playlists', () => {
  // `days` has one bit per weekday. 127 means all seven; Sunday is bit 1, so switching it off
  // gives 126.
  const item = (given: object = {}) => ({ mediaId: 'a', startsAt: null, endsAt: null, days: 127, ...given });
  const playlist = (...items: object[]) => ({ id: 'p', name: 'Week', seconds: 8, items });
  const ITEMS = 'PUT /shops/s1/playlists/p/items';

  // The value 200 doesn't fit into seven bits and is treated as every day, so switching off Sunday
  // sends 126. The picture "gone" is missing from the library, yet its item must survive saving.
  test('days are in the shop’s time zone, and exact times are kept while their day is unchanged', async () => {
    const exact = '2025-03-10T15:30:00.000Z';
    const hub = await openMedia('playlists', {
      [PLAYLISTS]: { playlists: [playlist(item({ startsAt: exact, days: 200 }), item({ mediaId: 'gone' }))] },
      [ITEMS]: (body) => playlist(...(body as { items: object[] }).items),
    });
    hub.find('.qlmr-sh-md-row').click();
    await settled();
    expect(hub.find('[data-action=save-items]').hasAttribute('disabled')).toBe(true);
    // The number in the field name is the item's key, which counts from 1 in a new visit.
    await hub.enter('end-1', '2025-03-09');
    await hub.press('Save Playlist');
    expect(hub.text('[role="alert"]')).toBe('An item ends before it starts. Check its dates.');
    // Changing the start and then restoring it makes the day equal to the given one again, so
    // `itemOf` sends the exact 15:30 UTC instead of midnight.
    await hub.enter('start-1', '2025-03-11');
    await hub.enter('start-1', '2025-03-10');
    await hub.enter('end-1', '2025-03-10');
    await hub.press('Sun');
    await hub.press('Save Playlist');
    expect(hub.bodies[ITEMS]).toEqual({
      items: [
        item({ startsAt: exact, endsAt: '2025-03-11T04:59:59.000Z', days: 126 }),
        item({ mediaId: 'gone' }),
      ],
    });
    expect(hub.text()).toContain('Playlist saved.');
  });

  test('saving keeps items that another member has added meanwhile', async () => {
    let playlists = [playlist(item())];
    const hub = await openMedia('playlists', {
      [PLAYLISTS]: () => ({ playlists }),
      [ITEMS]: (body) => playlist(...(body as { items: object[] }).items),
    });
    hub.find('.qlmr-sh-md-row').click();
    await settled();
    await hub.press('Sun');
    // Saving replaces the whole list, so the item added meanwhile has to be merged into the
    // request or it would be lost.
    playlists = [playlist(item({ mediaId: 'theirs' }), item())];
    await hub.press('Save Playlist');
    expect(hub.bodies[ITEMS]).toEqual({ items: [item({ mediaId: 'theirs' }), item({ days: 126 })] });
  });

  test('unsaved items are dropped only after a confirmation', async () => {
    const hub = await openMedia('playlists', {
      [PLAYLISTS]: { playlists: [playlist(item({ days: 1 }))] },
      [ITEMS]: 500,
    });
    hub.find('.qlmr-sh-md-row').click();
    await settled();
    // Sunday was the sole day (bit 1), so this leaves 0, which can't be saved. Monday then makes
    // it valid again.
    await hub.press('Sun');
    expect(hub.text()).toContain('Pick at least one day.');
    await hub.press('Mon');
    await hub.press('Save Playlist');
    expect(hub.text('[role="alert"]')).toBe(
      'Could not save the playlist. Try again. Your changes are kept here.',
    );
    // The failed save left the draft unsaved, so going back has to ask.
    await hub.press('Back to Playlists');
    expect(hub.text('dialog')).toContain('Your playlist changes will be lost.');
    await hub.press('Leave');
    expect(hub.text()).not.toContain('Save Playlist');
  });

  test('leaving with the name of a new playlist needs a confirmation', async () => {
    const hub = await openMedia('playlists');
    await hub.press('+ New Playlist');
    // An untouched form equals its starting values, so cancelling closes it without a question.
    await hub.press('Cancel');
    expect(hub.container.querySelector('dialog, [name="playlist-name"]')).toBeNull();

    await hub.press('+ New Playlist');
    await hub.enter('playlist-name', 'Week');
    hub.go('posts');
    expect(hub.text('dialog')).toContain('What you typed will be lost.');
    // Declining keeps the form and the typed name. The form's own Cancel then drops them without
    // asking again.
    hub.find('[data-confirm="no"]').click();
    await hub.press('Cancel');
    expect(hub.container.querySelector('[name="playlist-name"]')).toBeNull();
  });

  // The name is compared with its saved value separately from the items, so a question appears
  // although `isDirty` is false.
  test('leaving with a changed name needs a confirmation', async () => {
    const hub = await openMedia('playlists', { [PLAYLISTS]: { playlists: [playlist()] } });
    hub.find('.qlmr-sh-md-row').click();
    await settled();
    await hub.enter('playlist-name', 'Weekend');
    await hub.press('Back to Playlists');
    expect(hub.text('dialog')).toContain('Your playlist changes will be lost.');
  });

  // "08" is refused because the number 8 written out differs from the input, while " 9 " passes
  // since spaces around it are trimmed first.
  test.each([
    ['', '8', 'Give the playlist a name.'],
    ['Ads', '08', 'Seconds per slide must be a whole number from 4 to 30.'],
    ['Ads', '31', 'Seconds per slide must be a whole number from 4 to 30.'],
    [' Ads ', ' 9 ', 'Playlist created.'],
  ])('a playlist "%s" of "%s" seconds: %s', async (name, seconds, text) => {
    const hub = await openMedia('playlists', {
      'POST /shops/s1/playlists': (body) => ({ id: 'n', ...(body as object) }),
    });
    await hub.press('+ New Playlist');
    await hub.enter('playlist-name', name);
    // A number input would discard a value with spaces, so it becomes a text input to let the raw
    // string reach the check.
    hub.find('[name="playlist-seconds"]').setAttribute('type', 'text');
    await hub.enter('playlist-seconds', seconds);
    await hub.send('playlist-name');
    expect(hub.text()).toContain(text);
  });
});

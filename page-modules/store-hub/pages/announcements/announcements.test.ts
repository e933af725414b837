/*
 * Runs the announcements page in a mounted hub with prepared service answers, and checks what it
 * draws and what it sends. The clock is faked at `NOW`, which fixes each status and lets a test
 * step over the preview delay. `openNews` does the setup for the tests that need a page and
 * returns helpers to type, save, confirm and read the row titles. The status and sorting tests
 * call their functions directly.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { type Answer, lateAnswer, Refused, settled } from '#modules/kit/frame/testing/fake-host';
import { enterIn, sendIn } from '#modules/kit/testing/controls';
import { mountedStoreHub, sampleShop } from '#modules/store-hub/testing/mounted-store-hub';
import { announcementStatus, announcementsWith } from './announcement-times';

const NOW = '2027-03-01T12:00:00.000Z';

beforeEach(() => void vi.useFakeTimers({ now: new Date(NOW) }));
// Without this, the faked clock would stay in place after a test.
afterEach(() => void vi.useRealTimers());

/**
 * Without start and end the sample is active; `more` comes last and can override any field.
 */
const announcement = (id: string, more: object = {}) => ({
  id,
  title: `Title ${id}`,
  body: '',
  pinned: false,
  startsAt: null,
  endsAt: null,
  onScreens: true,
  onPage: true,
  createdAt: NOW,
  ...more,
});

/**
 * The given answers are spread last, so a test replaces a default by using the same key. The
 * default viewer has both rights, and the empty tab falls back to the active one.
 */
async function openNews(
  answers: Readonly<Record<string, Answer>>,
  { viewerCan = ['announcements.manage', 'media.manage'], tab = '' } = {},
) {
  const hub = await mountedStoreHub(
    {
      'GET /shops/s1': sampleShop(viewerCan),
      'GET /shops/s1/announcements': { announcements: [announcement('a')] },
      'GET /shops/s1/display-preview': { announcements: [{ title: 'Title a', body: '', pinned: false }] },
      ...answers,
    },
    { shopId: 's1', page: 'announcements', params: { tab } },
  );
  // The imports have to finish before the answers are awaited, because a page that is still being
  // imported has not asked for anything yet.
  await vi.dynamicImportSettled();
  await settled();
  const field = (name: string) => hub.find(`[name=${name}]`) as HTMLInputElement;
  return {
    ...hub,
    field,
    type: (name: string, value: string) => enterIn(hub.container, `[name="${name}"]`, value),
    async save() {
      sendIn(hub.container, '.qlmr-sh-page form');
      await settled();
    },
    async confirm() {
      hub.find('[data-confirm=yes]').click();
      await settled();
    },
    titles: () => [...hub.container.querySelectorAll('.qlmr-listrow__title')].map((one) => one.textContent),
  };
}

describe('announcements', () => {
  test('are previewed in each theme while typing, and open their tab once saved', async () => {
    const page = await openNews({
      'POST /shops/s1/announcements': (body) => announcement('b', body as object),
    });
    await page.press('New Announcement');
    // Saved without a title on purpose, to see the form refuse it.
    await page.save();
    expect(page.text()).toContain('Give the announcement a title.');

    page.type('title', 'Soup');
    await settled();
    expect(page.text('.qlmr-sh-themes')).not.toContain('Soup');
    // 400 ms is past the preview delay of 250 ms. The check before it shows that the strip does
    // not change at once.
    await vi.advanceTimersByTimeAsync(400);
    expect(page.text('.qlmr-sh-themes').match(/Soup/g)).toHaveLength(6);

    page.type('starts', '2027-04-01T05:00');
    // The same moment as the start, which is refused because the end must be strictly later.
    page.type('ends', '2027-04-01T05:00');
    await page.save();
    expect(page.text()).toContain('The end must be after the start.');
    page.type('ends', '');
    await page.save();
    expect(page.text()).toContain('Announcement added.');
    // The start in April is after `NOW` in March, so saving moves from the active tab to the
    // scheduled one. The sample announcement stays in the active list, which is why "Soup" is the
    // one title shown.
    expect(page.text('[aria-selected=true]')).toBe('Scheduled 1');
    expect(page.titles()).toEqual(['Soup']);
  });

  test('are added to the list even if another one is being edited by then', async () => {
    // Holds back the answer to the first save until `come` is called, so a second draft can be
    // opened in between.
    const late = lateAnswer();
    const page = await openNews({ 'POST /shops/s1/announcements': late.answer });
    await page.press('New Announcement');
    page.type('title', 'Soup');
    void page.save();
    await settled();
    await page.press('New Announcement');
    page.type('title', 'Bread');
    await late.come(announcement('b', { title: 'Soup' }));
    expect(page.titles()).toContain('Soup');
    // The late answer adds "Soup" to the list, but `done` finds a different draft open and leaves
    // it alone.
    expect(page.field('title').value).toBe('Bread');
  });

  test('are saved with all fields, merged with the latest version if the list can be loaded', async () => {
    // A variable behind a function, so that later requests for the list can get another answer.
    let list: Answer = { announcements: [announcement('a', { body: 'Until nine.' })] };
    const page = await openNews({
      'GET /shops/s1/announcements': () => list,
      'PATCH /shops/s1/announcements/a': 204,
    });
    await page.press('Edit');
    page.type('title', 'Soup');
    // The list cannot be loaded during this save, so the fields go out as they stand in the draft.
    list = 500;
    await page.save();
    // The request carries every editable field, but neither `id` nor `createdAt`.
    const { createdAt: _, id: __, ...written } = announcement('a', { title: 'Soup', body: 'Until nine.' });
    expect(page.bodies['PATCH /shops/s1/announcements/a']).toEqual(written);
    // The 204 answer brings no record, so the new title in the row comes from the request itself.
    expect(page.titles()).toEqual(['Soup']);
    await page.press('Edit');
    page.field('pinned').click();
    list = { announcements: [announcement('a', { title: 'Stew', body: 'Until ten.' })] };
    await page.save();
    // Here `pinned` is the one field changed in the form. It is kept, while title and body come
    // from the newer version on the service.
    const changed = { ...written, title: 'Stew', body: 'Until ten.', pinned: true };
    expect(page.bodies['PATCH /shops/s1/announcements/a'], 'others wrote it anew').toEqual(changed);
  });

  test('keep the typed text after a refusal, and leaving the page needs a confirmation', async () => {
    const page = await openNews({
      'PATCH /shops/s1/announcements/a': new Refused(409, { error: 'limit_reached' }),
    });
    await page.press('Edit');
    page.type('title', 'Soup');
    await page.save();
    expect(page.text()).toContain('You have reached the limit. Delete one first.');
    await page.press('Overview');
    expect(page.text()).toContain('Leave without saving? What you typed will be lost.');
    // Answering no keeps the page and its draft, so the typed title is still in the field.
    page.find('[data-confirm=no]').click();
    await settled();
    expect(page.field('title').value).toBe('Soup');
    await page.press('Cancel');
    expect(page.text()).not.toContain('Edit announcement');
  });

  test('that are already deleted on the service are removed without an error', async () => {
    // A 404 means the announcement is already gone, which counts as deleted.
    const page = await openNews({ 'DELETE /shops/s1/announcements/a': 404 });
    await page.press('Delete');
    await page.confirm();
    expect(page.text()).toContain('Announcement deleted.');
    expect(page.titles()).toEqual([]);
  });

  // `NOW` as the end is already expired and as the start already active, while one second later is
  // still scheduled. Unreadable times set no limit.
  test.each([
    [{}, 'active'],
    [{ endsAt: NOW }, 'expired'],
    [{ startsAt: NOW }, 'active'],
    [{ startsAt: '2027-03-01T12:00:01Z' }, 'scheduled'],
    [{ startsAt: 'soon', endsAt: 'later' }, 'active'],
  ])('status with %j: %s', (times, status) => {
    expect(announcementStatus({ startsAt: null, endsAt: null, ...times })).toBe(status);
  });

  test('are sorted with pinned and new ones first', () => {
    const list = [
      announcement('old', { createdAt: '2027-01-01' }),
      announcement('new'),
      announcement('pinned', { pinned: true, createdAt: '2026-01-01' }),
    ];
    // The pinned one leads although it is the oldest; the others follow with the newest first.
    expect(announcementsWith('active', list).map(({ id }) => id)).toEqual(['pinned', 'new', 'old']);
  });
});

describe('releases', () => {
  test('are added with a picture of the library and sorted by date', async () => {
    // Its picture is not in the library answered below, which matters for the last check.
    const first = { id: 'r1', name: 'Kettles', releaseDate: '2027-05-01', mediaId: 'gone' };
    const page = await openNews(
      {
        'GET /shops/s1/releases': { releases: [first] },
        'GET /shops/s1/media': {
          items: [{ id: 'm1', title: 'Box', url: '', mime: 'image/png' }, { id: 'm2' }],
        },
        'POST /shops/s1/releases': (body) => ({ id: 'r2', ...(body as object) }),
        'PATCH /shops/s1/releases/r1': (body) => ({ id: 'r1', ...(body as object) }),
      },
      { tab: 'releases' },
    );
    await page.press('New Release');
    page.type('name', 'Lanterns');
    await page.save();
    expect(page.text()).toContain('Pick a release date.');
    page.type('date', '2027-04-01');
    page.type('mediaId', 'm1');
    await page.save();
    // Sorted by release date and not by when they were added: April comes before May.
    expect(page.titles()).toEqual(['Lanterns', 'Kettles']);
    expect(page.bodies['POST /shops/s1/releases']).toEqual({
      name: 'Lanterns',
      releaseDate: '2027-04-01',
      mediaId: 'm1',
    });

    // The second row is "Kettles", as the list is now sorted by date.
    page.container.querySelectorAll<HTMLElement>('[data-action=edit-release]')[1]?.click();
    await settled();
    await page.save();
    // Saving without a change must not drop a picture that the library does not list.
    expect(page.bodies['PATCH /shops/s1/releases/r1']).toMatchObject({ mediaId: 'gone' });
  });

  test('have no tab without the right to manage them', async () => {
    // Asks for the releases tab without the right `media.manage`, so the page falls back to the
    // active tab.
    const page = await openNews({}, { viewerCan: ['announcements.manage'], tab: 'releases' });
    expect(page.text('[role=tablist]')).toBe('Active 1Scheduled 0Expired 0');
    expect(page.text('[aria-selected=true]')).toBe('Active 1');
  });
});

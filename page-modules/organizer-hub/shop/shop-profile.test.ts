/*
 * Runs the shop's profile and venue sections against a fake service and checks the requests they
 * send and what they then show. `openProfile` keeps one changeable record as the service's copy: a
 * test edits it to play another user, and the page's own saves and uploads change it too. The
 * venue test needs other requests, so it mounts its section itself.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Refused, settled } from '#modules/kit/frame/testing/fake-host';
import type { CropOptions } from '#modules/kit/image-cropper/image-cropper';
import { chooseFilesIn, enterIn, findIn, sendIn } from '#modules/kit/testing/controls';
import { mountedSection } from '#modules/organizer-hub/testing/mounted-hub';
import { sampleHub, sampleShop } from '#modules/organizer-hub/testing/sample-hub';
import { qlmrNamespace } from '#shared/lib/qlmr';

/**
 * Replaces the image cropper. What `open` returns decides how a chosen picture goes on: with a
 * handle it waits for `onSave`, and with null it is uploaded as it is.
 */
const cropper = { open: vi.fn<(options: CropOptions) => { close(): void } | null>() };
qlmrNamespace().imageCropper = cropper;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const NINE_TO_FIVE = [{ open: '09:00', close: '17:00' }];

/** Mounts the profile of a shop. `stored` is the service's copy, which tests can change as another user would. */
async function openProfile(given: object = {}) {
  const stored: Record<string, unknown> = {
    ...sampleShop(['shop.edit', 'shop.media']),
    address: '12 Die Street',
    zipCode: '53202',
    description: 'Dice',
    games: ['Chess'],
    categories: ['rpgs'],
    hours: { tue: NINE_TO_FIVE },
    timezone: 'America/Chicago',
    viewerRole: 'OWNER',
    ...given,
  };
  const patches: unknown[] = [];
  const uploads: string[] = [];
  const section = await mountedSection(
    {
      'GET /organizer/hub': sampleHub({ shops: [sampleShop(['shop.edit', 'shop.media'])] }),
      'GET /shops/s1': () => ({ ...stored }),
      'PATCH /shops/s1': (patch) => {
        // The patch changes `stored` itself, which is also the answer. So the page reads back its
        // own changes together with those that a test has made in the record.
        patches.push(patch);
        return Object.assign(stored, patch);
      },
    },
    { tab: 'shop', view: 'shop-edit', shopId: 's1' },
    {
      async upload(path, file) {
        uploads.push(`${path} ${file.name}`);
        // The answer to an upload is the whole shop, so it also brings any field that a test has
        // changed in `stored` since the form was drawn.
        stored.logoUrl = '/uploads/logo.webp';
        return { ok: true, status: 201, data: { shop: { ...stored } } };
      },
    },
  );
  const { root } = section;
  const field = (selector: string) => findIn<HTMLInputElement>(root, selector);
  return {
    ...section,
    stored,
    patches,
    uploads,
    field,
    type: (selector: string, value: string) => enterIn(root, selector, value),
    isUnsaved: () => !field('[data-role="shop-savebar"]').hidden,
    async save() {
      sendIn(root, 'form');
      await settled();
    },
    async choose(kind: string, name: string) {
      chooseFilesIn(root, `[type=file][data-kind=${kind}]`, new File(['x'], name));
      // Imports that the choice has started must finish first, because only then can the work that
      // depends on them settle.
      await vi.dynamicImportSettled();
      await settled();
    },
  };
}

test('saves only changes, and keeps hours, games and time zone that others have set meanwhile', async () => {
  const page = await openProfile();
  expect(page.isUnsaved()).toBe(false);
  page.type('[name=description]', 'Dice and cards');
  page.field('[data-shf-value="Other Board Games"]').click();
  // The shop has no hours on Monday, so this click opens the day. The patch below shows that it
  // starts with 09:00 to 17:00.
  page.field('[data-shf-closed=mon]').click();
  expect(page.isUnsaved()).toBe(true);

  const before = page.requests.length;
  // Another user saves while the form is open. The page can't know of it until it asks again.
  Object.assign(page.stored, {
    name: 'The Tenth Pip',
    games: ['Chess', 'Go'],
    hours: { tue: NINE_TO_FIVE, wed: NINE_TO_FIVE },
    timezone: 'America/Denver',
  });
  await page.save();
  // The newest copy has to be read before the patch is sent, or the lists in the patch would
  // overwrite the other user's additions.
  expect(page.requests.slice(before)).toEqual(['GET /shops/s1', 'PATCH /shops/s1']);
  // The form started with Chess and added Other Board Games, while the other user added Go, so all
  // three are sent. Hours are merged by day in the same way. The new name is missing because this
  // user didn't touch it. The time zone goes along with the other user's value, not with
  // America/Chicago from the form.
  expect(page.patches).toEqual([
    {
      description: 'Dice and cards',
      games: ['Other Board Games', 'Chess', 'Go'],
      hours: { mon: NINE_TO_FIVE, tue: NINE_TO_FIVE, wed: NINE_TO_FIVE },
      timezone: 'America/Denver',
    },
  ]);
  expect(page.text()).toContain('Shop saved.');
  // The form is drawn again from the answer, which is how the other user's name gets into it.
  expect(page.field('[name=name]').value).toBe('The Tenth Pip');
  expect(page.isUnsaved()).toBe(false);
});

test('keeps the input after an error until it is discarded', async () => {
  const page = await openProfile();
  page.type('[name=name]', '');
  expect(page.field('[data-role="shop-preview-card"]').textContent).toContain('Your shop');
  await page.save();
  expect(page.text()).toContain('Name is required.');
  expect(page.field('[name=name]').value).toBe('');
  await page.press('Discard');
  expect(page.field('[name=name]').value).toBe('The Ninth Pip');
  expect(page.text()).not.toContain('Name is required.');
  // The invalid name ended in a message, and discarding only restores the form, so neither has
  // sent a patch.
  expect(page.patches).toEqual([]);
});

test('lets the user crop logos, and keeps typed text during the upload', async () => {
  const page = await openProfile();
  page.type('[name=description]', 'Dice and cards');
  // This change comes back with the answer to the upload. It must not look like an edit of this
  // user when the form is saved.
  page.stored.city = 'Madison';
  cropper.open.mockReturnValueOnce({ close() {} });
  await page.choose('logo', 'photo.jpg');
  // While the cropper is open, nothing is uploaded. Only the file given to `onSave` is sent, so
  // the name is `logo.webp` and not `photo.jpg`.
  expect(page.uploads).toEqual([]);
  const [options] = cropper.open.mock.lastCall ?? [];
  expect(options).toMatchObject({ aspect: 1, outW: 512, outH: 512, title: 'Crop your logo' });
  options?.onSave?.(new File(['x'], 'logo.webp'));
  await settled();
  cropper.open.mockReturnValueOnce(null);
  await page.choose('banner', 'wide.jpg');
  await page.choose('gallery', 'tables.jpg');
  expect(page.uploads).toEqual([
    '/shops/s1/upload?kind=logo logo.webp',
    '/shops/s1/upload?kind=banner wide.jpg',
    '/shops/s1/upload?kind=gallery tables.jpg',
  ]);
  expect(page.field('img').src).toContain('/uploads/logo.webp');

  await page.save();
  // The description typed before the uploads is still there, and neither the city nor the new logo
  // counts as a change.
  expect(page.patches).toEqual([{ description: 'Dice and cards' }]);
});

test('shows only what the role allows', async () => {
  // The manager may edit but lacks `shop.media`, so the form appears without the pictures, and
  // with an email that can't be changed.
  const manager = await openProfile({ viewerRole: 'MANAGER', viewerCan: ['shop.edit'] });
  expect(manager.field('[name=email]').readOnly).toBe(true);
  expect(manager.text()).not.toContain('Photos');
  // `viewerRole` is still OWNER here. The empty list of permissions is enough for the refusal.
  const assistant = await openProfile({ viewerCan: [] });
  expect(assistant.text()).toContain("Your role can not edit this shop's profile.");
});

test('answers requests to hold a tournament at the shop', async () => {
  // The slash in the id checks the path: it has to arrive as `t%2F1`, or none of the answers below
  // would match.
  let tags = [{ tournamentId: 't/1', name: 'Harbour Cup', verified: false }];
  const section = await mountedSection(
    {
      'GET /organizer/hub': sampleHub({ shops: [sampleShop(['tournamentTag.review'])] }),
      'GET /shops/s1/tournament-tags': () => ({ tags }),
      'POST /shops/s1/tournament-tags/t%2F1/approve': () => {
        // The list is loaded again after the approval. The tag is verified by then, so its button
        // reads Remove instead of Decline.
        tags = tags.map((tag) => ({ ...tag, verified: true }));
        return 204;
      },
      'POST /shops/s1/tournament-tags/t%2F1/reject': new Refused(409, { error: 'It has begun.' }),
    },
    { tab: 'shop', view: 'venues', shopId: 's1' },
  );
  await section.press('Approve');
  expect(section.text()).toContain('Venue request approved.');
  await section.press('Remove');
  section.root.querySelector<HTMLElement>('[data-confirm=yes]')?.click();
  await settled();
  expect(section.text()).toContain('It has begun.');
});

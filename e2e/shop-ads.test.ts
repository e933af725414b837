/*
 * Uploads an ad in the shop's window, puts it into the rotation and a playlist, and checks that a
 * TV shows it in both ways. The TV is paired by direct calls to the service once the ad and the
 * playlist exist, because the screen's settings refer to their ids. From then on the test moves
 * the clock of the TV's page instead of waiting.
 */
import { expect, test } from 'vitest';
import { encodePng } from '../service/core/png';
import { signInAs, startTestService } from '../service/testing/visitors';
import { press, tells, visit } from './pages';
import { openTv, openWindow } from './windows';

const SHOP = '/api/shops/crooked-lantern';
const TITLE = 'Winter sale';

test('an uploaded ad is shown on the TV, in its playlist and full-screen', async () => {
  const service = await startTestService();
  const { call } = signInAs(service, 'JuniperVale');
  const [{ tv, code }, shop] = await Promise.all([openTv(service), openWindow(service, 'JuniperVale')]);

  await visit(shop, '/store/crooked-lantern/media', 'Media & Ads');
  const buffer = encodePng(16, 9, () => [200, 30, 90]);
  // The ad takes its title from the file name without the extension, and the lists below are
  // searched for that title.
  await shop
    .getByLabel('Images', { exact: true })
    .setInputFiles({ name: `${TITLE}.png`, mimeType: 'image/png', buffer });
  await shop.getByText('Uploaded.').waitFor();
  await shop.getByRole('tab', { name: 'Ad rotation' }).click();
  await shop.getByRole('button', { name: 'Add Ad' }).first().click();
  await shop.getByLabel('Uploaded ads').selectOption(TITLE);
  await press(shop, 'Add');
  await shop.getByText('Ad added to the rotation.').waitFor();
  await press(shop, '+ New Playlist');
  await shop.getByLabel('Name').fill('Winter');
  await press(shop, 'Create');
  await shop.getByLabel('Add from library').selectOption(`${TITLE} (Ad)`);
  await press(shop, 'Add');
  await tells(shop, 'Playlist saved.', () => press(shop, 'Save Playlist'));

  const screen = { code, name: 'Door', theme: 'tavern', layout: 'A' };
  const { body: paired } = await call(`POST ${SHOP}/screens/pair`, screen);
  const { slides } = (await call(`GET ${SHOP}/ad-slides`)).body;
  const { playlists } = (await call(`GET ${SHOP}/playlists`)).body;
  // The last slide is the one just uploaded, and likewise the last playlist below. A full-screen
  // ad fills one whole minute after each minute of the normal screen.
  const adRotation = { enabled: true, everyMinutes: 1, secondsEach: 60, slideIds: [slides.at(-1).id] };
  await call(`PATCH ${SHOP}/screens/${paired.id}`, { playlistId: playlists.at(-1).id, adRotation });

  // The picture fails to load on the TV at first.
  await tv.route('**/uploads/**', (route) => route.abort());
  await tv.clock.fastForward(5000);
  // A hidden image never becomes visible, which is what `waitFor` expects by default, so it only
  // has to be attached.
  await tv.locator('.sd-slide.sd-on img[hidden]').waitFor({ state: 'attached' });
  // Loading works again from here, and the TV has to recover by itself as its clock goes on.
  await tv.unroute('**/uploads/**');
  await tv.clock.fastForward(5000);
  await tv.locator('.sd-slide.sd-on').getByAltText(TITLE).waitFor();
  // The shop's screen and the ad alternate every minute.
  const second = Math.floor((await tv.evaluate(() => Date.now() / 1000)) % 120);
  // Jumps to second 70 of a two-minute cycle, which is 10 seconds into the ad's minute. At second
  // 50 it skips 120 + 70 - 50 = 140 seconds, and 50 + 140 = 190 is second 70 of the next cycle.
  // The skip is at least 71 seconds, so it never goes backwards.
  await tv.clock.fastForward((120 + 70 - second) * 1000);
  const ad = tv.locator('.tv-ad--on img');
  await ad.waitFor();
  expect(await ad.getAttribute('src')).toBe(slides.at(-1).url);
});

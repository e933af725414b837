/*
 * Goes through the whole camera setup in the built application with fake devices: board camera,
 * face camera, microphone, a table zone and the name of the profile. It then leaves the page,
 * restarts the same installation and expects the setup to be back. Along the way it compares the
 * cameras in use with those chosen, and checks that the preview really plays.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { startTestService } from '../service/testing/visitors';
import { install } from './application';
import { fakeCameras, watchCaptures } from './fake-cameras';
import { signIn, visit } from './pages';

const openSetup = (page: Page) => visit(page, '/settings/camera', 'CAMERA & AUDIO SETUP');

test('the camera setup releases all cameras when left, and is restored after a restart', async () => {
  const service = await startTestService();
  const quillmoor = install(service.origin);
  // Both starts get the same environment, so the saved device is there again after the restart.
  const env = fakeCameras(3);
  const { page, quit } = await quillmoor.start(env);
  await signIn(page, 'JuniperVale');
  // Begins before the setup page can open a camera, because the complete list of captures is
  // compared later.
  const captures = await watchCaptures(page);
  await openSetup(page);
  await page.getByText('Setup Needed').waitFor();
  await page.getByLabel('Camera Device').selectOption('fake_device_2');
  await page.getByText('Ready to Play').waitFor();
  await expectMovingPicture(page);

  // The low resolution of the face camera must not reduce that of the board camera.
  await page.getByLabel('Face cam device').selectOption('fake_device_2');
  const pictures = page.locator('video');
  const widths = () =>
    pictures.evaluateAll((videos: HTMLVideoElement[]) => videos.map(({ videoWidth }) => videoWidth));
  // Both previews show the same device, but each has its own width: 1280 for the board and 320 for
  // the face.
  await expect.poll(widths).toEqual([1280, 320]);
  await page.getByLabel('Face cam device').selectOption('fake_device_1');
  await expect.poll(captures.on).toEqual(['fake_device_2', 'fake_device_1']);
  await expectMovingPicture(page);

  await page.getByRole('tab', { name: 'Audio' }).click();
  await page.getByLabel('Microphone').selectOption('Fake Audio Input 1');
  await page.getByText('Receiving audio').waitFor();

  await page.getByRole('tab', { name: 'Table Zones' }).click();
  await page.getByRole('button', { name: 'Draw Zone' }).click();
  // Three corners of a triangle; the fourth click returns to the first one and closes the zone.
  await drawOnPicture(page, [
    [0.2, 0.2],
    [0.6, 0.2],
    [0.6, 0.8],
    [0.2, 0.2],
  ]);
  await page.getByRole('tab', { name: 'Table Zones (1)' }).waitFor();
  await page.getByRole('button', { name: 'Rename' }).click();
  await page.getByLabel('Profile name').fill('Kitchen table');
  await page.keyboard.press('Enter');
  await expect.poll(() => chosen(page, 'Active setup profile')).toBe('Kitchen table');
  await page.getByRole('link', { name: 'Done' }).click();
  // Checked before quitting, which would end the captures in any case.
  await expect.poll(captures.on).toEqual([]);
  await quit();

  // The data folder is the same, so this start needs no new sign-in.
  const { page: nextPage } = await quillmoor.start(env);
  await openSetup(nextPage);
  await expectMovingPicture(nextPage);
  await nextPage.getByText('1 camera · 1 zone · Mic configured').waitFor();
  expect(await chosen(nextPage, 'Active setup profile')).toBe('Kitchen table');
  expect(await chosen(nextPage, 'Camera Device')).toBe('fake_device_2');
});

/**
 * Returns the visible text of the selected option, not its value.
 */
function chosen(page: Page, select: string): Promise<string | null> {
  return page.getByLabel(select).locator('option:checked').textContent();
}

async function expectMovingPicture(page: Page): Promise<void> {
  const video = page.locator('.qlmr-preview video');
  const time = () => video.evaluate((element: HTMLVideoElement) => element.currentTime);
  await expect.poll(time).toBeGreaterThan(0);
  // A time above zero could also belong to a picture that has frozen, so it must increase once
  // more.
  const seen = await time();
  await expect.poll(time).toBeGreaterThan(seen);
}

/** Clicks at positions given as fractions of the picture's width and height. */
async function drawOnPicture(page: Page, corners: [x: number, y: number][]): Promise<void> {
  const picture = page.getByRole('application', { name: 'Table zones' });
  // Click positions count from the element's top left corner in pixels. In a box 640 wide, the
  // fraction 0.2 becomes 128.
  const box = await picture.boundingBox();
  for (const [x, y] of corners)
    await picture.click({ position: { x: x * (box?.width ?? 0), y: y * (box?.height ?? 0) } });
}

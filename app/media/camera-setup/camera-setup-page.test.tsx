/*
 * Tests the camera setup page against fake cameras, mainly which cameras are on after the player
 * chooses, unplugs or closes something. The tests drive the page through its fields and buttons or
 * prepare the shared store directly, then let time pass with `settle` before they check the text
 * and `cameras.on()`. Timers are faked, so starts and device changes move on only when a test
 * advances the clock.
 */
import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { beforeEach, expect, test, vi } from 'vitest';
import { newMonitoringProfile } from '#shared/camera/camera-profile';
import { fill, press } from '../../core/testing/controls';
import { render } from '../../core/testing/render';
import { useMonitoringStore } from '../camera-profiles/monitoring-store';
import { fakeCameras } from '../testing/fake-cameras';
import { CameraSetupPage } from './camera-setup-page';

const cameras = fakeCameras();
/**
 * Called anew for each access, because a state object that was read earlier doesn't show later
 * changes.
 */
const store = useMonitoringStore.getState;

beforeEach(() => {
  // Has to be in place before the page is rendered, or its timers would run on the real clock and
  // `settle` wouldn't reach them.
  vi.useFakeTimers();
  for (const level of ['log', 'warn', 'error'] as const) vi.spyOn(console, level).mockReturnValue();
  // The store outlives a single test. A new profile replaces the one left by the previous test and
  // brings a slot, which `chooseCamera` needs.
  store().createProfile('Test');
});

const chooseCamera = (deviceId: string) =>
  store().setCameraSlotDevice(store().getActiveSlot()?.id ?? '', deviceId);

/** Waits until cameras have started and device changes have been handled. */
const settle = (ms = 1000) => act(() => vi.advanceTimersByTimeAsync(ms));

/**
 * A short `settlingMs` returns while cameras are still starting. `close` redraws with null, which
 * unmounts the page and runs its cleanup.
 */
async function openPage({ settlingMs, state }: { settlingMs?: number; state?: object } = {}) {
  const page = render(
    <MemoryRouter initialEntries={[{ pathname: '/settings/camera', state }]}>
      <CameraSetupPage />
    </MemoryRouter>,
  );
  await settle(settlingMs);
  return { host: page.host, shown: () => page.host.textContent, close: () => page.redraw(null) };
}

test('no camera is on until the player chooses one, and closing the page turns it off', async () => {
  cameras.plug('c1');
  // Replaces the profile from `beforeEach`, so that this test starts with no active slot.
  useMonitoringStore.setState({ profile: newMonitoringProfile(), activeCameraSlotId: null });
  const { profile } = store();
  const { shown, close } = await openPage();
  // The profile was read before the page opened, so this also checks that merely opening it
  // changes no settings.
  expect([store().profile, cameras.on()]).toEqual([profile, []]);
  await fill('camera', 'c1');
  await settle();
  expect(shown()).toContain('Ready to Play');
  expect(cameras.on()).toEqual(['c1']);
  close();
  await settle();
  expect(cameras.on()).toEqual([]);
});

test('a camera that starts only after the page was closed is turned off', async () => {
  cameras.plug('c1');
  chooseCamera('c1');
  // After 50 ms instead of the usual 1000 the camera hasn't started yet, so the start finishes on
  // a page that is gone.
  const { close } = await openPage({ settlingMs: 50 });
  close();
  await settle();
  expect(cameras.on()).toEqual([]);
});

test('the page says that there is no camera, and lists one as soon as it is plugged in', async () => {
  cameras.plug();
  const { shown } = await openPage();
  expect(shown()).toContain('Setup Needed');
  expect(shown()).toContain('No camera found');
  cameras.plug('c1');
  await settle();
  expect(shown()).not.toContain('No camera found');
  expect(shown()).toContain('Device c1');
});

test.each([
  ['NotAllowedError', 'not allowed to use the camera'],
  ['NotReadableError', 'Another program is using this camera'],
] as const)('a camera that fails with a %s is tried again on request', async (failure, text) => {
  cameras.plug('c1');
  cameras.fail('c1', failure);
  chooseCamera('c1');
  const { host, shown } = await openPage();
  expect(shown()).toContain(text);
  expect(shown()).not.toContain('LIVE');
  // Zones can be drawn without a picture.
  expect(host.querySelector('[aria-label^="Table zones"]')).not.toBeNull();
  // Without a failure name, the camera works again, so the retry can succeed.
  cameras.fail('c1');
  await press('Try Again');
  await settle();
  expect(shown()).not.toContain(text);
  expect(cameras.on()).toEqual(['c1']);
});

test('a camera that is unplugged while it is shown comes back by itself', async () => {
  cameras.plug('c1', 'c2');
  chooseCamera('c1');
  const { shown } = await openPage();
  // `plug` takes the full list of connected cameras. Naming only c2 unplugs c1.
  cameras.plug('c2');
  await settle();
  expect(shown()).toContain('This camera is not connected');
  cameras.plug('c1', 'c2');
  await settle();
  // The player does nothing in between: the choice of c1 has survived the unplugging, and c2
  // hasn't taken its place.
  expect(cameras.on()).toEqual(['c1']);
});

test('cameras are listed after the player has given the missing permission', async () => {
  cameras.plug('');
  // The test chooses no camera, so the message has to come from the device list and not from a
  // failed start.
  const { shown } = await openPage();
  expect(shown()).toContain('not allowed to use the camera');
  cameras.plug('c1');
  await press('Try Again');
  await settle();
  expect(shown()).toContain('Device c1');
});

test.each([
  [undefined, 'Done', '/'],
  [{ returnTo: '/lobby/AB12CD' }, 'Back to Lobby', '/lobby/AB12CD'],
])('opened with the route state %j, the page has a link "%s"', async (state, text, path) => {
  cameras.plug('c1');
  const { host } = await openPage({ state });
  const link = [...host.querySelectorAll('a')].find(({ textContent }) => textContent === text);
  expect(link?.getAttribute('href')).toBe(path);
});

test('only the two cameras that were chosen are on', async () => {
  // Gives c0 to c9, so that a page which opened more than the chosen cameras would be noticed.
  const ids = Array.from({ length: 10 }, (_, index) => `c${index}`);
  cameras.plug(...ids);
  await openPage();
  await fill('camera', 'c7');
  await fill('face-cam', 'c3');
  await settle();
  // The order counts in this comparison: the board camera was turned on first, then the face cam.
  expect(cameras.on()).toEqual(['c7', 'c3']);
  await fill('face-cam', '');
  // There is no `settle` before this check, so the face cam has to be off as soon as the field has
  // been changed.
  expect(cameras.on()).toEqual(['c7']);
});

test('a chosen device that is unplugged is shown as "Not connected" and can be deselected', async () => {
  cameras.plug('c1');
  // f1 is never plugged in, so the stored choice has no match among the devices.
  store().setFaceCamDevice('f1');
  const { host } = await openPage();
  const select = host.querySelector<HTMLSelectElement>('[name="face-cam"]');
  expect(select?.selectedOptions[0]?.textContent).toBe('Not connected');
  await fill('face-cam', '');
  expect(store().getFaceCamDeviceId()).toBeNull();
  // The entry exists only for the sake of the missing choice and has to go once that is cleared.
  expect(select?.textContent).not.toContain('Not connected');
});

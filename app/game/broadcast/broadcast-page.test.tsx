/*
 * Mounts the whole broadcast page with fake cameras, fake timers and a fake canvas context, and
 * checks which cameras are on, how they are turned and which zones are outlined. Each test passes
 * a raw profile through the migration into the monitoring store, renders the page and lets time
 * pass until the cameras have started. The canvas records its `strokeRect` calls in a shared
 * array, which is emptied before each test.
 */
import { act } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { migrateMonitoringProfile, newTableZone } from '#shared/camera/camera-profile';
import { press } from '../../core/testing/controls';
import { render } from '../../core/testing/render';
import { useMonitoringStore } from '../../media/camera-profiles/monitoring-store';
import { fakeCameras } from '../../media/testing/fake-cameras';
import { BroadcastPage } from './broadcast-page';

const cameras = fakeCameras();
/** The arguments of each `strokeRect` call, with whether the line was dashed. */
const outlines: [isDashed: boolean, ...box: number[]][] = [];

beforeEach(() => {
  // Must come before the page is rendered, because `pass` can only move timers that were created
  // while the clock was faked.
  vi.useFakeTimers();
  vi.spyOn(console, 'error').mockReturnValue();
  vi.spyOn(console, 'log').mockReturnValue();
  cameras.plug('c1', 'c2', 'f1');
  outlines.length = 0;
  // Follows the dash pattern that is current when a rectangle is stroked: `[4, 3]` makes it true,
  // and the empty array that restores solid lines makes it false.
  let isDashed = false;
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue({
    clearRect: () => {},
    fillRect: () => {},
    setLineDash: ({ length }: number[]) => {
      isDashed = length > 0;
    },
    // Rounding removes floating-point noise from products of fractions and pixels, so that the
    // tests can compare whole numbers.
    strokeRect: (...box: number[]) => outlines.push([isDashed, ...box.map(Math.round)]),
  } as never);
});
afterEach(() => void vi.useRealTimers());

/**
 * Lets a second go by inside `act`, so that promises and timers settle and React has applied their
 * updates before the test goes on.
 */
const pass = () => act(() => vi.advanceTimersByTimeAsync(1000));

/**
 * The store is filled before rendering, so the first render already sees the profile. A rejected
 * profile throws here rather than failing later as a page without cameras.
 */
async function openPage(profile: object) {
  const found = migrateMonitoringProfile(profile);
  if (!found) throw new Error('migrateMonitoringProfile rejected the profile');
  useMonitoringStore.setState({ profile: found });
  const page = render(<BroadcastPage />);
  await pass();
  return page;
}

const area = { x: 0.25, y: 0.25, width: 0.5, height: 0.5 };
/**
 * With a tolerance of 0 the dashed and the solid outline of this zone coincide.
 */
const zone = { ...newTableZone('dice', 'Dice', area), overlapTolerance: 0 };

test('viewers see all board cameras with their orientation, but not the face camera', async () => {
  const { host, redraw } = await openPage({
    cameras: [
      { purpose: 'portrait', deviceId: 'f1' },
      { purpose: 'board', deviceId: 'c1', mirrored: true },
      { purpose: 'dice', deviceId: 'c2', flippedVertical: true },
    ],
  });
  expect(cameras.on()).toEqual(['c1', 'c2']);
  const feeds = [...host.querySelectorAll<HTMLElement>('.qlmr-broadcast__feed')];
  expect(feeds.map(({ style }) => style.transform)).toEqual(['scaleX(-1)', 'scaleY(-1)']);
  expect(host.textContent).toContain('Waiting for game to start...');

  // c2 is unplugged while its feed is on the page and then plugged in again: the feed must recover
  // without being mounted anew.
  cameras.plug('c1', 'f1');
  await pass();
  cameras.plug('c1', 'c2', 'f1');
  // One pass for the retry, one for the camera to start.
  await pass();
  await pass();
  expect(cameras.on()).toEqual(['c1', 'c2']);
  // Unmounting the page must release its cameras.
  redraw(null);
  await pass();
  expect(cameras.on()).toEqual([]);
});

test('without a board camera a notice is shown', async () => {
  const { host } = await openPage({ cameras: [{ purpose: 'portrait', deviceId: 'f1' }] });
  expect(host.textContent).toContain('No camera configured');
  expect(cameras.on()).toEqual([]);
});

test('zones are outlined with their tolerance until they are hidden', async () => {
  const disabled = { ...zone, enabled: false };
  const wide = { ...zone, overlapTolerance: 0.05 };
  await openPage({ cameras: [{ deviceId: 'c1', zones: [zone, disabled, wide] }] });
  // The area in pixels of the initial 1280 × 720 canvas: 0.25 × 1280 = 320, 0.25 × 720 = 180, 0.5
  // × 1280 = 640 and 0.5 × 720 = 360. A tolerance of 0.05 widens it on each side: x becomes 0.2 ×
  // 1280 = 256 and the width 0.6 × 1280 = 768.
  const box = [320, 180, 640, 360];
  expect(outlines).toEqual([
    [true, ...box],
    [false, ...box],
    [true, 256, 144, 768, 432],
    [false, ...box],
  ]);
  // Emptied so that only strokes made after the click count. Hiding redraws with no zones, which
  // strokes nothing; showing again strokes two rectangles for each of the two enabled zones.
  outlines.length = 0;
  await press('Hide Zones');
  expect(outlines).toEqual([]);
  await press('Show Zones');
  expect(outlines).toHaveLength(4);
});

test.each([
  ['the only camera of an older setup', { cameraDeviceId: 'c2' }, 'c2', 0],
  ['a camera without areas of its own', { cameras: [{ deviceId: 'c1' }], zones: [zone] }, 'c1', 2],
])('%s is shown with the zones of the profile', async (_, profile, camera, count) => {
  // The count is of strokes, not zones: one enabled zone on the profile gives 2, a profile without
  // zones 0.
  await openPage(profile);
  expect(cameras.on()).toEqual([camera]);
  expect(outlines).toHaveLength(count);
});

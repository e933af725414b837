/*
 * Checks the reading and applying of image controls against a fake track, so no camera is needed.
 * The second test reuses one track for several calls, so its order matters: the mock must be
 * untouched at first and called exactly once after the value 7.
 */
import { expect, test, vi } from 'vitest';
import { applyCameraImageControls, readImageControls } from './image-controls';

/**
 * Only brightness is ever reported as a capability, which is why each case expects null for
 * contrast.
 */
function cameraTrack(brightness: object, settings = {}, readyState = 'live'): MediaStreamTrack {
  const track = {
    readyState,
    getCapabilities: () => ({ brightness }),
    getSettings: () => settings,
    applyConstraints: vi.fn(async () => {}),
  };
  return track as unknown as MediaStreamTrack;
}

// Without a setting, the middle of 0 to 255 is 127.5, which rounds to 128.
test.each([
  ['a plain range', cameraTrack({ min: 0, max: 255 }), { min: 0, max: 255, step: 1, current: 128 }],
  [
    'steps and a setting',
    cameraTrack({ min: -64, max: 64, step: 8 }, { brightness: 16 }),
    { min: -64, max: 64, step: 8, current: 16 },
  ],
  ['nothing to choose', cameraTrack({ min: 5, max: 5 }), null],
  ['a track that has ended', cameraTrack({ min: 0, max: 255 }, {}, 'ended'), null],
  ['no track', undefined, null],
])('the range of the brightness control for %s', (_, track, expected) => {
  expect(readImageControls(track)).toEqual({ brightness: expected, contrast: null });
});

test('only chosen values are applied to the camera, and its refusal is returned', async () => {
  const track = cameraTrack({});
  expect(await applyCameraImageControls(track, { brightness: null, contrast: null })).toBe(true);
  expect(track.applyConstraints).not.toHaveBeenCalled();
  expect(await applyCameraImageControls(track, { brightness: 7, contrast: null })).toBe(true);
  expect(track.applyConstraints).toHaveBeenCalledExactlyOnceWith({ advanced: [{ brightness: 7 }] });
  vi.mocked(track.applyConstraints).mockRejectedValueOnce(new Error('Out of range'));
  expect(await applyCameraImageControls(track, { brightness: 700 })).toBe(false);
  // An ended track is refused even with nothing to apply, because its state is checked first.
  expect(await applyCameraImageControls(cameraTrack({}, {}, 'ended'), {})).toBe(false);
});

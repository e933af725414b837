/*
 * Checks that the camera quality survives a restart and that unusable stored data falls back to
 * the defaults. The storage has to be filled before loadPage, because the store reads its profile
 * when it is created.
 */
import { beforeEach, expect, test, vi } from 'vitest';

const KEY = 'vyr_monitoring_profile';

/** A page that has just been loaded. */
async function loadPage() {
  // Without the reset, the second import would return the cached module with its state in memory,
  // and the test would pass even if nothing had been written.
  vi.resetModules();
  return (await import('./monitoring-store')).useMonitoringStore.getState;
}

beforeEach(() => localStorage.clear());

test('a choice is found again after a restart, and leaves the rest of the camera setup alone', async () => {
  localStorage.setItem(
    KEY,
    JSON.stringify({ id: 'c1', cameras: [{ id: 's1' }], cameraQuality: { frameRate: 30 } }),
  );
  const store = await loadPage();
  store().setCameraResolution('1080p');
  store().setCameraFrameRate(15);
  expect((await loadPage())().profile).toEqual({
    id: 'c1',
    cameras: [{ id: 's1' }],
    cameraQuality: { resolution: '1080p', frameRate: 15, brightness: null, contrast: null },
  });
});

test.each([null, 'not JSON', '[]', '{"cameraQuality":{"resolution":"8k"}}'])(
  'what is stored as %j has the usual quality',
  async (stored) => {
    if (stored !== null) localStorage.setItem(KEY, stored);
    const { cameraQuality } = (await loadPage())().profile;
    expect(cameraQuality).toMatchObject({ resolution: '720p', frameRate: 24 });
  },
);

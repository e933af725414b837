/*
 * Tests that cameras follow the player's choices during a match and go off after it, with fake
 * cameras and the real monitoring store. The tests change a choice, run the timers until captures
 * have settled, and compare what was sent with what is on.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { useMonitoringStore } from '../camera-profiles/monitoring-store';
import { fakeCameras } from '../testing/fake-cameras';
import { getFaceCamStream, publishFaceCam } from './face-camera';
import { publishLocalMedia } from './local-media';

const cameras = fakeCameras();
const store = useMonitoringStore.getState;

beforeEach(() => {
  vi.useFakeTimers();
  cameras.plug('board', 'face', 'other');
});

test('a camera that starts only after the match was left goes off again', async () => {
  const media = publishLocalMedia({ onChange: async () => {} });
  const published = media.publish('board');
  media.end();
  // The expectation is attached before the timers run, so that the rejection already has a handler
  // when it comes.
  const refused = expect(published).rejects.toThrow('WebRTC not initialized');
  await vi.runAllTimersAsync();
  await refused;
  expect(cameras.on()).toEqual([]);
});

test('the face camera follows the choices of the player, and ends with the match', async () => {
  const sent: unknown[] = [];
  const settled = async () => {
    await vi.runAllTimersAsync();
    return { on: cameras.on(), isSent: sent.at(-1) === (getFaceCamStream()?.getVideoTracks()[0] ?? null) };
  };
  store().setFaceCamDevice('face');
  const end = publishFaceCam(async (track) => void sent.push(track));
  expect(await settled()).toEqual({ on: ['face'], isSent: true });

  store().setFaceCamDevice('other');
  expect(await settled()).toEqual({ on: ['other'], isSent: true });
  store().setCameraResolution('1080p');
  await settled();
  // The two sends are those of `face` and `other`. A new resolution changes the store but not the
  // active face device, so nothing is captured or sent again.
  expect(sent).toHaveLength(2);

  store().setFaceCamEnabled(false);
  expect(await settled()).toEqual({ on: [], isSent: true });
  store().setFaceCamEnabled(true);
  // Ending right after enabling leaves a refresh pending, which must not leave a camera on.
  end();
  expect(await settled()).toMatchObject({ on: [] });
  expect(getFaceCamStream()).toBeNull();
});

test('a face camera that is in use elsewhere is left out with one warning', async () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  cameras.fail('face', 'NotReadableError');
  store().setFaceCamDevice('face');
  const end = publishFaceCam(async () => {});
  await vi.runAllTimersAsync();
  expect([getFaceCamStream(), warn.mock.calls.length]).toEqual([null, 1]);
  end();
});

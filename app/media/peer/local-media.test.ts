/*
 * Tests which board camera, microphone and face camera a match sends, using fake devices and the
 * real monitoring store. `sitDown` starts publishing, and its `send` notes in `sent` the device
 * behind each role's track. The tests then change choices or devices, let fake time pass and
 * compare. Whatever a test does, `afterEach` ends the match through the shared `end` and checks
 * that no device stays on.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { NO_MICROPHONE } from '#shared/camera/camera-profile';
import { useMonitoringStore } from '../camera-profiles/monitoring-store';
import { fakeCameras } from '../testing/fake-cameras';
import {
  localTracks,
  publishLocalMedia,
  setFeedCut,
  setMicMuted,
  switchBoardCamera,
  useLocalMedia,
} from './local-media';

const devices = fakeCameras();
const store = useMonitoringStore.getState;

/** Media role → id of the device whose track is sent. */
let sent: Record<string, string | undefined>;
let end = () => {};
const onPublished = vi.fn();
const setBoardCamera = (deviceId: string) =>
  store().setCameraSlotDevice(store().profile.cameras[0]?.id ?? '', deviceId);

/**
 * The default is twice the 1000 ms that `keepOpen` waits before a retry, so a device that has
 * become free is open again afterwards.
 */
const pass = (ms = 2000) => vi.advanceTimersByTimeAsync(ms);

beforeEach(async () => {
  vi.useFakeTimers();
  for (const level of ['log', 'warn'] as const) vi.spyOn(console, level).mockReturnValue();
  devices.plug('laptop', 'table', 'face');
  devices.plugMicrophones('default', 'headset');
  // The profile has to exist first, because `setBoardCamera` looks up the first camera slot of the
  // current profile.
  store().createProfile('Test');
  setBoardCamera('table');
  store().setMicrophone('headset');
  await store().refreshCameras();
  sent = {};
  onPublished.mockClear();
});

afterEach(async () => {
  end();
  await pass();
  expect(devices.on()).toEqual([]);
  // The cut outlasts a match, so it is reset here for the next test.
  setFeedCut(false);
});

async function sitDown(): Promise<void> {
  end = publishLocalMedia({
    async send(tracks) {
      // A role sent as null is noted as undefined, while a role left out of `tracks` keeps its
      // last entry.
      for (const [role, track] of Object.entries(tracks)) sent[role] = track?.getSettings().deviceId;
    },
    onPublished,
  });
  await pass();
}

test('the chosen devices are sent, and a changed choice applies at once', async () => {
  await sitDown();
  expect(sent).toEqual({ board: 'table', audio: 'headset', face: undefined });
  setBoardCamera('laptop');
  store().setFaceCamDevice('face');
  store().setMicrophone(NO_MICROPHONE);
  await pass();
  expect(sent).toEqual({ board: 'laptop', audio: undefined, face: 'face' });
  // The former camera and the microphone have to be turned off, not merely left unsent.
  expect(devices.on()).toEqual(['laptop', 'face']);
  store().setFaceCamEnabled(false);
  await pass();
  expect(sent.face).toBeUndefined();
});

test("cutting the feed sends black pictures, and leaves the voice and the player's own view on", async () => {
  const isSeen = () => localTracks().board?.enabled;
  await sitDown();
  setFeedCut(true);
  // No time passes between the cut and this check, so the cut has to take effect synchronously.
  expect([sent.board, isSeen(), sent.audio]).toEqual(['table', false, 'headset']);
  // The sent track is disabled while this one stays enabled, so the two have to be separate
  // tracks.
  expect(useLocalMedia.getState().board.track?.enabled).toBe(true);
  setBoardCamera('laptop');
  await pass();
  expect([sent.board, isSeen()]).toEqual(['laptop', false]);
  setFeedCut(false);
  expect([sent.board, isSeen(), devices.on()]).toEqual(['laptop', true, ['headset', 'laptop']]);
  // Leave with the feed cut: `afterEach` checks that the cameras are turned off then, too.
  setFeedCut(true);
});

test('the default microphone is sent if none was ever chosen', async () => {
  store().createProfile('New');
  await sitDown();
  expect(sent.audio).toBe('default');
});

test.each([
  ['the chosen microphone is not connected', () => devices.plugMicrophones('default'), 'table', 'default'],
  [
    'another program uses the chosen camera',
    () => devices.fail('table', 'NotReadableError'),
    'laptop',
    'headset',
  ],
])('the default device is used when %s, until the player chooses again', async (_, prepare, board, audio) => {
  // The trouble starts after `beforeEach` has chosen `table` and `headset`, but before the match
  // opens them.
  prepare();
  await sitDown();
  expect(sent).toMatchObject({ board, audio });
  devices.fail('table');
  devices.plugMicrophones('default', 'headset');
  switchBoardCamera('table');
  // The store already holds `headset`, so choosing it has to count even though the value stays the
  // same.
  store().setMicrophone('headset');
  await pass();
  expect(sent).toMatchObject({ board: 'table', audio: 'headset' });
});

test('a player whose only camera is busy is ready without it, and it is sent as soon as it is free', async () => {
  // `plug` lists everything that is connected, so this leaves no other camera to fall back on.
  devices.plug('table');
  devices.fail('table', 'NotReadableError');
  await sitDown();
  expect(onPublished).toHaveBeenCalledOnce();
  expect([sent.board, useLocalMedia.getState().board.problem]).toEqual([undefined, 'busy']);
  devices.fail('table');
  await pass();
  expect(useLocalMedia.getState().board).toEqual({ track: localTracks().board, problem: null });
  // The count stays at 1: a camera that starts late is sent without announcing readiness a second
  // time.
  expect([sent.board, onPublished.mock.calls.length]).toEqual(['table', 1]);
});

test('a camera chosen during a match is used for this match only', async () => {
  await sitDown();
  switchBoardCamera('laptop');
  await pass();
  expect(sent.board).toBe('laptop');
  end();
  // A camera chosen while no match runs isn't used in the next one.
  switchBoardCamera('laptop');
  await sitDown();
  // The store still holds `table`, as `switchBoardCamera` leaves the saved choice alone.
  expect(sent.board).toBe('table');
});

test('after a change to a face cam that does not start, no face is sent', async () => {
  store().setFaceCamDevice('face');
  await sitDown();
  devices.fail('laptop', 'NotReadableError');
  store().setFaceCamDevice('laptop');
  await pass();
  // Unlike the board camera, the former face camera isn't kept on while the new one fails.
  expect([sent.face, devices.on()]).toEqual([undefined, ['headset', 'table']]);
  // The fake devices are shared by the tests, and plugging one in again doesn't clear its failure.
  devices.fail('laptop');
});

test('when the board camera is unplugged, no other camera replaces it', async () => {
  await sitDown();
  devices.plug('laptop', 'face');
  await pass();
  expect(sent.board).toBeUndefined();
  devices.plug('laptop', 'table', 'face');
  // The camera comes back without a new choice, because the match goes on trying to open it.
  await pass();
  expect(sent.board).toBe('table');
});

test('the previous camera is sent until the next one has started', async () => {
  await sitDown();
  devices.fail('laptop', 'NotReadableError');
  setBoardCamera('laptop');
  await pass();
  // The problem belongs to `laptop`, although the track still comes from `table`.
  expect([sent.board, useLocalMedia.getState().board.problem]).toEqual(['table', 'busy']);
  devices.fail('laptop');
  await pass();
  expect([sent.board, devices.on()]).toEqual(['laptop', ['headset', 'laptop']]);
});

test('a muted microphone stays muted when it restarts', async () => {
  // Muting before the match starts has to apply to a track that doesn't exist yet.
  setMicMuted(true);
  await sitDown();
  devices.crash('headset');
  await pass();
  // The restart brings a new track, which would be audible if the mute weren't applied to it
  // again.
  expect(localTracks().audio?.enabled).toBe(false);
  setMicMuted(false);
  expect(localTracks().audio?.enabled).toBe(true);
});

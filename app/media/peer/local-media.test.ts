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

const pass = (ms = 2000) => vi.advanceTimersByTimeAsync(ms);

beforeEach(async () => {
  vi.useFakeTimers();
  for (const level of ['log', 'warn'] as const) vi.spyOn(console, level).mockReturnValue();
  devices.plug('laptop', 'table', 'face');
  devices.plugMicrophones('default', 'headset');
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
  setFeedCut(false);
});

async function sitDown(): Promise<void> {
  end = publishLocalMedia({
    async send(tracks) {
      for (const [role, track] of Object.entries(tracks)) sent[role] = track?.getSettings().deviceId;
    },
    onPublished,
  });
  await pass();
}

test('the opponent sees and hears what the player has chosen, at once when they choose anew', async () => {
  await sitDown();
  expect(sent).toEqual({ board: 'table', audio: 'headset', face: undefined });
  setBoardCamera('laptop');
  store().setFaceCamDevice('face');
  store().setMicrophone(NO_MICROPHONE);
  await pass();
  expect(sent).toEqual({ board: 'laptop', audio: undefined, face: 'face' });
  expect(devices.on()).toEqual(['laptop', 'face']);
  store().setFaceCamEnabled(false);
  await pass();
  expect(sent.face).toBeUndefined();
});

test('a host who cuts the feed makes the pictures black, and takes neither the voice nor the cameras', async () => {
  const isSeen = () => localTracks().board?.enabled;
  await sitDown();
  setFeedCut(true);
  expect([sent.board, isSeen(), sent.audio]).toEqual(['table', false, 'headset']);
  expect(useLocalMedia.getState().board.track?.enabled).toBe(true);
  setBoardCamera('laptop');
  await pass();
  expect([sent.board, isSeen()]).toEqual(['laptop', false]);
  setFeedCut(false);
  expect([sent.board, isSeen(), devices.on()]).toEqual(['laptop', true, ['headset', 'laptop']]);
  // Leave with the feed cut: `afterEach` checks that the cameras are turned off then, too.
  setFeedCut(true);
});

test('whoever has never chosen a microphone is heard', async () => {
  store().createProfile('New');
  await sitDown();
  expect(sent.audio).toBe('default');
});

test.each([
  ['a headset was left at home', () => devices.plugMicrophones('default'), 'table', 'default'],
  ['another program has the camera', () => devices.fail('table', 'NotReadableError'), 'laptop', 'headset'],
])('the default serves where %s, until the chosen one is chosen again', async (_, prepare, board, audio) => {
  prepare();
  await sitDown();
  expect(sent).toMatchObject({ board, audio });
  devices.fail('table');
  devices.plugMicrophones('default', 'headset');
  switchBoardCamera('table');
  store().setMicrophone('headset');
  await pass();
  expect(sent).toMatchObject({ board: 'table', audio: 'headset' });
});

test('whose only camera is in use elsewhere is ready without it, and seen as soon as it is free', async () => {
  devices.plug('table');
  devices.fail('table', 'NotReadableError');
  await sitDown();
  expect(onPublished).toHaveBeenCalledOnce();
  expect([sent.board, useLocalMedia.getState().board.problem]).toEqual([undefined, 'busy']);
  devices.fail('table');
  await pass();
  expect(useLocalMedia.getState().board).toEqual({ track: localTracks().board, problem: null });
  expect([sent.board, onPublished.mock.calls.length]).toEqual(['table', 1]);
});

test('a camera that is chosen at the table serves for this match alone', async () => {
  await sitDown();
  switchBoardCamera('laptop');
  await pass();
  expect(sent.board).toBe('laptop');
  end();
  // A camera chosen while no match runs isn't used in the next one.
  switchBoardCamera('laptop');
  await sitDown();
  expect(sent.board).toBe('table');
});

test('a face cam that does not start is not sent, and neither is the former one', async () => {
  store().setFaceCamDevice('face');
  await sitDown();
  devices.fail('laptop', 'NotReadableError');
  store().setFaceCamDevice('laptop');
  await pass();
  expect([sent.face, devices.on()]).toEqual([undefined, ['headset', 'table']]);
  devices.fail('laptop');
});

test('when the camera over the table goes, no other one shows the room', async () => {
  await sitDown();
  devices.plug('laptop', 'face');
  await pass();
  expect(sent.board).toBeUndefined();
  devices.plug('laptop', 'table', 'face');
  await pass();
  expect(sent.board).toBe('table');
});

test('the former camera goes on until the next one has started', async () => {
  await sitDown();
  devices.fail('laptop', 'NotReadableError');
  setBoardCamera('laptop');
  await pass();
  expect([sent.board, useLocalMedia.getState().board.problem]).toEqual(['table', 'busy']);
  devices.fail('laptop');
  await pass();
  expect([sent.board, devices.on()]).toEqual(['laptop', ['headset', 'laptop']]);
});

test('a muted microphone stays so when it starts again', async () => {
  setMicMuted(true);
  await sitDown();
  devices.crash('headset');
  await pass();
  expect(localTracks().audio?.enabled).toBe(false);
  setMicMuted(false);
  expect(localTracks().audio?.enabled).toBe(true);
});

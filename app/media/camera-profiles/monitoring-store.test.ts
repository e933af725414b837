/*
 * Checks the monitoring store through its actions and the state that they leave behind. Each test
 * begins with an empty storage and loads its own instance of the store. Loading again stands for a
 * restart or a second window, since the instances have separate state and meet only in
 * `localStorage` and in the events of the shared window.
 */
import { beforeEach, expect, test, vi } from 'vitest';

/** Imports the store anew, as a reload of the page does. */
async function loadPage() {
  // Without the reset, the import would return the module already loaded, with its old state. The
  // result is `getState` itself, so each `store()` in a test reads the current state instead of an
  // old snapshot.
  vi.resetModules();
  return (await import('./monitoring-store')).useMonitoringStore.getState;
}

beforeEach(() => {
  // The globals have to be restored before the storage is cleared: one test replaces
  // `localStorage` with an object that has no `clear`.
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
  localStorage.clear();
});

test('without a stored profile there are no cameras, and neither board nor zones are ready', async () => {
  const store = await loadPage();
  expect(store().profile).toMatchObject({ name: 'Default', cameras: [], cameraQuality: { frameRate: 24 } });
  expect([store().isRankedReady(), store().isZonesReady()]).toEqual([false, false]);
  // Loading alone must not write the default profile to the storage.
  expect(localStorage).toHaveLength(0);
});

test('a profile is restored after a restart', async () => {
  const store = await loadPage();
  const slotId = store().addCameraSlot('board');
  store().setCameraSlotDevice(slotId, 'c1');
  store().setCameraSlotMirrored(slotId, true);
  store().addZoneToSlot(slotId, 'dice');
  store().setCameraResolution('1080p');
  store().setMicrophone('m1');
  store().setFaceCamEnabled(false);
  // Taken before the restart, to compare the restored profile with it.
  const { profile } = store();
  const again = await loadPage();
  expect(again().profile).toMatchObject({
    ...profile,
    cameras: [
      { ...profile.cameras[0], zones: [{ type: 'dice', label: 'Dice Tray', overlapTolerance: 0.05 }] },
    ],
  });
  expect([again().isRankedReady(), again().isZonesReady()]).toEqual([true, true]);
  expect(again().faceCamEnabled).toBe(false);
});

test('each profile keeps its settings while others are created, renamed and deleted', async () => {
  const store = await loadPage();
  const home = store().createProfile('Home');
  // A created profile already has a camera slot, which should be active again after the switch
  // back.
  const [slotOfHome] = store().profile.cameras;
  store().setMicrophone('m1');
  const club = store().createProfile('Club');
  // No zone has this id. It only gives the switch a selection to clear.
  store().setActiveZone('z1');
  store().switchProfile(home);
  expect(store()).toMatchObject({
    profile: { name: 'Home', microphoneDeviceId: 'm1' },
    activeCameraSlotId: slotOfHome?.id,
    activeZoneId: null,
  });
  const copy = store().duplicateProfile(home, 'Home Copy');
  store().renameProfile(club, 'Pub');
  store().renameProfile(copy, 'Kitchen');
  // The copy has become the current profile, with the microphone of the original.
  expect(store().profile).toMatchObject({ id: copy, name: 'Kitchen', microphoneDeviceId: 'm1' });
  store().deleteProfile(copy);
  expect(store().profile.name).toBe('Home');

  const again = await loadPage();
  expect(again().profile.name).toBe('Home');
  expect(again().savedProfiles.map(({ name }) => name)).toEqual(['Home', 'Pub']);
});

test('a change in one window does not overwrite changes made in another one', async () => {
  // Both are loaded before any change, so this one knows nothing yet of the profile that the other
  // creates.
  const here = await loadPage();
  const there = await loadPage();
  there().createProfile('Club');
  there().setFaceCamDevice('f1');
  // Browsers send this event only to other windows. Here both stores live in one window, so the
  // test has to send it, once for each stored key.
  for (const key of Object.keys(localStorage)) window.dispatchEvent(new StorageEvent('storage', { key }));
  here().setMicrophone('m1');
  expect((await loadPage())().profile).toMatchObject({
    name: 'Club',
    microphoneDeviceId: 'm1',
    cameras: [{}, { deviceId: 'f1' }],
  });
});

test('an invalid entry in the stored list does not remove other profiles', async () => {
  // The entries 7 and null aren't profiles. "Home" lacks most fields, cameras included, but must
  // survive.
  localStorage.setItem('vyr_monitoring_profiles', '[7, {"id":"p1","name":"Home"}, null]');
  const store = await loadPage();
  // Makes the store write its list, which is when the restored profile could get lost.
  store().createProfile('Club');
  expect((await loadPage())().savedProfiles.map(({ name }) => name)).toEqual(['Home', 'Club']);
});

test('a change that cannot be saved throws, but applies until the page is closed', async () => {
  const store = await loadPage();
  const refuse = () => {
    throw new Error('The storage is full');
  };
  vi.stubGlobal('localStorage', { setItem: refuse });
  expect(() => store().setMicrophone('m1')).toThrow('The storage is full');
  expect(store().profile.microphoneDeviceId).toBe('m1');
});

test('the last board camera cannot be removed, and there is at most one face cam', async () => {
  const store = await loadPage();
  const board = store().addCameraSlot('board');
  store().removeCameraSlot(board);
  // Neither the removal nor the new purpose may take effect, as both would leave the profile
  // without a board camera.
  store().setCameraSlotPurpose(board, 'portrait');
  expect(store().profile.cameras).toMatchObject([{ id: board, purpose: 'board' }]);

  store().setFaceCamDevice('f1');
  // Returns the id of the face cam set above instead of adding one. Making it active is then
  // ignored, so the board stays active.
  const face = store().addCameraSlot('portrait');
  store().setActiveCameraSlot(face);
  expect(store().getFaceCamDeviceId()).toBe('f1');
  expect(store().getActiveSlot()?.id).toBe(board);
  // The new slot becomes active at once. It can't become a second face cam, and its removal makes
  // the board active again.
  const second = store().addCameraSlot('dice');
  store().setCameraSlotPurpose(second, 'portrait');
  expect(store().profile.cameras.map(({ purpose }) => purpose)).toEqual(['board', 'portrait', 'dice']);
  store().removeCameraSlot(second);
  expect(store().getActiveSlot()?.id).toBe(board);
  store().setFaceCamDevice(null);
  expect(store().profile.cameras).toHaveLength(1);
});

test('a zone is drawn point by point', async () => {
  const store = await loadPage();
  const slotId = store().addCameraSlot('board');
  const zoneId = store().addPolygonZoneToSlot(slotId, 'dice');
  // A second dice zone in the same slot is refused with an empty id.
  expect(store().addPolygonZoneToSlot(slotId, 'dice')).toBe('');
  const zone = () => store().profile.cameras[0]?.zones[0];
  // Closing a zone without corners leaves its rectangle at zero.
  store().closePolygonZone(slotId, zoneId);
  expect(zone()?.rect).toEqual({ x: 0, y: 0, width: 0, height: 0 });

  const corners = [
    { x: 0.25, y: 0.25 },
    { x: 0.5, y: 0.25 },
    { x: 0.5, y: 0.75 },
  ] as const;
  for (const corner of corners) store().addVertexToZone(slotId, zoneId, corner);
  // Adding corners doesn't touch the rectangle yet, so its width is still 0.
  expect(zone()).toMatchObject({ rect: { width: 0 }, shape: { type: 'polygon', points: corners } });
  // There is no corner 7, so the corners stay as they are, but the rectangle is now computed from
  // them: 0.5 - 0.25 = 0.25 wide and 0.75 - 0.25 = 0.5 high.
  store().updatePolygonVertex(slotId, zoneId, 7, { x: 1, y: 1 });
  expect(zone()).toMatchObject({ rect: { width: 0.25, height: 0.5 }, shape: { points: corners } });
  // Moves the third corner down to y = 1, so the height grows to 1 - 0.25 = 0.75.
  store().updatePolygonVertex(slotId, zoneId, 2, { x: 0.5, y: 1 });
  expect(zone()?.rect).toEqual({ x: 0.25, y: 0.25, width: 0.25, height: 0.75 });
  store().removeSlotZone(slotId, zoneId);
  expect(store()).toMatchObject({ activeZoneId: null, profile: { cameras: [{ zones: [] }] } });
});

test('zones of an old profile for one camera may have the same type, and get numbered labels', async () => {
  const store = await loadPage();
  // Unlike the zones of a slot, these may repeat a type. The second label gets the number 2.
  for (let count = 0; count < 3; count++) store().addZone('dice');
  const [first, second, third] = store().profile.zones.map(({ id }) => id);
  store().toggleZone(first ?? '');
  store().updateZoneOverlap(second ?? '', 0.2);
  store().removeZone(third ?? '');
  expect(store()).toMatchObject({
    activeZoneId: null,
    profile: {
      zones: [
        { label: 'Dice Tray', enabled: false },
        { label: 'Dice Tray 2', overlapTolerance: 0.2 },
      ],
    },
  });
});

test('simultaneous refreshes list the devices once, and permission is requested to get their names', async () => {
  const stop = vi.fn();
  const listed = (label: string) => [
    { kind: 'videoinput', deviceId: 'c1', label },
    { kind: 'audioinput', deviceId: 'm1', label },
  ];
  // The first list has no labels, so the store has to ask for permission and list again. There are
  // only two answers, enough for one refresh, so the second call must share the first one's work.
  const enumerateDevices = vi.fn().mockResolvedValueOnce(listed('')).mockResolvedValueOnce(listed('Named'));
  // Opening camera and microphone together fails, and the attempt with the camera alone succeeds.
  const getUserMedia = vi
    .fn()
    .mockRejectedValueOnce(new Error('No microphone'))
    .mockResolvedValueOnce({ getTracks: () => [{ stop }] });
  vi.stubGlobal('navigator', { mediaDevices: { enumerateDevices, getUserMedia } });
  vi.spyOn(console, 'log').mockReturnValue();
  const store = await loadPage();
  await Promise.all([store().refreshCameras(), store().refreshCameras()]);
  expect(getUserMedia.mock.calls).toEqual([[{ video: true, audio: true }], [{ video: true }]]);
  // The camera is opened only for the names, so its track must be stopped.
  expect(stop).toHaveBeenCalledOnce();
  expect(store().availableCameras).toMatchObject([{ deviceId: 'c1', label: 'Named' }]);
  expect(store().availableMicrophones).toHaveLength(1);

  vi.spyOn(console, 'error').mockReturnValue();
  enumerateDevices.mockRejectedValueOnce(new Error('Nothing works'));
  await store().refreshCameras();
  // After a failure the lists are empty and don't keep the devices found earlier.
  expect([store().availableCameras, store().availableMicrophones]).toEqual([[], []]);
});

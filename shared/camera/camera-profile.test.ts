/*
 * Checks how stored camera profiles are brought to the current format, and what the result says
 * about a visible board or dice. All tests except the one for zone names go through `migrated`,
 * which throws on a null result, so their assertions work on a parsed profile. The cases spread
 * the shared `DICE` zone to vary single fields, so it must stay unchanged.
 */
import { expect, test } from 'vitest';
import { type MonitoringProfile, migrateMonitoringProfile, showsBoard, showsDice } from './camera-profile';
import { zoneLabel } from './zone-labels';

const RECT = { x: 0.1, y: 0.2, width: 0.3, height: 0.4 };
/**
 * Has no `shape`, so the migration has to add one from `rect`.
 */
const DICE = { id: 'z1', type: 'dice', label: 'Dice Tray', rect: RECT, enabled: true };

function migrated(stored: object): MonitoringProfile {
  const profile = migrateMonitoringProfile(stored);
  if (!profile) throw new Error('The profile could not be parsed');
  return profile;
}

test('an older profile with a single camera keeps the camera and its zones', () => {
  const zones = [DICE, { ...DICE, id: 'z2', type: 'status' }];
  const profile = migrated({ id: 'p1', cameraDeviceId: 'c1', zones });
  // `objectContaining` leaves room for the fields that parsing fills in, such as
  // `overlapTolerance`.
  const completed = zones.map((zone) =>
    expect.objectContaining({ ...zone, shape: { type: 'rect', rect: RECT } }),
  );
  expect(profile).toMatchObject({ id: 'p1', cameraDeviceId: 'c1', zones: completed });
  // The slot's id is newly generated, so only its type can be checked. The old top-level camera id
  // and zones stay in the profile beside the new slot.
  expect(profile.cameras).toEqual([
    { id: expect.any(String), label: 'Board Camera', deviceId: 'c1', purpose: 'board', zones: completed },
  ]);
});

// The expected texts are label, space and device id, so 'Camera ' is a new slot without a device.
// It is put first whenever no board camera is left: with two face cams, f2 is dropped and the
// empty slot precedes f1.
test.each([
  ['the profile is empty', {}, ['Camera ']],
  ['a single camera had no zones', { cameraDeviceId: 'c1' }, ['Camera ']],
  [
    'two cameras show the face',
    { cameras: ['f1', 'f2'].map((deviceId) => ({ label: 'Face', deviceId, purpose: 'portrait' })) },
    ['Camera ', 'Face f1'],
  ],
  ['an entry is broken', { cameras: [7, { label: 'Board', deviceId: 'b1', zones: [null] }] }, ['Board b1']],
])('migrates cameras if %s', (_, stored, expected) => {
  expect(migrated(stored).cameras.map(({ label, deviceId }) => `${label} ${deviceId}`)).toEqual(expected);
});

test('unknown fields of a profile are kept', () => {
  // The type 'lava' passes because any filled text is accepted. `newer`, `lens` and `heat` test
  // the three nested levels separately.
  const zones = [{ ...DICE, type: 'lava', heat: 7 }];
  const stored = { newer: true, cameras: [{ deviceId: 'b1', lens: 'wide', zones }] };
  expect(migrated(stored)).toMatchObject(stored);
});

test('invalid settings are replaced by defaults, valid ones are kept', () => {
  // Each field is judged alone: '8k' becomes '720p' and the text '7' becomes null, while the valid
  // 30 survives next to them.
  const cameraQuality = { resolution: '8k', frameRate: 30, brightness: '7' };
  expect(migrated({ name: 7, cameraQuality, processingFps: 5 })).toMatchObject({
    name: 'Default',
    cameraQuality: { resolution: '720p', frameRate: 30, brightness: null, contrast: null },
    processingFps: 5,
    diceStabilityMs: 1000,
    characterDetection: { mode: 'auto-dice', fromCollection: true },
  });
});

// The last two columns are the expected board and dice results. They differ for a dice camera
// because `showsBoard` demands the purpose 'board', whereas `showsDice` accepts every camera
// except the face cam.
test.each([
  ['a board camera', { deviceId: 'b1' }, true, false],
  ['a camera without a device', { zones: [DICE] }, false, false],
  ['its dice zone', { deviceId: 'b1', zones: [DICE] }, true, true],
  ['one that is turned off', { deviceId: 'b1', zones: [{ ...DICE, enabled: false }] }, true, false],
  ['a camera for the dice alone', { deviceId: 'b1', purpose: 'dice', zones: [DICE] }, false, true],
])('showsBoard and showsDice for %s', (_, slot, board, dice) => {
  const profile = migrated({ cameras: [slot] });
  expect([showsBoard(profile), showsDice(profile)]).toEqual([board, dice]);
});

test('the name of a second zone of the same type has a number', () => {
  // Two dice zones and no status zone: the dice name ends in 3, the status name has no number.
  const zones = [{ type: 'dice' }, { type: 'cp' }, { type: 'dice' }] as const;
  expect(zoneLabel('dice', zones)).toBe('Dice Tray 3');
  expect(zoneLabel('status', zones)).toBe('Status Effects');
});

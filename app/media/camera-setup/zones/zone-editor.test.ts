/*
 * Runs the zone editor against the real monitoring store, without rendering anything. Presses,
 * moves and releases go in as fractions of a picture of 1000 by 1000 pixels, and the expectations
 * mostly read the zones that end up in the store.
 */
import { beforeEach, expect, test } from 'vitest';
import type { Point } from '#shared/camera/geometry';
import { useMonitoringStore } from '../../camera-profiles/monitoring-store';
import { TABLE_ZONE_TYPES } from './table-zone-types';
import { createZoneEditor, type ZoneEditorStore } from './zone-editor';
import { pointOnPicture } from './zone-overlay';

/** Large enough that corners 0.01 apart (10 pixels) are within the closing distance. */
const PICTURE = { width: 1000, height: 1000 };

const at = (x: number, y: number): Point => ({ x, y });
/**
 * Called anew for each use, since a state object that was fetched earlier does not show later
 * changes.
 */
const store = useMonitoringStore.getState;
const zones = () => store().getActiveSlot()?.zones ?? [];

let slotId: string;
let editor: ZoneEditorStore;

beforeEach(() => {
  // The store is shared by all tests; a new profile keeps the zones of earlier tests out of the
  // active slot.
  store().createProfile('Test');
  slotId = store().getActiveSlot()?.id ?? '';
  editor = createZoneEditor();
});

function click(...points: Point[]): void {
  for (const point of points) {
    editor.getState().press(point, PICTURE);
    editor.getState().release();
  }
}

function drag(from: Point, ...to: Point[]): void {
  editor.getState().press(from, PICTURE);
  for (const point of to) editor.getState().move(point);
  editor.getState().release();
}

test('clicking the first corner closes a polygon with at least three corners', () => {
  editor.getState().chooseDraw();
  // The third click is about 1.4 pixels from the first corner, but with just two corners there is
  // nothing to close, so it becomes a corner.
  click(at(0.25, 0.25), at(0.5, 0.25), at(0.251, 0.251));
  expect(zones()).toMatchObject([{ type: 'dice', shape: { points: [{}, {}, {}] }, rect: { width: 0 } }]);
  // The second of these clicks is about 7 pixels from the first corner, within the closing
  // distance of 15. Only closing sets `rect` to the bounds of the corners.
  click(at(0.25, 0.75), at(0.255, 0.255));
  expect(zones()).toMatchObject([
    { shape: { points: [{}, {}, {}, {}] }, rect: { x: 0.25, y: 0.25, width: 0.25, height: 0.5 } },
  ]);
  expect(editor.getState()).toMatchObject({ tool: 'select', draft: null });
});

test('only one zone of each type can be drawn', () => {
  // One round more than there are types. The chosen type stays the same, so each later round gets
  // the next free one, and the last round gets none.
  for (const _ of [...TABLE_ZONE_TYPES, 'one too many']) {
    editor.getState().chooseDraw();
    click(at(0.1, 0.1), at(0.2, 0.1), at(0.2, 0.2), at(0.1, 0.1));
  }
  expect(zones().map(({ type }) => type)).toEqual(TABLE_ZONE_TYPES.map(({ type }) => type));
});

test('a click after the zone in progress was deleted starts a new polygon', () => {
  editor.getState().chooseDraw();
  click(at(0.1, 0.1), at(0.2, 0.1));
  // The tool is still the polygon and the draft still names the deleted zone.
  store().removeSlotZone(slotId, zones()[0]?.id ?? '');
  click(at(0.5, 0.5));
  expect(zones()).toMatchObject([{ shape: { points: [at(0.5, 0.5)] } }]);
});

test('a polygon is only moved if all its corners stay in the picture', () => {
  editor.getState().chooseDraw();
  click(at(0.25, 0.25), at(0.5, 0.25), at(0.5, 0.5), at(0.25, 0.25));
  // Starts inside the triangle, away from its corners. The first step moves it by 0.25; the second
  // would push corners past 1 and is dropped as a whole.
  drag(at(0.4375, 0.3125), at(0.6875, 0.3125), at(1.5, 0.3125));
  expect(zones()[0]?.rect).toEqual({ x: 0.5, y: 0.25, width: 0.25, height: 0.25 });
  const { id } = store().profile;
  store().createProfile('Another one');
  store().switchProfile(id);
  expect(zones()[0]?.rect.x).toBe(0.5);
  store().setActiveZone(zones()[0]?.id ?? null);
  // Takes hold of the last corner. Unlike a whole polygon, a single corner is clamped, so x = 1.5
  // becomes 1.
  drag(at(0.75, 0.5), at(1.5, 0.75));
  expect(zones()).toMatchObject([{ shape: { points: [at(0.5, 0.25), at(0.75, 0.25), at(1, 0.75)] } }]);
});

test('a rectangle can be selected, moved and resized with the pointer, and moved with keys', () => {
  store().addZoneToSlot(slotId, 'dice');
  // With nothing selected, the first drag selects and moves the zone instead of looking for a
  // handle.
  store().setActiveZone(null);
  drag(at(0.2, 0.2), at(0.3, 0.2));
  expect(store().activeZoneId).toBe(zones()[0]?.id);
  expect(zones()[0]?.rect.x).toBeCloseTo(0.2);
  // Starts on the right edge, at 0.2 + 0.3 = 0.5, and widens the zone by 0.1.
  drag(at(0.5, 0.4), at(0.6, 0.5));
  expect(zones()[0]?.rect.width).toBeCloseTo(0.4);

  editor.getState().move(at(0.3, 0.3));
  editor.getState().pressByKey(PICTURE);
  editor.getState().moveByKey(0.1, 0);
  // The second press lets go, so the last key step moves just the pointer and x stays at 0.3.
  editor.getState().pressByKey(PICTURE);
  editor.getState().moveByKey(0.1, 0);
  expect(zones()[0]?.rect.x).toBeCloseTo(0.3);
});

test.each([
  ['unchanged', {}, at(0.25, 0.25)],
  ['mirrored', { mirrored: true }, at(0.75, 0.25)],
  ['upside down', { flippedVertical: true }, at(0.25, 0.75)],
])('the pointer position is converted for a picture that is shown %s', (_, slot, expected) => {
  const currentTarget = document.createElement('div');
  // A fixed box makes the numbers predictable: (200 - 100) / 400 and (150 - 100) / 200 are both
  // 0.25.
  currentTarget.getBoundingClientRect = () => new DOMRect(100, 100, 400, 200);
  expect(pointOnPicture({ clientX: 200, clientY: 150, currentTarget }, slot)).toEqual(expected);
});

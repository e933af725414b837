import { createStore } from 'zustand';
import type { CameraSlot, TableZone } from '#shared/camera/camera-profile';
import { type Point, pointInPolygon, type Rect } from '#shared/camera/geometry';
import { ZoneType } from '#shared/camera/zone-types';
import { clamp } from '#shared/lib/numbers';
import { useMonitoringStore } from '../../camera-profiles/monitoring-store';
import { HANDLES, handlePoint, moveRect, resizeRect } from './resize-rect';
import { TABLE_ZONE_TYPES } from './table-zone-types';

/** Both distances are in CSS pixels. */
const GRAB_DISTANCE = 10;
const CLOSING_DISTANCE = 15;

const CENTER: Point = { x: 0.5, y: 0.5 };

/** The size of the displayed picture in CSS pixels. */
export type Size = Pick<Rect, 'width' | 'height'>;

/** The polygon that is being drawn; its corners are stored in the zone. */
interface PolygonDraft {
  slotId: string;
  zoneId: string;
}

interface ZoneEditorState {
  tool: 'select' | 'polygon';
  drawType: ZoneType;
  draft: PolygonDraft | null;
  pointer: Point | null;
  /** Whether the pointer was last moved by keys. Then a crosshair has to be drawn for it. */
  isByKeyboard: boolean;
  isGameViewShown: boolean;
}

export interface ZoneEditor extends ZoneEditorState {
  chooseSelect(): void;
  chooseDraw(): void;
  setDrawType(type: ZoneType): void;
  toggleGameView(): void;
  press(at: Point, picture: Size): void;
  move(to: Point): void;
  release(): void;
  /** `dx` and `dy` are fractions of the picture. */
  moveByKey(dx: number, dy: number): void;
  /** Starts a drag at the pointer, or ends the current one. */
  pressByKey(picture: Size): void;
}

/** Handles drawing, selecting, moving and resizing of zones. All points are fractions of the unmirrored picture. */
export function createZoneEditor() {
  return createStore<ZoneEditor>()((set, get) => {
    let drag: ((to: Point) => void) | null = null;

    function drawVertex(slot: CameraSlot, at: Point, isNear: IsNear): void {
      const { addPolygonZoneToSlot, addVertexToZone, closePolygonZone } = useMonitoringStore.getState();
      const { draft, drawType } = get();
      const points = draftPoints(draft);
      if (!draft || !points) {
        const type = offeredZoneType(slot, drawType);
        const zoneId = type && addPolygonZoneToSlot(slot.id, type);
        if (!zoneId) return;
        addVertexToZone(slot.id, zoneId, at);
        set({ draft: { slotId: slot.id, zoneId } });
      } else if (isClosedBy(points, isNear)) {
        closePolygonZone(draft.slotId, draft.zoneId);
        set({ draft: null, tool: 'select' });
      } else {
        addVertexToZone(draft.slotId, draft.zoneId, at);
      }
    }

    return {
      tool: 'select',
      drawType: ZoneType.DICE,
      draft: null,
      pointer: null,
      isByKeyboard: false,
      isGameViewShown: true,

      chooseSelect: () => set({ tool: 'select', draft: null }),
      chooseDraw: () => set({ tool: 'polygon' }),
      setDrawType: (drawType) => set({ drawType }),
      toggleGameView: () => set(({ isGameViewShown }) => ({ isGameViewShown: !isGameViewShown })),

      press(at, picture) {
        const slot = useMonitoringStore.getState().getActiveSlot();
        if (!slot) return;
        const isNear: IsNear = (point, pixels) => distance(point, at, picture) < pixels;
        if (get().tool === 'polygon') drawVertex(slot, at, isNear);
        else drag = gripOnSelected(slot, at, isNear) ?? gripOnZone(slot, at);
      },

      move(to) {
        set({ pointer: to, isByKeyboard: false });
        drag?.(to);
      },

      release() {
        drag = null;
      },

      moveByKey(dx, dy) {
        const { x, y } = get().pointer ?? CENTER;
        get().move({ x: clamp(x + dx, 0, 1), y: clamp(y + dy, 0, 1) });
        set({ isByKeyboard: true });
      },

      pressByKey(picture) {
        if (drag) get().release();
        else get().press(get().pointer ?? CENTER, picture);
      },
    };
  });
}

export type ZoneEditorStore = ReturnType<typeof createZoneEditor>;

type IsNear = (point: Point, pixels: number) => boolean;

/** Moves or resizes the dragged zone for a new pointer position. */
type Grip = (to: Point) => void;

export function distance(a: Point, b: Point, picture: Size): number {
  return Math.hypot((a.x - b.x) * picture.width, (a.y - b.y) * picture.height);
}

/** The corners of a polygon zone; null for a rectangle. */
export function outlineOf({ shape }: TableZone): readonly Point[] | null {
  return shape?.type === 'polygon' ? shape.points : null;
}

/** Null if nothing is being drawn, or if the zone, its camera or its profile has been removed meanwhile. */
export function draftPoints(draft: PolygonDraft | null): readonly Point[] | null {
  const { cameras } = useMonitoringStore.getState().profile;
  const zones = cameras.find(({ id }) => id === draft?.slotId)?.zones;
  const zone = zones?.find(({ id }) => id === draft?.zoneId);
  return zone ? outlineOf(zone) : null;
}

export function isClosedBy(points: readonly Point[], isNear: IsNear): boolean {
  const [first] = points;
  return first !== undefined && points.length > 2 && isNear(first, CLOSING_DISTANCE);
}

/** Whether the camera has no zone of this type yet. */
export function isFree(slot: CameraSlot | null, type: ZoneType): boolean {
  return !slot?.zones.some((zone) => zone.type === type);
}

/** The type of the next zone: the chosen one, or the first unused one if the camera already has it. */
export function offeredZoneType(slot: CameraSlot | null, chosen: ZoneType): ZoneType | undefined {
  if (isFree(slot, chosen)) return chosen;
  return TABLE_ZONE_TYPES.find(({ type }) => isFree(slot, type))?.type;
}

function gripOnSelected(slot: CameraSlot, from: Point, isNear: IsNear): Grip | null {
  const { activeZoneId, updatePolygonVertex, updateSlotZoneRect } = useMonitoringStore.getState();
  const zone = slot.zones.find(({ id }) => id === activeZoneId);
  if (!zone) return null;
  const outline = outlineOf(zone);
  if (outline) {
    const index = outline.findIndex((point) => isNear(point, GRAB_DISTANCE));
    if (index < 0) return null;
    return ({ x, y }) =>
      updatePolygonVertex(slot.id, zone.id, index, { x: clamp(x, 0, 1), y: clamp(y, 0, 1) });
  }
  const handle = HANDLES.find((name) => isNear(handlePoint(name, zone.rect), GRAB_DISTANCE));
  if (!handle) return null;
  return (to) =>
    updateSlotZoneRect(slot.id, zone.id, resizeRect(zone.rect, handle, to.x - from.x, to.y - from.y));
}

function gripOnZone(slot: CameraSlot, from: Point): Grip | null {
  const zone =
    slot.zones.find((zone) => pointInPolygon(from, outlineOf(zone) ?? [])) ??
    slot.zones.find(({ rect }) => isInRect(from, rect));
  if (!zone) return null;
  useMonitoringStore.getState().setActiveZone(zone.id);
  let last = from;
  return (to) => {
    moveZone(slot.id, zone.id, to.x - last.x, to.y - last.y);
    last = to;
  };
}

function isInRect({ x, y }: Point, rect: Rect): boolean {
  return x >= rect.x && x <= rect.x + rect.width && y >= rect.y && y <= rect.y + rect.height;
}

function moveZone(slotId: string, zoneId: string, dx: number, dy: number): void {
  const { getActiveSlot, updateSlotZoneRect, updateSlotZoneOutline } = useMonitoringStore.getState();
  const zone = getActiveSlot()?.zones.find(({ id }) => id === zoneId);
  if (!zone) return;
  const moved = outlineOf(zone)?.map(({ x, y }) => ({ x: x + dx, y: y + dy }));
  if (!moved) updateSlotZoneRect(slotId, zoneId, moveRect(zone.rect, dx, dy));
  else if (moved.every(isInPicture)) updateSlotZoneOutline(slotId, zoneId, moved);
}

function isInPicture({ x, y }: Point): boolean {
  return x >= 0 && x <= 1 && y >= 0 && y <= 1;
}

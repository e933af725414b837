/*
 * Adds, reshapes, toggles and removes table zones, either inside a camera slot or directly in the
 * profile. Each edit builds new arrays and objects from the current profile and passes them on to
 * be stored, so the existing zones aren't mutated. Adding a zone also selects it, and removing the
 * selected one clears the selection in the same update. For a polygon, `rect` is derived from the
 * points and has to follow them.
 */
import { type CameraSlot, newTableZone, type TableZone } from '#shared/camera/camera-profile';
import { type Point, polygonBounds, type Rect } from '#shared/camera/geometry';
import { zoneLabel } from '#shared/camera/zone-labels';
import type { ZoneType } from '#shared/camera/zone-types';
import { changeSlot, changeZone, type MonitoringAccess } from './monitoring-state';

const NEW_RECT = { x: 0.1, y: 0.1, width: 0.3, height: 0.3 };

/**
 * Gets the zone as it is now and returns just the fields to replace; an empty object asks for no
 * change.
 */
type Change = (zone: TableZone) => Partial<TableZone>;

/** Actions on the zones of a camera slot, which has at most one zone of each type. */
export function zoneActions({ get, set, keep }: MonitoringAccess) {
  function add(slotId: string, type: ZoneType, outline: Partial<TableZone>): string {
    const slot = get().profile.cameras.find(({ id }) => id === slotId);
    // An unknown slot gives the same "" as a type that is already taken. Nothing is stored and the
    // selection stays as it is.
    if (!slot || slot.zones.some((zone) => zone.type === type)) return '';
    // `outline` is spread last so that it wins over the defaults. A polygon thus starts with no
    // points and the bounds of an empty list in place of `NEW_RECT`.
    const zone = { ...newTableZone(type, zoneLabel(type, slot.zones), NEW_RECT), ...outline };
    keep(
      changeSlot(get().profile, slotId, ({ zones }) => ({ zones: [...zones, zone] })),
      { activeZoneId: zone.id },
    );
    return zone.id;
  }

  function edit(slotId: string, zoneId: string, change: Change): void {
    keep(changeSlot(get().profile, slotId, ({ zones }) => ({ zones: changeZone(zones, zoneId, change) })));
  }

  return {
    addZoneToSlot(slotId: string, type: ZoneType): void {
      add(slotId, type, {});
    },

    /** Returns the id of the new zone, or "" if the camera already has a zone of this type. */
    addPolygonZoneToSlot: (slotId: string, type: ZoneType): string =>
      add(slotId, type, { rect: polygonBounds([]), shape: { type: 'polygon', points: [] } }),

    // `rect` stays behind while points are added; `closePolygonZone` computes it from the finished
    // outline. Zones that aren't polygons are left as they are.
    addVertexToZone: (slotId: string, zoneId: string, point: Point) =>
      edit(slotId, zoneId, ({ shape }) =>
        shape?.type === 'polygon' ? { shape: { ...shape, points: [...shape.points, point] } } : {},
      ),

    closePolygonZone: (slotId: string, zoneId: string) =>
      edit(slotId, zoneId, ({ shape }) =>
        shape?.type === 'polygon' ? { rect: polygonBounds(shape.points) } : {},
      ),

    updatePolygonVertex: (slotId: string, zoneId: string, index: number, point: Point) =>
      edit(slotId, zoneId, ({ shape }) => {
        if (shape?.type !== 'polygon') return {};
        // With three points and index 1, the first and third are kept and the second becomes
        // `point`. An index outside the list matches nothing, so the points keep their values.
        const points = shape.points.map((old, at) => (at === index ? point : old));
        // Both fields change in one edit, so that the bounds don't lag behind the moved point.
        return { shape: { ...shape, points }, rect: polygonBounds(points) };
      }),

    updateSlotZoneRect: (slotId: string, zoneId: string, rect: Rect) =>
      edit(slotId, zoneId, () => ({ rect })),
    // Unlike the vertex actions, this doesn't look at the present shape: a zone without a polygon
    // becomes one.
    updateSlotZoneOutline: (slotId: string, zoneId: string, points: Point[]) =>
      edit(slotId, zoneId, () => ({ shape: { type: 'polygon', points }, rect: polygonBounds(points) })),
    updateSlotZoneOverlap: (slotId: string, zoneId: string, overlapTolerance: number) =>
      edit(slotId, zoneId, () => ({ overlapTolerance })),
    toggleSlotZone: (slotId: string, zoneId: string) =>
      edit(slotId, zoneId, ({ enabled }) => ({ enabled: !enabled })),

    removeSlotZone(slotId: string, zoneId: string): void {
      const { profile, activeZoneId } = get();
      const others = ({ zones }: CameraSlot) => ({ zones: zones.filter(({ id }) => id !== zoneId) });
      // The selection is cleared only if it pointed to the removed zone. The empty object leaves
      // another selected zone active.
      keep(changeSlot(profile, slotId, others), activeZoneId === zoneId ? { activeZoneId: null } : {});
    },

    setActiveZone: (activeZoneId: string | null) => set({ activeZoneId }),
  };
}

/**
 * Actions on `profile.zones`, from profiles that knew only one camera. Several of these zones may have the same type.
 */
export function singleCameraZoneActions({ get, keep, edit }: MonitoringAccess) {
  // Zones are read from the state at the time of the call, so that two edits in a row build on
  // each other.
  const editZone = (zoneId: string, change: Change) =>
    edit({ zones: changeZone(get().profile.zones, zoneId, change) });

  return {
    addZone(type: ZoneType): void {
      const { profile } = get();
      const zone = newTableZone(type, zoneLabel(type, profile.zones), NEW_RECT);
      keep({ ...profile, zones: [...profile.zones, zone] }, { activeZoneId: zone.id });
    },

    updateZoneRect: (zoneId: string, rect: Rect) => editZone(zoneId, () => ({ rect })),
    updateZoneOverlap: (zoneId: string, overlapTolerance: number) =>
      editZone(zoneId, () => ({ overlapTolerance })),
    toggleZone: (zoneId: string) => editZone(zoneId, ({ enabled }) => ({ enabled: !enabled })),

    removeZone(zoneId: string): void {
      const { profile, activeZoneId } = get();
      const zones = profile.zones.filter(({ id }) => id !== zoneId);
      keep({ ...profile, zones }, activeZoneId === zoneId ? { activeZoneId: null } : {});
    },
  };
}

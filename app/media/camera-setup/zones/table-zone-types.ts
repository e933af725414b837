/*
 * Holds the drawable zone types with their labels. The order matters beyond the select: when the
 * chosen type is taken, the zone editor offers the first free one from this list.
 */
import { ZoneType } from '#shared/camera/zone-types';

/** The zone types that players can draw, in the order of the select. */
export const TABLE_ZONE_TYPES: readonly { type: ZoneType; label: string }[] = [
  { type: ZoneType.DICE, label: 'Dice Zone' },
  { type: ZoneType.DICE_LOCK_IN, label: 'Dice Lock-In' },
  { type: ZoneType.STATUS, label: 'Status Effects' },
  { type: ZoneType.COMPANION, label: 'Companions' },
  { type: ZoneType.HEALTH, label: 'HP Tracker' },
  { type: ZoneType.CP, label: 'CP Tracker' },
  { type: ZoneType.BOARD, label: 'Character Board' },
  { type: ZoneType.ITEMS, label: 'Character Items' },
  { type: ZoneType.CARDS, label: 'Card Scanner' },
];

/**
 * A type that is not in the list is shown by its raw name.
 */
export function tableZoneLabel(type: string): string {
  return TABLE_ZONE_TYPES.find((entry) => entry.type === type)?.label ?? type;
}

import { MyArea } from '#shared/api/arena';
import { LOCAL_EVENTS_RADIUS_MILES } from '#shared/events/calendar';
import { callService } from '../../core/api/call-service';

export interface AreaCenter {
  lat: number;
  lng: number;
}

/** The player's location, or null if it is unknown. */
export async function fetchMyArea(): Promise<AreaCenter | null> {
  const answer = await callService('/api/me/area', MyArea).catch(() => null);
  const { lat, lng } = answer?.center ?? {};
  return lat === undefined || lng === undefined ? null : { lat, lng };
}

interface EventRange {
  /** "any" or a number of miles. */
  distance: string;
  isCalendar: boolean;
  hasOrigin: boolean;
}

/** The maximum distance of events in miles, or null for no limit. */
export function eventDistanceLimit({ distance, isCalendar, hasOrigin }: EventRange): number | null {
  if (!hasOrigin || distance === 'any') return null;
  if (distance) return Number(distance) || null;
  return isCalendar ? LOCAL_EVENTS_RADIUS_MILES : null;
}

export function effectiveEventSort(sort: string, hasOrigin: boolean): 'distance' | 'date' {
  return hasOrigin && sort !== 'date' ? 'distance' : 'date';
}

/*
 * Defines the known event types and their display names. `EventType` is derived from the array, so
 * a type added there without a label fails to compile.
 */
import { ownValue } from '#shared/lib/records';

export const EVENT_TYPES = [
  'tournament',
  'casual',
  'league',
  'learn-to-play',
  'open-play',
  'release',
  'prerelease',
] as const;

export type EventType = (typeof EVENT_TYPES)[number];

export const EVENT_TYPE_LABELS: Readonly<Record<EventType, string>> = {
  tournament: 'Tournament',
  casual: 'Casual Play',
  league: 'League',
  'learn-to-play': 'Learn to Play',
  'open-play': 'Open Play',
  release: 'Release Event',
  prerelease: 'Prerelease',
};

/** The name of an event type. Unknown types are returned unchanged. */
export function eventTypeLabel<T>(type: T): string | T {
  // The parameter is generic because callers may pass unchecked values, and these come back with
  // their own type.
  return ownValue(EVENT_TYPE_LABELS, type) ?? type;
}

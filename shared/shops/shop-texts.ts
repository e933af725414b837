import { epochMsOrNull } from '#shared/lib/dates';
import { capitalize, textOf } from '#shared/lib/texts';
import { dayIn } from '#shared/times/wall-times';
import type { TimeZone } from '#shared/times/zones';

/** Two letters that replace a missing picture: "GD" for "Gilded Die", "PI" for "Pips". */
export function initialsOf(name: unknown): string {
  // Spread the words, because a character may consist of two code units.
  const [first = [], second] = textOf(name)
    .trim()
    .split(/\s+/)
    .map((word) => [...word]);
  return (second ? [first[0], second[0]] : first.slice(0, 2)).join('').toUpperCase();
}

/** Whether something starts today, in the given time zone. */
export function isTonight(start: unknown, zone: TimeZone, now: Date | number): boolean {
  const [begins, time] = [epochMsOrNull(start), epochMsOrNull(now)];
  return begins !== null && time !== null && dayIn(zone, begins) === dayIn(zone, time);
}

/** Formats "BLOOD_RAGE" as "Blood Rage". Other names are returned unchanged. */
export function unknownGameName(name: string): string {
  return /^[A-Z0-9]+(?:_[A-Z0-9]+)+$/.test(name)
    ? name.toLowerCase().split('_').map(capitalize).join(' ')
    : name;
}

/** "3.3 mi", "13 mi". */
export function milesText(distance: number): string {
  return `${distance < 10 ? distance.toFixed(1) : Math.round(distance)} mi`;
}

interface Address {
  address: string;
  city: string;
  state: string;
  zipCode: string;
}

/** "12 Main St, Chicago, IL 60601". Unknown parts are omitted. */
export function addressLine({ address, city, state, zipCode }: Address): string {
  return [address, city, `${state} ${zipCode}`.trim()].filter(Boolean).join(', ');
}

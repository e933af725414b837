import { epochMsOrNull } from '#shared/lib/dates';
import { capitalize, textOf } from '#shared/lib/texts';
import { dayIn } from '#shared/times/wall-times';
import type { TimeZone } from '#shared/times/zones';

/** The letters that stand for a shop without a picture: "Gilded Die" is "GD", "Pips" is "PI". */
export function initialsOf(name: unknown): string {
  // By characters, since some are longer than one unit of a text.
  const [first = [], second] = textOf(name)
    .trim()
    .split(/\s+/)
    .map((word) => [...word]);
  return (second ? [first[0], second[0]] : first.slice(0, 2)).join('').toUpperCase();
}

/** Whether something begins on the day that it is now in a zone. */
export function isTonight(start: unknown, zone: TimeZone, now: Date | number): boolean {
  const [begins, time] = [epochMsOrNull(start), epochMsOrNull(now)];
  return begins !== null && time !== null && dayIn(zone, begins) === dayIn(zone, time);
}

/** "BLOOD_RAGE" as "Blood Rage", and any other name as it is. */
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

/** "12 Main St, Chicago, IL 60601", as far as it is known. */
export function addressLine({ address, city, state, zipCode }: Address): string {
  return [address, city, `${state} ${zipCode}`.trim()].filter(Boolean).join(', ');
}

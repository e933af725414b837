/*
 * Writes one event as iCalendar text: values are escaped first, then lines are folded and joined
 * with CRLF.
 */
import type { ShopEvent } from '../shop';
import { endOf } from './shop-event';

/**
 * Backslashes are escaped before line breaks are replaced; the other way round, the backslash of
 * the new "\n" would be doubled.
 */
const escaped = (text: string) => text.replace(/[\\;,]/g, '\\$&').replace(/\r?\n/g, '\\n');
/**
 * Turns "2030-03-01T19:00:00.000Z" into "20300301T190000Z".
 */
const stamp = (time: number) => new Date(time).toISOString().replace(/[-:]|\.\d+/g, '');

/** Splits a line at 75 bytes, as iCalendar requires; continuation lines start with a space. */
function folded(line: string): string {
  const pieces: string[] = [''];
  // Iterates over whole code points and measures bytes, so a character of several bytes is never
  // cut in two. The leading space of a continuation line counts towards its 75 bytes.
  for (const char of line) {
    const last = pieces.length - 1;
    const piece = `${pieces[last]}${char}`;
    if (Buffer.byteLength(piece) > 75) pieces.push(` ${char}`);
    else pieces[last] = piece;
  }
  return pieces.join('\r\n');
}

/** The event as an iCalendar file. */
export function calendarFile(event: ShopEvent): string {
  const { id, title, description, shop, startDate } = event;
  const start = Date.parse(startDate);
  // The empty last entry ends the file with a line break.
  return [
    'BEGIN:VCALENDAR',
    'VERSION:2.0',
    'PRODID:-//Quillmoor//Events//EN',
    'BEGIN:VEVENT',
    `UID:${id}@quillmoor.example`,
    `DTSTAMP:${stamp(start)}`,
    `DTSTART:${stamp(start)}`,
    `DTEND:${stamp(endOf(event))}`,
    `SUMMARY:${escaped(title)}`,
    `DESCRIPTION:${escaped(description ?? '')}`,
    `LOCATION:${escaped([shop.name, shop.address, shop.city, shop.state].filter(Boolean).join(', '))}`,
    'END:VEVENT',
    'END:VCALENDAR',
    '',
  ]
    .map(folded)
    .join('\r\n');
}

import type { EventRegistration, PublicEventDetail, ShopEventSummary } from '#shared/api/shop-events';
import { ownValue } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { eventTypeLabel } from './event-types';

const FORMAT_STRUCTURE_LABELS: Readonly<Record<string, string>> = {
  swiss: 'Swiss',
  elimination: 'Elimination',
};
const FORMAT_ROSTER_LABELS: Readonly<Record<string, string>> = {
  open: 'Open',
  bring3ban1: 'Bring 3 Ban 1',
  play4: 'Play 4',
};

export function goingLabel(going: number, capacity: number | null): string {
  return capacity === null ? `${going} going` : `${going} / ${capacity}`;
}

/** "12.6 miles", or "" if the distance is unknown. */
export function milesLabel(distance: number | null): string {
  return distance === null ? '' : `${distance.toFixed(1)} miles`;
}

/** The known parts of the event's format. */
export function eventFormatRows({ format }: Pick<ShopEventSummary, 'format'>): string[] {
  const { structure = '', roster = '' } = format ?? {};
  return [
    ownValue(FORMAT_STRUCTURE_LABELS, structure) ?? structure,
    ownValue(FORMAT_ROSTER_LABELS, roster) ?? roster,
  ].filter(Boolean);
}

/** Labels for the games, type and format. */
export function eventChips(event: Pick<ShopEventSummary, 'games' | 'eventType' | 'format'>): string[] {
  const { games, eventType } = event;
  return [
    ...new Set([...games, ...(eventType ? [eventTypeLabel(eventType)] : []), ...eventFormatRows(event)]),
  ];
}

export interface Prize {
  /** For example "1st" or "Top 8", or "" if the text doesn't name a place. */
  place: string;
  text: string;
}

/** Parses a free text with prizes, separated by line breaks, semicolons or vertical bars. */
export function parsePrizeLines(prizes: string | null): Prize[] {
  return textOf(prizes)
    .split(/[\r\n;|]+/)
    .map((line) => line.trim())
    .filter(Boolean)
    .map((line) => {
      const [, place = '', text = line] = /^(1st|2nd|3rd|\d+th|Top\s*\d+)[:\s\-–]+(.+)/i.exec(line) ?? [];
      return { place, text: text.trim() };
    });
}

/** The status shown instead of the sign-up button, or null if the player can still sign up. */
export function registerButtonLabel(registration: EventRegistration | null | undefined): string | null {
  switch (registration?.status) {
    case undefined:
    case 'declined':
      return null;
    case 'pending':
      return 'Pending Approval';
    case 'waitlisted':
      return 'Waitlisted';
    case 'checked_in':
      return 'Checked In';
    default:
      return "You're Going";
  }
}

export function bannedCardNames(cards: PublicEventDetail['event']['bannedCards']): string[] {
  return cards.map((card) => (typeof card === 'string' ? card : card.name || card.id)).filter(Boolean);
}

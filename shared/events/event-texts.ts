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

/** "12.6 miles"; "" where nobody knows how far it is. */
export function milesLabel(distance: number | null): string {
  return distance === null ? '' : `${distance.toFixed(1)} miles`;
}

/** How the event is played, as far as it says. */
export function eventFormatRows({ format }: Pick<ShopEventSummary, 'format'>): string[] {
  const { structure = '', roster = '' } = format ?? {};
  return [
    ownValue(FORMAT_STRUCTURE_LABELS, structure) ?? structure,
    ownValue(FORMAT_ROSTER_LABELS, roster) ?? roster,
  ].filter(Boolean);
}

/** What is played, and how. */
export function eventChips(event: Pick<ShopEventSummary, 'games' | 'eventType' | 'format'>): string[] {
  const { games, eventType } = event;
  return [
    ...new Set([...games, ...(eventType ? [eventTypeLabel(eventType)] : []), ...eventFormatRows(event)]),
  ];
}

export interface Prize {
  /** "1st", "Top 8"; "" where the text names none. */
  place: string;
  text: string;
}

/** The prizes of a text that shops write as they like: one a line, or with semicolons or bars between them. */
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

/** Stands where the button to sign up was; null for whoever isn't signed up, or was turned down. */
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

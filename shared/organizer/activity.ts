/*
 * Turns loosely typed entries of an activity feed into an icon, a time and a sentence split into
 * parts. `activityModel` looks up the entry's kind, replaces unusable values with fallbacks, and
 * hands the complete set of names to the kind's sentence function. The parts stay separate so that
 * a screen can highlight names and numbers without searching the text.
 */
import { displayPlayerName } from '#shared/account/deleted-players';
import { numberOr } from '#shared/lib/numbers';
import { isRecord, ownValue } from '#shared/lib/records';
import { pluralWord, textOf } from '#shared/lib/texts';

/** A part of a sentence. Names are highlighted. */
export interface ActivityPart {
  text: string;
  strong?: true;
}

export interface Activity {
  icon: string;
  at: string;
  parts: ActivityPart[];
}

/**
 * Filled in completely before a sentence is built, so the sentence functions need no checks for
 * absent values.
 */
interface Names {
  count: number;
  event: string;
  tournament: string;
  actor: string;
  house: string;
}

interface ActivityKind {
  icon: string;
  sentence: (names: Names) => ActivityPart[];
}

function strong(value: string | number): ActivityPart {
  return { text: String(value), strong: true };
}

/**
 * The keys are the kinds as they arrive in the feed. Spaces belong to the plain parts, because the
 * parts are joined without a separator.
 */
const KINDS: Readonly<Record<string, ActivityKind>> = {
  registrations_pending: {
    icon: 'clock',
    sentence: ({ count, event }) => [
      strong(count),
      { text: ' pending ' },
      { text: pluralWord(count, 'registration', 'registrations') },
      { text: ' for ' },
      strong(event),
    ],
  },
  registration_new: {
    icon: 'user-plus',
    sentence: ({ actor, event }) => [strong(actor), { text: ' registered for ' }, strong(event)],
  },
  checked_in: {
    icon: 'check',
    sentence: ({ count, event }) => [
      strong(count),
      { text: ' ' },
      { text: pluralWord(count, 'player', 'players') },
      { text: ' checked in to ' },
      strong(event),
    ],
  },
  venue_request: {
    icon: 'map-pin',
    sentence: ({ tournament }) => [strong(tournament), { text: ' asked to use your shop as its venue' }],
  },
  tournament_completed: {
    icon: 'trophy',
    sentence: ({ tournament }) => [strong(tournament), { text: ' finished' }],
  },
  house_request: {
    icon: 'user-plus',
    sentence: ({ count, house }) => [
      strong(count),
      { text: ' pending join ' },
      { text: pluralWord(count, 'request', 'requests') },
      { text: ' for ' },
      strong(house),
    ],
  },
  organizer_invite: {
    icon: 'mail',
    sentence: ({ tournament }) => [{ text: 'You were invited to help run ' }, strong(tournament)],
  },
};

/** Converts an entry of the activity feed to a sentence, or null if its kind is unknown. */
export function activityModel(item: unknown): Activity | null {
  // Only the table's own keys match, so a kind such as 'toString' gives null like any unknown one.
  const kind = isRecord(item) ? ownValue(KINDS, item.kind) : undefined;
  // The record check is repeated so that TypeScript knows the type of `item` for the fields read
  // below.
  if (!isRecord(item) || !kind) return null;
  // A count that isn't a usable number becomes 0, and the next step raises anything not above 0 to
  // 1: an entry without a count reads "1 pending registration".
  const count = numberOr(item.count, 0);
  const parts = kind.sentence({
    count: count > 0 ? count : 1,
    event: textOf(item.eventTitle) || 'an event',
    tournament: textOf(item.tournamentName) || 'a tournament',
    actor: displayPlayerName(item.actorName) || 'Someone',
    house: textOf(item.houseName) || 'a House',
  });
  return { icon: kind.icon, at: textOf(item.at), parts };
}

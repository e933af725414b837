/*
 * Defines what the event form holds and fills it, either with the defaults of a new event or from
 * a stored record. A stored record is laid over the defaults, and the tournament planned in a
 * draft event is laid over both. The result serves as the starting point of the form and also as
 * the state that later changes are compared with. The conversion must therefore give exactly the
 * text that an untouched form would give, or saving would report changes nobody made.
 */
import { library } from '#modules/kit/frame/libraries';
import type { EventRecord } from '#shared/api/shop-events';
import {
  filledText,
  flag,
  givenNumber,
  givenText,
  list,
  orNull,
  read,
  record,
  text,
  withDefault,
} from '#shared/lib/reading';
import { isOneOf } from '#shared/lib/records';
import { GLOSSARY } from '#shared/organizer/glossary';
import type { TimeZone } from '#shared/times/zones';
import { MAX_PRIZE_ROWS } from '#shared/tournament/formats/prizes';
import { CUSTOM_FIELDS_MAX } from '#shared/tournament/setup/custom-fields';
import { presetOptions, RANKED_PRESET_ID } from './event-rules';

/**
 * Text, because the form keeps numbers as typed.
 */
export const DEFAULT_STARTING_HEALTH = '50';

/** The values of the event form: text as typed, and times in the event's time zone. */
export interface EventDraft {
  title: string;
  game: string;
  /**
   * Empty for no type, which is sent as null.
   */
  eventType: string;
  description: string;
  signupUrl: string;
  /**
   * Like "2030-08-05", or empty if unknown.
   */
  startDate: string;
  /**
   * May stay empty, which counts as midnight.
   */
  startTime: string;
  endDate: string;
  /**
   * Required as soon as there is an end date.
   */
  endTime: string;
  imageUrl: string;
  useShopLogo: boolean;

  /** Settings that only apply to events without a tournament. */
  cost: string;
  /**
   * One of `EVENT_RECURRENCES`, though a stored event can bring another text.
   */
  recurring: string;
  /**
   * Up to six digits, or blank for no limit.
   */
  capacity: string;
  requireApproval: boolean;
  prizes: string;
  /**
   * Shared with the tournament: a plan that has a valid base overwrites it.
   */
  structure: string;
  roster: string;
  /**
   * Rows may be blank or half filled while the user is typing.
   */
  agenda: { start: string; end: string; label: string }[];

  /**
   * The bans apply to the event or to its tournament, so a planned ban list replaces those of the
   * event.
   */
  bannedHeroes: string[];
  bannedCards: EventRecord['bannedCards'];

  runsTournament: boolean;
  tPreset: string;
  /**
   * Blank for no limit. "0" is refused.
   */
  tCap: string;
  tApproval: boolean;
  /** In dollars. */
  tFee: string;
  /**
   * The order of the rows gives the places, and blank rows are skipped.
   */
  tPrizes: { label: string }[];
  tUnrated: boolean;
  tHealth: string;
  tGameName: string;
  /** Options are separated by commas. */
  tFields: { name: string; type: string; options: string }[];
}

/**
 * Builds new arrays and rows at each call, so one draft can be edited without changing another.
 */
export function newEventDraft(): EventDraft {
  return {
    title: '',
    game: 'Dice Throne',
    eventType: '',
    description: '',
    signupUrl: '',
    startDate: '',
    startTime: '',
    endDate: '',
    endTime: '',
    imageUrl: '',
    useShopLogo: false,
    cost: '',
    recurring: 'One-time',
    capacity: '',
    requireApproval: false,
    prizes: '',
    structure: 'elimination',
    roster: 'open',
    agenda: [],
    bannedHeroes: [],
    bannedCards: [],
    runsTournament: false,
    tPreset: RANKED_PRESET_ID,
    tCap: '',
    tApproval: true,
    tFee: '',
    tPrizes: [{ label: '' }, { label: '' }, { label: '' }],
    tUnrated: false,
    tHealth: DEFAULT_STARTING_HEALTH,
    tGameName: '',
    tFields: [],
  };
}

/**
 * Validation accepts these empty values as long as the stored draft has them too.
 */
const NEVER = { date: '', time: '' };

/** The form values of a stored event. */
export function draftFromEventRecord(event: EventRecord, zone: TimeZone): EventDraft {
  // Without the host's library the times can't be converted. They are left empty and aren't changed.
  const { utcToZonedWall } = library('events');
  // For a shop in Chicago, 2030-08-06T00:00Z becomes the date 2030-08-05 and the time 19:00.
  const start = utcToZonedWall?.(event.startDate, zone) ?? NEVER;
  const end = utcToZonedWall?.(event.endDate, zone) ?? NEVER;
  const usual = newEventDraft();
  // The form has room for one game, so only the first is taken. A capacity of 0 stays "0", since
  // only null means no limit. `bannedHeroes` is the same array as in the record, so copy the draft
  // before editing it, as `showEvent` does. The planned tournament comes last because its
  // structure and bans must win over those of the event.
  return {
    ...usual,
    title: event.title,
    game: event.games[0] || usual.game,
    eventType: event.eventType ?? '',
    description: asEntered(event.description),
    signupUrl: event.signupUrl ?? '',
    startDate: start.date,
    startTime: start.time,
    endDate: end.date,
    endTime: end.time,
    imageUrl: event.imageUrl ?? '',
    useShopLogo: event.useShopLogo,
    cost: event.cost ?? '',
    recurring: event.recurring || usual.recurring,
    capacity: event.capacity === null ? '' : String(event.capacity),
    requireApproval: event.requireApproval,
    prizes: asEntered(event.prizes),
    structure: event.format?.structure ?? usual.structure,
    roster: event.format?.roster ?? usual.roster,
    agenda: event.agenda.map(({ start, end = '', label }) => ({ start, end, label })),
    bannedHeroes: event.bannedHeroes,
    bannedCards: event.bannedCards.map(({ id, name }) => ({ id, name: name || id })),
    ...(event.status === 'draft' && event.pendingTournament && plannedTournament(event.pendingTournament)),
  };
}

/** `<textarea>` converts line breaks to "\n". Do the same here, or the text would count as changed. */
function asEntered(text: string | null): string {
  // Covers "\r\n" as well as a single "\r": "a\r\nb" becomes "a\nb".
  return text?.replace(/\r\n?/g, '\n') ?? '';
}

/**
 * The plan arrives as a plain object, so its parts are checked here before the form uses them. The
 * default for `requireApproval` matches `tApproval` in a new draft.
 */
const PlannedTournament = record({
  formatConfig: orNull(record({ preset: text, base: text })),
  playerCap: orNull(givenNumber),
  requireApproval: withDefault(flag, true),
  unrated: flag,
  startingHealth: orNull(givenNumber),
  customGameName: text,
  customFields: list(
    record({ name: text, type: withDefault(filledText, 'number'), options: list(givenText) }),
  ),
  prizeList: list(record({ label: text })),
  banList: orNull(record({ characters: list(filledText), cards: list(filledText) })),
});

/** The form values of a tournament that is planned in a draft event. */
function plannedTournament(stored: object): Partial<EventDraft> {
  const { output, success } = read(PlannedTournament, stored);
  // A plan that can't be read still counts as a tournament. Its settings then keep the values from
  // the event and the defaults.
  if (!success) return { runsTournament: true };
  const { formatConfig, playerCap, requireApproval, unrated, startingHealth, banList, prizeList } = output;
  // A setting is added only if it is usable, because a key with the value undefined would
  // overwrite the default below it. With a `playerCap` of 0, for example, the seats stay blank,
  // and an empty prize list leaves the three blank rows. Options are joined to the text the user
  // would type: "Red" and "Blue" become "Red, Blue". Banned cards are listed by name alone, so the
  // name also serves as the id. No entry fee is read, so `tFee` stays blank.
  return {
    runsTournament: true,
    ...(presetOptions().some(({ value }) => value === formatConfig?.preset) && {
      tPreset: formatConfig?.preset,
    }),
    ...(isOneOf(['swiss', 'elimination'], formatConfig?.base) && { structure: formatConfig?.base }),
    ...(playerCap !== null && playerCap > 0 && { tCap: String(playerCap) }),
    tApproval: requireApproval,
    ...(unrated && {
      tUnrated: true,
      ...(startingHealth !== null && { tHealth: String(startingHealth) }),
      tGameName: output.customGameName,
      tFields: output.customFields
        .slice(0, CUSTOM_FIELDS_MAX)
        .map(({ options, ...field }) => ({ ...field, options: options.join(', ') })),
    }),
    ...(prizeList.length > 0 && { tPrizes: prizeList.slice(0, MAX_PRIZE_ROWS) }),
    ...(banList && {
      bannedHeroes: banList.characters,
      bannedCards: banList.cards.map((name) => ({ id: name, name })),
    }),
  };
}

/** The labels of the form fields. */
export const DRAFT_LABELS: Readonly<Record<keyof EventDraft, string>> = {
  title: 'Title',
  game: 'Game',
  eventType: 'Event type',
  description: 'Description',
  signupUrl: 'Sign-up link',
  startDate: 'Start date',
  startTime: 'Start time',
  endDate: 'End date',
  endTime: 'End time',
  imageUrl: 'Event image',
  useShopLogo: 'Show the shop logo on the event card',
  cost: 'Cost',
  recurring: 'Repeats',
  capacity: 'Capacity',
  requireApproval: 'Require approval',
  prizes: 'Prizes',
  structure: 'Structure',
  roster: 'Roster and bans',
  agenda: 'Schedule',
  bannedHeroes: 'Banned heroes',
  bannedCards: 'Banned cards',
  runsTournament: GLOSSARY.runsTournament,
  tPreset: 'Format',
  tCap: 'Seats',
  tApproval: 'Require approval',
  tFee: GLOSSARY.entryFee,
  tPrizes: 'Prizes',
  tUnrated: 'Custom (unrated)',
  tHealth: 'Starting health',
  tGameName: 'Game name',
  tFields: 'Player fields',
};

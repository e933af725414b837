/*
 * Checks the two steps between the event form and its requests: validation, which names the first
 * problem and its field, and the building of the body. The functions are called directly, with no
 * editor or host involved. Cases start from one valid draft and override a few values, so a
 * failure points at the overridden field. Tournament bodies are built from the same draft.
 */
import { expect, test } from 'vitest';
import '#modules/kit/frame/testing/installed-libraries';
import { Problem } from '#modules/kit/frame/problem';
import { changesOf, type EventSetting, validateEventDraft } from './event-body';
import { type EventDraft, newEventDraft } from './event-draft';
import { buildTournamentBody } from './tournament-body';

/**
 * Passes validation as it stands. The spaces around the title are there so that a body shows
 * whether it was trimmed.
 */
const BINGO: EventDraft = {
  ...newEventDraft(),
  title: ' Bingo ',
  startDate: '2030-08-05',
  startTime: '19:00',
  endDate: '2030-08-05',
  endTime: '22:00',
};
/**
 * With no stored values, nothing is excused for being unchanged.
 */
const NEW: EventSetting = { original: null, tournament: 'none' };

const row = (start: string, end: string, label: string) => ({ start, end, label });

// An empty start time counts as 00:00, so an end at 00:00 on the same day equals the start and is
// refused. In the two-row schedule, the first row has neither start nor label and is skipped, but
// it still counts: the message says row 2 and the cell id has index 1.
test.each<[problem: string, field: string, given: Partial<EventDraft>]>([
  ['Title is required.', 'title', { title: ' ' }],
  ['Start date is required.', 'startDate', { startDate: '' }],
  ['End date and time are required.', 'endTime', { endTime: '' }],
  ['The end must be after the start.', 'endTime', { startTime: '', endTime: '00:00' }],
  ['The sign-up link must start with http:// or https://.', 'signupUrl', { signupUrl: 'example.com' }],
  ['Capacity must be a whole number, or blank for no limit.', 'capacity', { capacity: '1234567' }],
  [
    'Schedule row 2: use a 24-hour start time.',
    'event-agenda-1-start',
    { agenda: [row('', '20:00', ''), row('', '', 'Doors')] },
  ],
  ['Schedule row 1: add a label.', 'event-agenda-0-label', { agenda: [row('19:00', '', ' ')] }],
])('shows "%s" at the field %s for %j', (text, field, given) => {
  expect(validateEventDraft({ ...BINGO, ...given }, NEW)).toEqual(new Problem(field, text));
});

test('an invalid stored value is accepted as long as it is not changed', () => {
  // These are the values a stored event gets when its times can't be converted.
  const unknown = { ...BINGO, startDate: '', startTime: '', endDate: '', endTime: '' };
  expect(validateEventDraft(unknown, { ...NEW, original: unknown })).not.toHaveProperty('startLocal');
  const old = { ...BINGO, endDate: '', endTime: '', signupUrl: 'example.com' };
  const setting: EventSetting = { ...NEW, original: old };
  expect(validateEventDraft({ ...old, title: 'Chess' }, setting)).toMatchObject({ title: 'Chess' });
  // Filling in just one of the two end fields loses the exemption, so the other one becomes
  // required.
  expect(validateEventDraft({ ...old, endDate: '2030-08-05' }, setting)).toMatchObject({
    text: 'End date and time are required.',
  });
});

test('an event with a tournament does not send the fields that the tournament decides', () => {
  // Capacity and schedule would both be refused without a tournament.
  const draft = { ...BINGO, cost: '$5', capacity: 'many', agenda: [row('7', '', '')] };
  const planned = validateEventDraft(draft, { ...NEW, tournament: 'planned' });
  expect(planned).toMatchObject({ title: 'Bingo', cost: null, recurring: null, agenda: [] });
  expect(planned).not.toHaveProperty('capacity');
  // A planned tournament sends the cost as null, a linked one leaves the field out.
  expect(validateEventDraft(draft, { ...NEW, tournament: 'linked' })).not.toHaveProperty('cost');
});

test('sends only changed fields, and start and end together', () => {
  const body = {
    title: 'Chess',
    startLocal: '2030-08-05T19:00',
    endLocal: '2030-08-05T22:00',
    games: ['Go'],
  };
  expect(changesOf(body, { ...body, title: 'Bingo' })).toEqual({ title: 'Chess' });
  // Only the end differs, but the start comes along.
  expect(changesOf(body, { ...body, endLocal: '2030-08-05T21:00' })).toEqual({
    startLocal: body.startLocal,
    endLocal: body.endLocal,
  });
});

test.each<[problem: string, given: Partial<EventDraft>, allowsCustom?: boolean]>([
  ['Seats must be a whole number, or blank for no limit.', { tCap: '0' }],
  ['This game cannot run a tournament.', { game: 'Go' }],
  ['This game cannot run a tournament.', { game: 'Other Board Games' }, false],
  ['Enter a name for the game.', { game: 'Other Board Games' }],
  ['Starting health must be a whole number from 1 to 9999.', { tUnrated: true, tHealth: '0' }],
  [
    'Choice fields need 1-12 options',
    { tUnrated: true, tFields: [{ name: 'Deck', type: 'select', options: ' , ' }] },
  ],
])('a tournament is refused with "%s" for %j', (problem, given, allowsCustom = true) => {
  expect(buildTournamentBody({ ...BINGO, ...given }, allowsCustom)).toMatchObject({ text: problem });
});

test('the request for a tournament has ordered prizes and the format of its game', () => {
  // Blank rows are dropped before the places are numbered, so "Dice" in the second row gets place
  // 1.
  const tPrizes = ['', 'Dice', ' ', 'A mug'].map((label) => ({ label }));
  const bans = { bannedHeroes: ['monk'], bannedCards: [{ id: 'c1', name: 'Buh, Bye!' }] };
  expect(buildTournamentBody({ ...BINGO, ...bans, tPrizes, tPreset: 'custom' }, true)).toMatchObject({
    name: 'Bingo',
    gameType: 'DICE_THRONE',
    playerCap: null,
    prizeList: [
      { place: 1, label: 'Dice' },
      { place: 2, label: 'A mug' },
    ],
    formatConfig: { preset: 'b3b1_ranked' },
    banList: { characters: ['monk'], cards: ['Buh, Bye!'], rules: expect.arrayContaining(['no_promo']) },
  });
  // The empty part between the two commas is dropped, and the names are trimmed.
  const tFields = [{ name: ' Deck ', type: 'select', options: 'Red,, Blue ' }];
  const other = { game: 'Other Board Games', tGameName: 'Go', tFields, structure: 'swiss' };
  // `tUnrated` is false in this draft. The game alone makes the tournament unrated, with the
  // default health sent as a number.
  expect(buildTournamentBody({ ...BINGO, ...other }, true)).toMatchObject({
    gameType: 'OTHER',
    formatConfig: { preset: 'custom', base: 'swiss' },
    unrated: true,
    startingHealth: 50,
    customGameName: 'Go',
    customFields: [{ id: 'f1', name: 'Deck', type: 'select', options: ['Red', 'Blue'] }],
  });
});

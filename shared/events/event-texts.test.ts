/*
 * Checks the texts shown for an event: its prizes, labels, player count and sign-up status. Values
 * without a known label, such as the roster "house rules", are expected to come through as they
 * are.
 */
import { expect, test } from 'vitest';
import { eventChips, goingLabel, parsePrizeLines, registerButtonLabel } from './event-texts';

// A place keeps the case in which it was typed. "21st" isn't split off because the pattern knows
// 1st, 2nd and 3rd only as whole places and otherwise needs "th", so the line stays complete with
// an empty place.
test('prizes are parsed from free text', () => {
  expect(
    parsePrizeLines(
      '1st: Playmat\r\n2nd - Deck box; TOP 8 – promo pack | Thanks for coming\n\n21st: Sleeves',
    ),
  ).toEqual([
    { place: '1st', text: 'Playmat' },
    { place: '2nd', text: 'Deck box' },
    { place: 'TOP 8', text: 'promo pack' },
    { place: '', text: 'Thanks for coming' },
    { place: '', text: '21st: Sleeves' },
  ]);
  expect(parsePrizeLines(null)).toEqual([]);
});

test('the labels of an event are its games, type and format', () => {
  const format = { structure: 'swiss', roster: 'house rules' };
  expect(eventChips({ games: ['Dice Throne'], eventType: 'open-play', format })).toEqual([
    'Dice Throne',
    'Open Play',
    'Swiss',
    'house rules',
  ]);
});

test('the number of players is only limited if the event has a limit', () => {
  expect([goingLabel(3, null), goingLabel(3, 16)]).toEqual(['3 going', '3 / 16']);
});

test('a declined player can sign up again', () => {
  expect(registerButtonLabel({ status: 'declined' })).toBeNull();
  expect(registerButtonLabel({ status: 'approved' })).toBe("You're Going");
});

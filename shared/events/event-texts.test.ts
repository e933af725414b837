import { expect, test } from 'vitest';
import { eventChips, goingLabel, parsePrizeLines, registerButtonLabel } from './event-texts';

test('prizes are read out of what shops write', () => {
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

test('an event names its games, then its type and its format', () => {
  const format = { structure: 'swiss', roster: 'house rules' };
  expect(eventChips({ games: ['Dice Throne'], eventType: 'open-play', format })).toEqual([
    'Dice Throne',
    'Open Play',
    'Swiss',
    'house rules',
  ]);
});

test('a number of players is limited only where the event says so', () => {
  expect([goingLabel(3, null), goingLabel(3, 16)]).toEqual(['3 going', '3 / 16']);
});

test('who was turned down is not signed up', () => {
  expect(registerButtonLabel({ status: 'declined' })).toBeNull();
  expect(registerButtonLabel({ status: 'approved' })).toBe("You're Going");
});

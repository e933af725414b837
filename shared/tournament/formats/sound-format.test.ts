import { expect, test } from 'vitest';
import { soundFormat } from './sound-format';

test('a stored format keeps what it holds, and what is missing or mistyped is as usual', () => {
  const stored = { version: 2, preset: 'spring_cup', name: 'Ours', teamSize: 2, ban: 0, sponsor: 'Lantern' };
  expect(soundFormat({ ...stored, bring: '3', swissRounds: 5, tiebreakers: null })).toEqual({
    ...soundFormat(null),
    ...stored,
    swissRounds: 5,
  });
});

test('a format of the second version is known by its structure, too', () => {
  const stored = { preset: 'custom', structure: 'swiss', gamesPerMatch: 3, roundMinutes: 50 } as const;
  expect(soundFormat(stored)).toMatchObject(stored);
});

/*
 * Covers both halves of manual seeding: how typed texts become seeds or an error, and what happens
 * to fields typed before and during a save request.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { lateAnswer } from '#modules/kit/frame/testing/fake-host';
import { sampleTournament } from '#modules/tournament-console/testing/sample-tournament';
import { tabDesk } from '#modules/tournament-console/testing/tab-desk';
import { typedSeeds } from './seeding';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test.each([
  [{ a: '3', b: ' ' }, { a: 3 }],
  [{ a: '4' }, 'Seeds must be whole numbers from 1 to 3.'],
  [{ a: '3a' }, 'Seeds must be whole numbers from 1 to 3.'],
  [{ a: '2', b: '02' }, 'Two players cannot share a seed.'],
  [{ a: '1', gone: '9' }, 'Type a new seed on a player row first.'],
])('reads the typed seeds %j', (drafts, read) => {
  // Three of the four players still play, so 3 is the highest seed and "4" is refused. The draft
  // of the dropped player is ignored, and "1" equals the seed that player a already has, so that
  // case has nothing to save.
  const players = [
    { id: 'a', name: 'A', seed: 1 },
    { id: 'b', name: 'B' },
    { id: 'c', name: 'C' },
    { id: 'gone', name: 'D', dropped: true },
  ];
  expect(typedSeeds(sampleTournament({ players }), new Map(Object.entries(drafts)))).toEqual(read);
});

test('saves the typed seeds, and keeps those typed during the request', async () => {
  const saved = lateAnswer();
  const { enter, press, sent, find } = tabDesk('players', {}, { 'POST seed': saved.answer });
  // Only this text is part of the request; the next field is filled before the answer comes.
  await enter('#tn-seed-ann', '2');
  await press('[data-action="seed-save"]');
  await enter('#tn-seed-bo', '1');
  await saved.come({});
  expect(sent).toEqual([['POST seed', { action: 'manual', seeds: { ann: 2 } }]]);
  expect(find<HTMLInputElement>('#tn-seed-ann').value).toBe('');
  expect(find<HTMLInputElement>('#tn-seed-bo').value).toBe('1');
});

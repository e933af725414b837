/*
 * Checks the sentences of the activity feed by flattening their parts into one string. The
 * brackets make highlighting part of the comparison, so a name that loses its emphasis fails too.
 */
import { expect, test } from 'vitest';
import { activityModel } from './activity';

/** The sentence, with highlighted parts in brackets. */
function sentence(item: unknown) {
  // The optional chaining turns the null of an unknown kind into undefined, which the last rows
  // expect.
  return activityModel(item)
    ?.parts.map(({ text, strong }) => (strong ? `[${text}]` : text))
    .join('');
}

// A count that is 0 or absent reads as 1, and absent names get a general phrase. 'toString' exists
// on every plain object, so that row proves that inherited names don't count as kinds.
test.each([
  [{ kind: 'registrations_pending', count: 0 }, '[1] pending registration for [an event]'],
  [{ kind: 'registrations_pending', count: 3, eventTitle: 'Draft' }, '[3] pending registrations for [Draft]'],
  [{ kind: 'registration_new', actorName: 'Ada', eventTitle: 'Draft' }, '[Ada] registered for [Draft]'],
  [{ kind: 'checked_in', count: 2 }, '[2] players checked in to [an event]'],
  [{ kind: 'venue_request' }, '[a tournament] asked to use your shop as its venue'],
  [{ kind: 'tournament_completed', tournamentName: 'Cup' }, '[Cup] finished'],
  [{ kind: 'house_request', houseName: 'Owls' }, '[1] pending join request for [Owls]'],
  [{ kind: 'organizer_invite', tournamentName: 'Cup' }, 'You were invited to help run [Cup]'],
  [{ kind: 'toString' }, undefined],
  [null, undefined],
])('%j reads "%s"', (item, text) => {
  expect(sentence(item)).toBe(text);
});

test('an activity keeps its time', () => {
  expect(activityModel({ kind: 'checked_in', at: '2026-03-01T12:00:00Z' })).toMatchObject({
    icon: 'check',
    at: '2026-03-01T12:00:00Z',
  });
  // Without a time the field is an empty string, not undefined.
  expect(activityModel({ kind: 'checked_in' })?.at).toBe('');
});

/*
 * Checks how the profile form turns typed values into a request and which values it refuses. Most
 * cases start from one shared form, change a few fields and compare the outcome with a full
 * expected request.
 */
import { parse } from 'valibot';
import { expect, test } from 'vitest';
import { PlayerRecord } from '#shared/api/players';
import { changesOf, errorsIn, formOf, type ProfileForm } from './profile-form';

/**
 * The tag here is absent from `WHOLE`, so the tests also expect that a tag the app doesn't offer
 * is dropped.
 */
const initial = formOf(parse(PlayerRecord, { id: 'p1', displayName: 'Rolf', tags: ['gambling'] }), '12345');
/**
 * Keeps the other links, because spreading a bare `links` over the form would replace them all.
 */
const links = (changes: Partial<ProfileForm['links']>) => ({ links: { ...initial.links, ...changes } });

const WHOLE = {
  displayName: 'Rolf',
  tagline: '',
  bio: '',
  location: '',
  links: {},
  tags: [],
  bannerKey: null,
};

test('the ZIP code and the privacy settings are only sent if they were changed', () => {
  expect(changesOf(initial, initial)).toEqual(WHOLE);
  // The stored code is 12345, and this longer spelling comes down to the same five digits, so it
  // is no change.
  expect(changesOf({ ...initial, postalCode: ' 12345-6789' }, initial)).toEqual(WHOLE);
  expect(changesOf({ ...initial, postalCode: '', shareDecksCollection: true }, initial)).toEqual({
    ...WHOLE,
    postalCode: '',
    shareDecksCollection: true,
  });
});

test.each<[Partial<ProfileForm>, object]>([
  [{ postalCode: '1234' }, { postalCode: 'Enter a 5-digit US ZIP code (or ZIP+4)' }],
  [
    links({ website: 'https://rolf.example', youtube: '@rolf' }),
    {
      website: 'Website: domain only — https://rolf.example was not saved.',
      youtube: 'YouTube: handle only — @rolf was not saved.',
    },
  ],
])('%j is refused by the form', (typed, errors) => {
  expect(errorsIn({ ...initial, ...typed })).toEqual(errors);
});

// A tagline of one invisible character counts as empty, and tags are sent in a fixed order, not in
// the order of choosing.
test.each<[Partial<ProfileForm>, object]>([
  [links({ website: ' ROLF.example' }), { links: { website: 'rolf.example' } }],
  [{ tagline: '\u200B', tags: ['events', 'strategy'] }, { tags: ['strategy', 'events'] }],
])('%j is sent as %j', (typed, changes) => {
  expect(changesOf({ ...initial, ...typed }, initial)).toEqual({ ...WHOLE, ...changes });
});

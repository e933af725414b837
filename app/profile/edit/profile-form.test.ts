import { parse } from 'valibot';
import { expect, test } from 'vitest';
import { PlayerRecord } from '#shared/api/players';
import { changesOf, formOf, type ProfileForm } from './profile-form';

const initial = formOf(parse(PlayerRecord, { id: 'p1', displayName: 'Rolf', tags: ['gambling'] }), '12345');
const links = (changes: Partial<ProfileForm['links']>) => ({ links: { ...initial.links, ...changes } });

test('what stays private is sent only when it has changed', () => {
  const always = {
    displayName: 'Rolf',
    tagline: '',
    bio: '',
    location: '',
    links: {},
    tags: [],
    bannerKey: null,
  };
  expect(changesOf(initial, initial)).toEqual({ changes: always });
  expect(changesOf({ ...initial, postalCode: ' 12345-6789' }, initial)).toEqual({ changes: always });
  expect(changesOf({ ...initial, postalCode: '', shareDecksCollection: true }, initial)).toEqual({
    changes: { ...always, postalCode: '', shareDecksCollection: true },
  });
});

test.each<[Partial<ProfileForm>, object]>([
  [{ postalCode: '1234' }, { errors: { postalCode: 'Enter a 5-digit US ZIP code (or ZIP+4)' } }],
  [
    links({ website: 'https://rolf.example', youtube: '@rolf' }),
    {
      errors: {
        website: 'Website: domain only — https://rolf.example was not saved.',
        youtube: 'YouTube: handle only — @rolf was not saved.',
      },
    },
  ],
  [links({ website: ' ROLF.example' }), { changes: { links: { website: 'rolf.example' } } }],
  [
    { tagline: '\u200B', tags: ['events', 'strategy'] },
    { changes: { tagline: '', tags: ['strategy', 'events'] } },
  ],
])('%j gives %j', (typed, outcome) => {
  expect(changesOf({ ...initial, ...typed }, initial)).toMatchObject(outcome);
});

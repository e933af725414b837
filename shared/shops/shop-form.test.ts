/*
 * Runs the shop form's validation and the building of its request body on plain objects. Both
 * start from one valid form, and each case overrides a few fields, so an error that appears comes
 * from the override.
 */
import { expect, test } from 'vitest';
import { shopFormPayload, validateShopForm } from './shop-form';

/**
 * Valid as it stands. The spaces around the name are there for the payload test, which expects
 * them trimmed.
 */
const FORM = {
  name: ' The Anvil ',
  address: '1 Main St',
  city: 'Austin',
  state: 'TX',
  zipCode: '78701',
  email: 'anvil@example.com',
  categories: ['board_games'],
  games: ['Dice Throne'],
};
const HOURS = { mon: [{ open: '10:00', close: '20:00' }] };

test('an empty form has an error for each required field', () => {
  expect(validateShopForm(FORM)).toEqual({ ok: true, errors: {} });
  expect(validateShopForm(null)).toEqual({
    ok: false,
    errors: {
      name: 'Shop name is required',
      address: 'Street address is required',
      city: 'City is required',
      state: 'State is required',
      zipCode: 'Zip code is required',
      email: 'Contact email is required',
      categories: 'Pick at least one store type',
      games: 'Pick at least one game',
    },
  });
});

// Some rows fix which error wins. The long ftp address breaks two rules, but length is checked
// before the protocol. Malformed hours without a time zone give just the hours error, because a
// zone is required only once the hours are valid.
test.each([
  [{ name: '   ' }, { name: 'Shop name is required' }],
  [{ phone: 5 }, { phone: 'Phone must be text' }],
  [{ country: 'us' }, { country: 'Country must be a two-letter uppercase code' }],
  [{ country: 'USA' }, { country: 'Country must be a two-letter uppercase code' }],
  [{ zipCode: '12345678901' }, { zipCode: 'Zip code is too long' }],
  [{ website: 'ftp://anvil.example' }, { website: 'Website must be an http(s) link' }],
  [{ website: `ftp://${'a'.repeat(500)}` }, { website: 'Website is too long' }],
  [{ categories: [1] }, { categories: 'Store type must be a list of ids' }],
  [{ games: [null] }, { games: 'Games must be a list of names' }],
  [{ games: Array(51).fill('Go') }, { games: 'Games list is too long' }],
  [{ games: ['x'.repeat(81)] }, { games: 'Games list is too long' }],
  [{ timezone: 'Texas' }, { timezone: 'Time zone must be a valid IANA zone, e.g. America/Chicago' }],
  [{ hours: HOURS }, { timezone: 'Pick a time zone for your opening hours' }],
  [{ hours: { mon: 'x' } }, { hours: 'hours.mon must be an array of intervals' }],
  [{ hours: HOURS, timezone: 'America/Chicago', country: 'US', website: 'https://anvil.example' }, {}],
])('%j: %j', (values, errors) => {
  expect(validateShopForm({ ...FORM, ...values }).errors).toEqual(errors);
});

test('the request has trimmed texts, all required ones and only non-empty optional ones', () => {
  // The required email stays as an empty text while the blank phone is dropped. A week whose only
  // day is empty is sent as null.
  const values = { ...FORM, email: '', phone: ' ', country: 'us', placeId: ' p1 ', hours: { mon: [] } };
  expect(shopFormPayload(values)).toEqual({
    name: 'The Anvil',
    address: '1 Main St',
    city: 'Austin',
    state: 'TX',
    zipCode: '78701',
    email: '',
    country: 'US',
    placeId: 'p1',
    categories: ['board_games'],
    games: ['Dice Throne'],
    hours: null,
  });
  // `toMatchObject` ignores further keys, here the required texts, which are sent empty when the
  // form lacks them.
  expect(shopFormPayload({ hours: HOURS, timezone: 'America/Chicago', games: ['Go', 1] })).toMatchObject({
    hours: HOURS,
    timezone: 'America/Chicago',
    games: ['Go'],
  });
});

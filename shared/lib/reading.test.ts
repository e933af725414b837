/*
 * Runs schemas built from the helpers in `reading` on missing, mistyped and oversized data and
 * compares what comes out. `Player` has nearly every kind of field, and `DEFAULTS` is what it
 * yields when only the id is usable. Most cases build on this pair.
 */
import { expect, test } from 'vitest';
import {
  date,
  flag,
  id,
  idOrNone,
  list,
  map,
  number,
  oneOf,
  openRecord,
  optional,
  orNull,
  partOf,
  picture,
  read,
  record,
  text,
  withDefault,
} from './reading';

const Player = record({
  id,
  name: text,
  rating: withDefault(number, 1200),
  isOnline: flag,
  avatarUrl: orNull(text),
  role: oneOf(['user', 'admin'], 'user'),
  city: optional(text),
  tags: list(text),
  games: map(number),
  house: optional(record({ id, name: text })),
});

const DEFAULTS = {
  id: 'p1',
  name: '',
  rating: 1200,
  isOnline: false,
  avatarUrl: null,
  role: 'user',
  tags: [],
  games: {},
};

test.each([
  ['missing', undefined],
  ['null', null],
  ['a number', Number.POSITIVE_INFINITY],
  ['a record', { name: 'Ada' }],
  ['a list', [{}]],
])('a field that is %s gets its default', (_, value) => {
  // Each field gets the same wrong value, then a valid id is put back, because `id` has no default
  // and the whole record would fail. For the record `{ name: 'Ada' }`, `games` drops the entry
  // that isn't a number and `house` is left out for lack of an id.
  const mistyped = Object.fromEntries(Object.keys(Player.fields).map((name) => [name, value]));
  expect(read(Player, { ...mistyped, id: 'p1' }).output).toEqual(DEFAULTS);
});

test('an invalid entry is removed from its list or map, and all others stay', () => {
  const sound = { id: 'p1', tags: ['a', 5, null, 'b'], house: { name: 'without an id' } };
  expect(read(list(Player), [sound, { ...sound, id: '' }, null, [], 'p2']).output).toEqual([
    { ...DEFAULTS, tags: ['a', 'b'] },
  ]);
  // `JSON.parse` makes "__proto__" an own key. It survives as a plain entry because the map is
  // collected in an object without a prototype.
  const { output } = read(map(flag), JSON.parse('{"a":true,"b":1,"__proto__":false}'));
  expect(Object.entries(output as object)).toEqual([
    ['a', true],
    ['__proto__', false],
  ]);
  expect(output).not.toHaveProperty('constructor');
});

// The list, the map and the text carry defaults, but `read` doesn't apply them at the top level;
// only a record does so for its fields.
test.each([
  ['a list', list(Player), { error: 'none' }],
  ['a map', map(flag), []],
  ['a record', record({ name: text }), []],
  ['a record without its id', Player, { name: 'Ada' }],
  ['a text', text, 5],
])("%s can't be read from a value of another type", (_, schema, value) => {
  expect(read(schema, value).success).toBe(false);
});

test('very long lists and texts are cut', () => {
  const { output } = read(list(text), Array(200_000).fill('x'.repeat(100_000)));
  expect(output).toHaveLength(10_000);
  expect(output).toContain('x'.repeat(20_000));
  // 50,022 characters: above the limit for texts but below the 200,000 for pictures. Five copies
  // exceed that too, so the field becomes "".
  const address = `data:image/png;base64,${'A'.repeat(50_000)}`;
  expect(read(text, address).output).toHaveLength(20_000);
  expect(read(picture, address).output).toBe(address);
  expect(read(record({ picture }), { picture: address.repeat(5) }).output).toEqual({ picture: '' });
});

test('ids and dates may be sent as numbers', () => {
  const sent = { id: 7, shopId: {}, at: Date.UTC(2027, 0, 2) };
  const { output } = read(record({ id, shopId: idOrNone, at: date }), sent);
  expect(output).toEqual({ id: '7', shopId: '', at: '2027-01-02T00:00:00.000Z' });
});

test('unknown fields are only kept by openRecord', () => {
  const sent = { id: 'p1', level: 3, look: { frame: 'gold' }, name: null };
  expect(read(record({ id, name: text }), sent).output).toEqual({ id: 'p1', name: '' });
  expect(read(openRecord({ id, name: text }), sent).output).toEqual({ ...sent, name: '' });
});

test('partOf contains only the fields that were sent', () => {
  const Part = partOf(Player);
  // Null becomes the field's default, so `tags` is emptied; `id` has none and is left out, as is
  // the mistyped `isOnline`.
  const sent = { id: null, name: 'Ada', avatarUrl: null, tags: null, isOnline: 'yes', rank: 3 };
  expect(read(Part, sent).output).toEqual({ name: 'Ada', avatarUrl: null, tags: [] });
  expect(read(partOf(openRecord({ id, name: text })), { rank: 3 }).output).toEqual({ rank: 3 });
  expect([undefined, null, [], ''].map((body) => read(Part, body).output)).toEqual([{}, {}, {}, {}]);
});

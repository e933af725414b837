import { expect, test } from 'vitest';
import {
  flag,
  id,
  list,
  map,
  number,
  oneOf,
  optional,
  orNull,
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
])('a field that is %s takes its default', (_, value) => {
  const mistyped = Object.fromEntries(Object.keys(Player.fields).map((name) => [name, value]));
  expect(read(Player, { ...mistyped, id: 'p1' }).output).toEqual(DEFAULTS);
});

test('a broken entry is left out, and nothing else of its list or map', () => {
  const sound = { id: 'p1', tags: ['a', 5, null, 'b'], house: { name: 'without an id' } };
  expect(read(list(Player), [sound, { ...sound, id: '' }, null, [], 'p2']).output).toEqual([
    { ...DEFAULTS, tags: ['a', 'b'] },
  ]);
  const { output } = read(map(flag), JSON.parse('{"a":true,"b":1,"__proto__":false}'));
  expect(Object.entries(output as object)).toEqual([
    ['a', true],
    ['__proto__', false],
  ]);
  expect(output).not.toHaveProperty('constructor');
});

test.each([
  ['a list', list(Player), { error: 'none' }],
  ['a map', map(flag), []],
  ['a record', record({ name: text }), []],
  ['a record without its id', Player, { name: 'Ada' }],
  ['a text', text, 5],
])('%s that is broken as a whole has no default', (_, schema, value) => {
  expect(read(schema, value).success).toBe(false);
});

test('more than a page can draw is cut', () => {
  const { output } = read(list(text), Array(200_000).fill('x'.repeat(100_000)));
  expect(output).toHaveLength(10_000);
  expect(output).toContain('x'.repeat(20_000));
  const address = `data:image/png;base64,${'A'.repeat(50_000)}`;
  expect(read(text, address).output).toHaveLength(20_000);
  expect(read(picture, address).output).toBe(address);
  expect(read(record({ picture }), { picture: address.repeat(5) }).output).toEqual({ picture: '' });
});

import { expect, test, vi } from 'vitest';
import { gameDisplayName, officialSiteUrl } from './game-lookups';

vi.mock('#shared/games/catalog', async (original) => {
  const catalog = await original<typeof import('#shared/games/catalog')>();
  const { KAPOW, MTG } = catalog.TABLE;
  const TABLE = {
    ...catalog.TABLE,
    KAPOW: { ...KAPOW, officialUrl: 'http://kapow.example' },
    MTG: { ...MTG, officialUrl: 'https://magic.example/en' },
  };
  return { ...catalog, TABLE };
});

test.each([
  ['MTG', 'https://magic.example/en'],
  ['KAPOW', null],
  ['OTHER', null],
  ['CHESS', null],
  ['toString', null],
])('the official site of %s is %s', (gameType, url) => {
  expect(officialSiteUrl(gameType)).toBe(url);
});

test('a game without a name is called by its key', () => {
  expect(['MTG', 'CHESS'].map(gameDisplayName)).toEqual(['Magic: The Gathering', 'CHESS']);
});

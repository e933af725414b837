/*
 * Checks the colour for free-form rarity texts and the set line for incomplete cards.
 */
import { expect, test } from 'vitest';
import { cardSetLine, rarityColor } from './card-footer';

// "Rare Holo" is no key and gets its colour through the "rare" it contains; "promo" contains no
// key.
test.each([
  ['Uncommon', '#43A047'],
  ['ultra rare', '#AB47BC'],
  ['Rare Holo', '#1E88E5'],
  ['Special Illustration Rare', '#F06292'],
  ['promo', '#78909C'],
  [null, '#78909C'],
])('the rarity %j has the colour %s', (rarity, color) => {
  expect(rarityColor(rarity)).toBe(color);
});

test.each([
  [{ set: 'Base Set', number: 4 }, 'Base Set · 4'],
  [{ set: 'ALL', number: '12' }, '12'],
  [{ set: 'Allies' }, 'Allies'],
  [undefined, ''],
])('%j has the set line "%s"', (card, line) => {
  expect(cardSetLine(card)).toBe(line);
});

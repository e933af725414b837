/*
 * Checks how the game, the card's type and its stated orientation combine into one layout, and
 * which stat pills repeat a corner.
 */
import { expect, test } from 'vitest';
import { cardLayout, layoutHasField } from './card-layout';

const upright = { orientation: 'portrait', ratio: 63 / 88 };
const lying = { orientation: 'landscape', ratio: 88 / 63 };

// A portrait location keeps its variant name but not the variant's art share. The song has no
// override and is landscape only because the card says so.
test.each([
  ['LORCANA', { type: 'Location' }, { ...lying, variant: 'location', artShare: 0.4 }],
  [
    'LORCANA',
    { type: 'Location', orientation: 'portrait' },
    { ...upright, variant: 'location', artShare: 0.42 },
  ],
  ['LORCANA', { type: 'Song', orientation: 'landscape' }, { ...lying, variant: '', artShare: 0.42 }],
  ['ONE_PIECE_TCG', { type: 'EVENT' }, { orientation: 'portrait', variant: 'event-stage', artShare: 0.4 }],
  ['pokemon', { type: 'Trainer' }, { regions: ['top', 'art', 'typeblock', 'text', 'foot'], artShare: 0.38 }],
  ['DICE_THRONE', null, { ...upright, gameKey: 'generic', variant: '' }],
])('the layout of %s for %j', (game, card, layout) => {
  expect(cardLayout(card, game)).toMatchObject(layout);
});

test('layoutHasField is true for pills that repeat a corner', () => {
  const kinds = ['cost', 'energy', 'power', 'counter', 'name'];
  // "name" is never reported, not even for Yu-Gi-Oh! with its name in a corner, because no pill
  // kind maps to that field.
  const shownBy = (game: string) => kinds.filter((kind) => layoutHasField(cardLayout({}, game), kind));
  expect(shownBy('ONE_PIECE_TCG')).toEqual(['cost', 'energy', 'power']);
  expect(shownBy('RIFTBOUND')).toEqual(['cost', 'energy']);
  expect(shownBy('YU_GI_OH')).toEqual([]);
});

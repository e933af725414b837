/*
 * Compares complete frames, so an empty text must be missing from `lines` and not appear as "".
 */
import { expect, test } from 'vitest';
import { cardFrame } from './card-frame';

// The spell card ignores its attribute LIGHT and takes its colour from the keyword "spell".
// "Fire/Water" is split and the first part with a colour wins. Where no identity has a colour, as
// with "amber" here, the type decides alone.
test.each([
  [
    'MTG',
    { name: ' Test Card ', colors: ['W', 'U'], type: 'Creature', text: 'Rules.' },
    { frameColor: '#F8E7B9', label: 'Creature', lines: ['Test Card', 'White · Creature', 'Rules.'] },
  ],
  [
    'MTG',
    { colors: [], type: 'Artifact' },
    { frameColor: '#5C677A', label: 'Artifact', lines: ['Artifact'] },
  ],
  [
    'YU_GI_OH',
    { attribute: 'LIGHT', type: 'Spell Card' },
    { frameColor: '#2FA39A', label: 'Spell Card', lines: ['Spell Card'] },
  ],
  ['POKEMON_TCG', { color: 'Fire/Water' }, { frameColor: '#F4511E', label: 'Fire', lines: ['Fire'] }],
  ['LORCANA', { ink: 'amber', type: 'Item' }, { frameColor: '#A89070', label: 'Item', lines: ['Item'] }],
  ['YU_GI_OH', { attribute: 'DIVINE' }, { frameColor: '#C9A227', label: 'Divine', lines: ['Divine'] }],
  ['OTHER', null, { frameColor: '#5C677A', label: '', lines: [] }],
])('the frame of a %s card has the colour of its identity or type', (gameType, card, frame) => {
  expect(cardFrame(card, gameType)).toEqual(frame);
});

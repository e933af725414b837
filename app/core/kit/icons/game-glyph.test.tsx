/*
 * Renders the emblem of a game to static markup and looks for one fragment per case. The stroke
 * width tells which drawing was chosen: 2.5 belongs to the detailed one and 4 to the simplified
 * one.
 */
import { renderToStaticMarkup } from 'react-dom/server';
import { expect, test } from 'vitest';
import { GameGlyph } from './game-glyph';

test.each([
  ['a stack is detailed', { gameType: 'DICE_THRONE' }, 'stroke-width="2.5"'],
  ['a row is compact', { gameType: 'DICE_THRONE', layout: 'row' }, 'stroke-width="4"'],
  ['a row may be detailed', { gameType: 'DICE_THRONE', layout: 'row', small: false }, 'stroke-width="2.5"'],
  ['some games have one drawing', { gameType: 'LORCANA', layout: 'row' }, 'stroke-width="2.5"'],
  ['names are short', { gameType: 'MTG' }, '>Magic</span>'],
  ['names may be full', { gameType: 'MTG', name: 'label' }, '>Magic: The Gathering</span>'],
  [
    'an emblem alone has a name',
    { gameType: 'MTG', name: 'none' },
    'role="img" aria-label="Magic: The Gathering"',
  ],
] as const)('%s', (_, props, markup) => {
  expect(renderToStaticMarkup(<GameGlyph {...props} />)).toContain(markup);
});

// `toString` is inherited by plain objects, so this case would find a value if the catalog were
// read without a check for own keys.
test.each(['CHESS', 'toString'])('%j is not a game and renders nothing', (gameType) => {
  expect(renderToStaticMarkup(<GameGlyph gameType={gameType} />)).toBe('');
});

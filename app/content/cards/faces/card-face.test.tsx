/*
 * Renders card faces and compares the text of single regions, found by class name, or of symbols,
 * found by their accessible label. The tables cover the corner fields, figures and stars of
 * several games. The other tests follow what changes after the first rendering, such as turning a
 * leader or switching the variant, and check the credit and the colour legend.
 */
import { expect, test } from 'vitest';
import type { TcgCard } from '#shared/api/cards';
import type { GameType } from '#shared/games/game-types';
import { press } from '../../../core/testing/controls';
import { render } from '../../../core/testing/render';
import { cardColourLegendEntries } from './card-colour-legend';
import { CardCredit } from './card-credit';
import { CardFace } from './card-face';

/**
 * Supplies the required fields, so that a test names just the ones it is about. Later fields win
 * over these defaults.
 */
const card = (fields: Partial<TcgCard>): TcgCard => ({
  id: 'c',
  name: 'Goose',
  set: 'MAR',
  image: '',
  ...fields,
});

/**
 * Gives undefined if no symbol has this label, which the tests use to check that something is
 * absent.
 */
const named = (host: HTMLElement, name: string) =>
  host.querySelector(`[role="img"][aria-label="${name}"]`)?.textContent;

/** The text of a region of the card. */
const band = (host: HTMLElement, name: string) => host.querySelector(`.qlmr-cardface__${name}`)?.textContent;

// The expected texts have no gaps between elements: "Life5PWR5000" is the label "Life", the cost
// 5, the label "PWR" and the power 5000. Rows with a cost, power or attack of 0 make sure that
// zero isn't taken for a missing value.
test.each<[GameType, Partial<TcgCard>, string, string]>([
  ['ONE_PIECE_TCG', { type: 'Leader', cost: 5, power: 5000, counter: 1000 }, 'top', 'Life5PWR5000'],
  ['ONE_PIECE_TCG', { type: 'Character', cost: 0, power: 5000, counter: 1000 }, 'top', 'DON!!0PWR5000'],
  ['ONE_PIECE_TCG', { type: 'Character', cost: 3, power: 5000, counter: 1000 }, 'stats', 'Counter1000'],
  ['MTG', { cost: '{2}{W/U}', power: 0, toughness: 4 }, 'top', 'Goose2W'],
  ['MTG', { power: '*', toughness: '1+*' }, 'stats', 'P/T*/1+*'],
  ['YU_GI_OH', { type: 'Effect Monster', level: 4, atk: 0, def: '?' }, 'stats', 'ATK0DEF?'],
  ['YU_GI_OH', { type: 'Spell Card', attribute: 'SPELL' }, 'top', 'GooseSPELL'],
  ['STAR_WARS_UNLIMITED', { type: 'Unit', power: 0, hp: 3 }, 'stats', 'Power 0HP 3'],
  [
    'POKEMON_TCG',
    { stage: 'Stage 1', evolvesFrom: 'Gosling', hp: 90 },
    'top',
    'GooseStage 1 · Evolves from GoslingHP90',
  ],
  ['LORCANA', { set: 'ALL', number: 7, rarity: 'Rare' }, 'foot', '7 · Rare'],
  ['LORCANA', { artist: 'Ada' }, 'foot', 'MARArt: Ada'],
  ['DICE_THRONE', { attribute: 'ICE', level: 2 }, 'stats', 'ICELv 2'],
])('for a %s card with %j the region %s contains %j', (gameType, fields, place, text) => {
  const { host } = render(<CardFace card={card(fields)} gameType={gameType} />);
  expect(band(host, place)).toBe(text);
});

test.each([
  [15, 13],
  ['4', 4],
  [undefined, undefined],
  ['', undefined],
])('a card with the level %j has %j stars', (level, stars) => {
  const { host } = render(<CardFace card={card({ level })} gameType="YU_GI_OH" />);
  // The label keeps the real level while the stars stop at 13, so level 15 is found as "Level 15"
  // with 13 stars. One star is one character, so the length is their number. Without a level there
  // is no such element, and the result is undefined.
  expect(named(host, `Level ${level}`)?.length).toBe(stars);
});

test('lore is shown as up to six pips, with the real value for screen readers', () => {
  const { host } = render(<CardFace card={card({ lore: 8 })} gameType="LORCANA" />);
  expect(named(host, '8')).toBe('◆◆◆◆◆◆');
});

test('a leader card can be turned over, and the next card starts with its front', async () => {
  const leader = (id: string) =>
    card({
      id,
      type: 'Leader',
      unique: true,
      back: { ...card({}), type: 'Leader Unit', subtitle: 'Out', power: 4, hp: 6, text: '', epicAction: '' },
    });
  const { host, redraw } = render(
    <CardFace card={leader('a')} gameType="STAR_WARS_UNLIMITED" variant="full" />,
  );
  expect(band(host, 'typeblock')).toBe('Leader');
  await press('Deployed');
  expect(band(host, 'typeblock')).toBe('Leader Unit');
  // The first redraw happens while the back is shown, so "b" must not inherit that side. Going
  // back to "a" shows that its turned state wasn't remembered either.
  for (const id of ['b', 'a']) {
    redraw(<CardFace card={leader(id)} gameType="STAR_WARS_UNLIMITED" variant="full" />);
    expect(band(host, 'typeblock')).toBe('Leader');
  }
});

test('attacks and weaknesses are only shown in the large variant', () => {
  const creature = card({
    text: 'Honk 30',
    attacks: [{ cost: ['Water'], name: 'Honk', damage: 30, text: 'Discard a {W} Energy.' }],
    weaknesses: [{ type: 'Lightning', value: '×2' }],
  });
  const { host, redraw } = render(<CardFace card={creature} gameType="POKEMON_TCG" />);
  // The tile shows the plain text of the card and has no strip at all, hence undefined.
  expect([band(host, 'text'), band(host, 'strip')]).toEqual(['Honk 30', undefined]);
  redraw(<CardFace card={creature} gameType="POKEMON_TCG" variant="full" />);
  // The large variant builds its text from the attack instead: the letter of the cost, the name,
  // the damage, then the text with {W} drawn as the letter W.
  expect([band(host, 'text'), band(host, 'strip')]).toEqual(['WHonk30Discard a W Energy.', 'Weak L ×2']);
});

test('the credit is left out if there is nobody to name', () => {
  expect(render(<CardCredit gameType="" />).host.innerHTML).toBe('');
  expect(render(<CardCredit artist="Ada" gameType="" />).host.textContent).toBe('Illustrated by Ada');
});

test('the legend lists the colours of each game', () => {
  expect(cardColourLegendEntries('mtg').map(({ label }) => label)).toEqual([
    'White',
    'Blue',
    'Black',
    'Red',
    'Green',
  ]);
  expect(cardColourLegendEntries('yugioh')[0]?.label).toBe('Light');
  // A slug that belongs to no game gives an empty legend.
  expect(cardColourLegendEntries('chess')).toEqual([]);
});

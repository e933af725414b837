/*
 * Runs the whole matchup page with heroes put straight into the store and works it through its
 * buttons. The heroes must be in the store before the page is opened, so that it counts as loaded
 * and shows the picks at once. Many expectations compare the text of a whole element, in which the
 * texts of its children follow each other without spaces.
 */
import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { beforeEach, expect, test } from 'vitest';
import { press } from '../../../core/testing/controls';
import { render } from '../../../core/testing/render';
import { showHeroes } from '../../heroes/testing/heroes';
import { MatchupAnalysisPage } from './matchup-analysis-page';

const ability = (name: string) => ({ slot: 1, name, type: 'offensive', effects: ['Deal 4 dmg', 'Draw 1'] });
const NINJA = {
  id: 'ninja',
  name: 'Ninja',
  archetype: 'Slow Burn',
  startingHealth: 50,
  diceFaces: [{ number: 1, symbol: 'knife' }],
  abilities: [ability('Stab'), ability('Vanish')],
  ultimate: { name: 'Last Night', activation: [{ count: 5, symbol: 'moon' }], effects: ['Deal 12 dmg'] },
  matchup_overview: { Barbarian: 'Run in circles.' },
};
/**
 * Has one ability less than the ninja and no notes on opponents, so its advice must come from the
 * strategy data.
 */
const BARBARIAN = {
  ...NINJA,
  id: 'barbarian',
  name: 'Barbarian',
  abilities: [ability('Smash')],
  matchup_overview: {},
};
/**
 * Has no archetype, dice, abilities or name for its ultimate, so the defaults of the format are
 * tested. Its activation is a text instead of dice.
 */
const STRANGER = {
  id: 'stranger',
  name: 'Stranger',
  startingHealth: 60,
  ultimate: { activation: 'Any five' },
};

function open() {
  const { host } = render(
    <MemoryRouter>
      <MatchupAnalysisPage />
    </MemoryRouter>,
  );
  const textsOf = (selector: string) =>
    [...host.querySelectorAll(selector)].map(({ textContent }) => textContent);
  return { host, textsOf };
}

async function choose(side: 'A' | 'B', name: string) {
  await press(`Select Character ${side}`);
  await press(name);
}

// Forgets the recent pairs, so that no test sees those of another.
beforeEach(() => localStorage.clear());

test('two heroes are compared, and the pair is remembered', async () => {
  showHeroes([NINJA, BARBARIAN], { barbarian: { matchups: { strong: 'Doors.', weak: 'Stairs.' } } });
  const { host, textsOf } = open();
  expect(host.textContent).toContain('No recent matchups yet.');
  await choose('A', 'NinjaSeason 1');
  await press('Select Character B');
  const taken = [...host.querySelectorAll<HTMLButtonElement>('.qlmr-hero-picker__hero')].filter(
    (tile) => tile.disabled,
  );
  // The hero on side A can't be picked for side B as well.
  expect(taken.map(({ textContent }) => textContent)).toEqual(['NinjaSeason 1']);
  await press('BarbarianSeason 1');

  expect(host.textContent).not.toContain('Archetype Dynamic');
  // The first text is the label, 50 for side A, 50 for side B and "vs".
  expect(textsOf('.qlmr-stat-compare')).toEqual([
    'Starting HP5050vs',
    'Difficulty2/6Easy1/6Easyvs',
    'ArchetypeSlow BurnSlow Burnvs',
  ]);
  // The ninja has a note on the Barbarian. The barbarian has neither a note nor general advice, so
  // its strengths and weaknesses are listed.
  expect(textsOf('.qlmr-advice')).toEqual([
    'Ninjavs BarbarianRun in circles.',
    'Barbarianvs NinjaStrengths Doors.Weaknesses Stairs.',
  ]);
  const smash = 'SmashoffensiveDeal 4 dmg, Draw 1';
  const ultimate = 'Last Nightultimate5x moonDeal 12 dmg';
  // Each row reads side A, slot, side B. In the first one, "Draw 11" is the effect "Draw 1"
  // followed by slot 1, and the second ends with slot 2 because the barbarian has no second
  // ability.
  expect(textsOf('.qlmr-ability-rows__row')).toEqual([
    `StaboffensiveDeal 4 dmg, Draw 11${smash}`,
    'VanishoffensiveDeal 4 dmg, Draw 12',
    `${ultimate}U${ultimate}`,
  ]);

  await press('Swap');
  expect(textsOf('h2')).toEqual(expect.arrayContaining(['Barbarian', 'Ninja']));
  await press('Change character: Ninja');
  // Removing the ninja ends the comparison and brings the lists back. The recent pairs come last,
  // and the swap has recorded the Barbarian first.
  expect(textsOf('.qlmr-pair').at(-1)).toBe('BarbarianNinjaVS');
});

test('a hero without a set, archetype or difficulty can be compared, too', async () => {
  // The ninja has no note on the Stranger, so the general advice is shown, and it hides the
  // strengths.
  showHeroes([NINJA, STRANGER], { ninja: { matchups: { strong: 'Doors.', general: 'Be quick.' } } });
  const { host, textsOf } = open();
  await choose('A', 'Stranger');
  await choose('B', 'NinjaSeason 1');
  expect(textsOf('.qlmr-stat-compare')).toEqual([
    'Starting HP6050vs',
    'Difficulty?/6Unknown2/6Easyvs',
    'ArchetypeUnknownSlow Burnvs',
  ]);
  expect(textsOf('.qlmr-advice')).toEqual([
    'Strangervs NinjaNo specific matchup data available for this pairing yet.',
    'Ninjavs StrangerBe quick.',
  ]);
  expect(host.textContent).toContain('Stranger has no ability list here.');
});

test('without the pack, popular pairs and a link to install it are shown', async () => {
  showHeroes([]);
  const { host, textsOf } = open();
  // The store is empty, so the popular pair can't be compared. It is recorded all the same, which
  // makes 8 popular pairs and 1 recent one.
  await act(async () => host.querySelector<HTMLElement>('.qlmr-pair')?.click());
  expect(textsOf('.qlmr-pair')).toHaveLength(8 + 1);
  expect(host.querySelector('a')?.getAttribute('href')).toBe('/game-library');
});

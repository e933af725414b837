/*
 * Runs the comparison page in a memory router with made-up heroes and reads the result from the
 * rendered text. The codex and library routes are plain strings, so arriving there shows as the
 * entire text of the page. The tests cover the redirect, the comparison itself and the page
 * without heroes.
 */
import { act } from 'react';
import { MemoryRouter, Route, Routes } from 'react-router';
import { afterEach, expect, test, vi } from 'vitest';
import { press } from '../../../core/testing/controls';
import { render } from '../../../core/testing/render';
import { showHeroes } from '../../heroes/testing/heroes';
import { usePackStore } from '../../packs/pack-store';
import { SquareUpPage } from './square-up-page';

/**
 * The three abilities differ on purpose: one has dice and damage, one has dice only, and one has
 * no requirement and a type without a colour of its own.
 */
const BRAWLER = {
  id: 'brawler',
  name: 'Brawler',
  abilities: [
    {
      slot: 1,
      name: 'Jab',
      type: 'offensive',
      activationRequirements: [
        {
          dice: [
            { count: 3, symbol: 'fist' },
            { count: 1, symbol: 'boot' },
          ],
          damage: 4,
        },
      ],
    },
    {
      slot: 2,
      name: 'Duck',
      type: 'defensive',
      activationRequirements: [{ dice: [{ count: 2, symbol: 'boot' }] }],
    },
    { slot: 3, name: 'Grin', type: 'smug' },
  ],
  ultimate: { name: 'Knock-out' },
};

/**
 * "JAB" differs in case from the hero's "Jab", offense is above the five cells of a bar, and there
 * is no weak matchup. Each of these is checked below.
 */
const ADVICE = {
  archetype: 'All-In',
  ratings: { offense: 7, defense: 2 },
  abilities: [{ name: 'JAB', prob: '71%', description: 'Jab first.' }],
  matchups: { strong: 'Anybody slow.' },
  counterPlay: ['Stay away.', 'Far away.'],
};

// The stubbed bridge and the pack store outlive a test, so both are reset to keep the next one
// independent.
afterEach(() => {
  vi.unstubAllGlobals();
  usePackStore.setState({ installedPacks: new Map() });
});

async function open() {
  const { host } = render(
    <MemoryRouter initialEntries={['/square-up']}>
      <Routes>
        <Route path="/square-up" element={<SquareUpPage />} />
        <Route path="/encyclopedia" element="The codex" />
        <Route path="/game-library" element="The library" />
      </Routes>
    </MemoryRouter>,
  );
  // Lets the promises started while mounting settle, so the page is past its loading when it is
  // returned.
  await act(async () => {});
  return host;
}

async function chooseOnBothSides(host: HTMLElement, names: readonly string[]) {
  // Pairs the sections with the names in document order: the first name goes to the first section.
  for (const [index, side] of [...host.querySelectorAll('section')].entries()) {
    // The whole text of the button has to equal the name. If none does, nothing is clicked, and
    // the expectations that follow reveal it.
    const tile = [...side.querySelectorAll('button')].find(({ textContent }) => textContent === names[index]);
    await act(async () => tile?.click());
  }
}

test('on a desktop without the hero pack, the page redirects to the codex', async () => {
  // A bridge that lists no installed packs stands for the desktop without the hero pack.
  vi.stubGlobal('desktopBridge', { packs: { listInstalled: async () => [] } });
  expect((await open()).textContent).toBe('The codex');
});

test('a hero can be compared with any other and with themselves', async () => {
  // Only the brawler gets strategy data; the ghost has neither advice nor abilities.
  showHeroes([BRAWLER, { id: 'ghost', name: 'Ghost' }], { brawler: ADVICE });
  const host = await open();
  expect(host.textContent).toContain('Select two characters above');

  await chooseOnBothSides(host, ['Brawler', 'Brawler']);
  // Per side, offense 7 fills five cells, defense 2 fills two and the missing ratings none, which
  // makes 14 in total.
  expect(host.querySelectorAll('.is-filled')).toHaveLength(2 * (5 + 2));
  // The first four cards are those of side a: three abilities and the ultimate. textContent joins
  // the parts of a card without spaces.
  const abilities = [...host.querySelectorAll('article')].slice(0, 4).map(({ textContent }) => textContent);
  expect(abilities).toEqual([
    'offensiveJab71%3x fist + 1x boot → 4 dmgJab first.',
    'defensiveDuck2x boot',
    'smugGrin',
    'ultimateKnock-out',
  ]);
  // The title of side b's panel follows directly after the strong line, which shows that no weak
  // line was rendered.
  expect(host.textContent).toContain('Brawler MatchupsStrong: Anybody slow.Brawler Matchups');
  expect(host.textContent).toContain('How to Counter BrawlerStay away.Far away.');

  await chooseOnBothSides(host, ['Ghost', 'Ghost']);
  expect(host.textContent).toContain('Ghost has no ability list here. Its rules are on Scrollwick.');
  // Choosing the ghost on both sides has to remove the panels of the previous comparison that need
  // strategy data.
  expect(host.textContent).not.toMatch(/Ratings|Matchups|Counter/);
});

test('if the pack contains no heroes, there is a link to install one', async () => {
  showHeroes([]);
  const host = await open();
  await press('Install a game pack');
  expect(host.textContent).toBe('The library');
});

/*
 * Plays effects through the real queue store and checks what `VfxLayer` puts into the document.
 * Time is faked: `play` enqueues an event and `pass` moves the clock. An ending has two stages,
 * seen through `queued` and `effects`: the event leaves the queue first, and its element stays 300
 * ms longer to fade out.
 */
import { act } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { render } from '../../core/testing/render';
import { useVfxQueue } from '../session/vfx-queue';
import { starburstPoints } from './starburst-points';
import { VfxLayer } from './vfx-layer';

// The store outlives a test, so events left in it would be drawn in the next one.
beforeEach(() => {
  vi.useFakeTimers();
  useVfxQueue.getState().clear();
});

const play = (type: string, data = {}) => act(() => useVfxQueue.getState().enqueue({ type, data }));
const pass = (milliseconds: number) => act(() => vi.advanceTimersByTime(milliseconds));
/**
 * Searches the whole document because the layer is a portal into `body`. Elements that are fading
 * out still count.
 */
const effects = () => [...document.querySelectorAll<HTMLElement>('.qlmr-vfx__effect')];
const queued = () => useVfxQueue.getState().queue.map(({ type }) => type);

// The ability ends at 1500 ms and the damage at 2200. The heal starts at 1000 and ends at 2800,
// after 1800 of its own. The burst leaves the document at 2500: 2200 plus 300 for the fade.
test('effects play at the same time, each for its own lifetime, and fade out', () => {
  render(<VfxLayer />);
  play('damage', { word: 'POW' });
  play('ability');
  expect(effects()).toHaveLength(2);
  pass(1000);
  play('heal');
  pass(499);
  expect(queued()).toEqual(['damage', 'ability', 'heal']);
  pass(1);
  expect(queued()).toEqual(['damage', 'heal']);
  pass(700);
  expect(queued()).toEqual(['heal']);
  const [burst] = effects();
  expect(burst?.className).toContain('is-leaving');
  pass(300);
  expect(burst?.isConnected).toBe(false);
  pass(300);
  expect(queued()).toEqual([]);
  pass(300);
  expect(effects()).toEqual([]);
});

const HUGE = 'A'.repeat(100);

// Columns: type, data, expected text, expected `--color`. Malformed values must fall back instead
// of breaking the effect: the string '9' counts as 0, 1e300 is capped at 9999, and names inherited
// by objects, such as 'toString', give the default colour. Markup in a word stays text.
test.each([
  ['damage', { amount: 7, word: 'POW!', damageType: 'pure' }, 'POW!7', '#ffffff'],
  ['damage', { amount: 3, word: 'POISON', damageType: 'ultimate' }, 'POISON!3', '#a855f7'],
  ['damage', { word: 'DMG', damageType: 'counter' }, 'DMG!0', '#ff3da6'],
  ['damage', { amount: '9', word: '<img src=x>', damageType: 'toString' }, '<img src=x>!0', '#ff3da6'],
  ['damage', { amount: 1e300, word: HUGE }, `${'A'.repeat(16)}!9999`, '#ff3da6'],
  ['heal', { amount: 4, healColor: 'pink' }, '+4', 'rgb(244, 114, 182)'],
  ['heal', { amount: Number.NaN, healColor: 'constructor' }, '+0', 'rgb(34, 197, 94)'],
  ['phase', { phase: 'MAIN_PHASE_1' }, 'MAIN PHASE 1', '#3b82f6'],
  ['phase', { phase: 'LAST_WORDS' }, 'LAST WORDS', '#00b8cc'],
  ['phase', {}, '', '#00b8cc'],
  ['ability', { abilityName: 'Smite', characterName: 'Paladin' }, 'PaladinSmite', ''],
  ['ability', { abilityName: { name: 'Smite' }, characterName: ['Paladin'] }, 'Ability', ''],
])('%s with %o', (type, data, text, color) => {
  render(<VfxLayer />);
  play(type, data);
  const [effect] = effects();
  expect(effect?.textContent).toBe(text);
  expect(effect?.style.getPropertyValue('--color')).toBe(color);
  expect(effect?.querySelector('img')).toBeNull();
});

test('a damage burst without a word picks a random one and keeps it across renders', () => {
  render(<VfxLayer />);
  play('damage');
  const drawn = effects()[0]?.textContent;
  expect(drawn).toMatch(/^(POW|BAM|WHAM|CRACK|BOOM)!0$/);
  // Fixes the next draw to a value meant to give a different word, so a burst that drew again on
  // the re-render would be noticed.
  const random = vi.spyOn(Math, 'random').mockReturnValue(drawn === 'POW!0' ? 0.99 : 0);
  play('phase');
  random.mockRestore();
  expect(effects()[0]?.textContent).toBe(drawn);
});

// `EFFECTS` has no 'elimination', so those events draw nothing and no component dequeues them. The
// fade needs a `pass` of its own, because its timer starts only once React has rendered the
// shortened queue.
test('a flood of effects is limited, and later effects play again', () => {
  render(<VfxLayer />);
  for (let sent = 0; sent < 100; sent++) play(sent % 2 ? 'elimination' : 'heal');
  expect(effects().length).toBeLessThan(20);
  pass(5000);
  pass(300);
  play('heal');
  expect(effects()).toEqual([]);
  pass(10_000);
  pass(300);
  play('phase', { phase: 'UPKEEP' });
  expect(queued()).toEqual(['phase']);
  expect(effects().map((effect) => effect.textContent)).toEqual(['UPKEEP']);
});

// Two points give four vertices, 90° apart and alternating between radius 90 and 50. Rounding
// removes the tiny errors of `Math.cos` and `Math.sin`.
test('the points of a star start at the top and go clockwise', () => {
  const vertices = starburstPoints(100, 100, 90, 50, 2).split(' ');
  const rounded = vertices.map((vertex) => vertex.split(',').map((length) => Math.round(Number(length))));
  expect(rounded).toEqual([
    [100, 10],
    [150, 100],
    [100, 190],
    [50, 100],
  ]);
});

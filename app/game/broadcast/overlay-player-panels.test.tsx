/*
 * Renders the overlay with made-up players and compares its text, portraits, health bars and clock
 * with what viewers should see. The preferences store is shared by all tests, so each one first
 * selects the elements it needs, and the overlay is switched on again before each test.
 */
import { act } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { BroadcastState } from '#shared/bridge/protocol';
import { OverlayWidget } from '#shared/broadcast/overlay-widgets';
import { render } from '../../core/testing/render';
import { OverlayPlayerPanels } from './overlay-player-panels';
import { useOverlayPrefsStore } from './overlay-prefs-store';

/**
 * One player with plain values; `part` overrides single fields for edge cases.
 */
const seat = (id: string, part = {}) => ({
  id,
  name: id.toUpperCase(),
  characterId: 'moon-elf',
  health: 30,
  maxHealth: 50,
  cp: 2,
  statusEffects: [],
  ...part,
});
const match = (...players: BroadcastState['players']) => ({
  players,
  currentPhase: 'OFFENSIVE_ROLL',
  turnNumber: 4,
  activePlayerIndex: 0,
});

/**
 * Relies on the custom preset starting without elements: toggling one that is already visible
 * would hide it.
 */
const show = (...elements: OverlayWidget[]) => {
  useOverlayPrefsStore.getState().applyPreset('custom');
  for (const element of elements) useOverlayPrefsStore.getState().toggleElement(element);
};
const draw = (state: BroadcastState | null, roomCode?: string) => {
  const { host, redraw } = render(<OverlayPlayerPanels {...{ state, roomCode }} />);
  return {
    host,
    text: () => host.textContent,
    // Renders into the same tree, so component state such as the start of the clock survives
    // unless the room code changes. The room stays the first one unless another is given.
    show: (next: BroadcastState | null, nextRoom = roomCode) =>
      redraw(<OverlayPlayerPanels state={next} roomCode={nextRoom} />),
  };
};

beforeEach(() => useOverlayPrefsStore.getState().setOverlayVisible(true));
afterEach(() => void vi.useRealTimers());

// The texts of neighbouring elements run together: "Player 150/50" is the name "Player 1" followed
// by the health "50/50". With one player the sides still fill the second place, while the
// scoreboard lists just that player, without "VS".
test.each([
  ['nameplates', 'ADAmoon-elfPlayer 2', 'Player 1Player 2'],
  ['player_stats', 'HP 30/50CP 2No player', 'No playerNo player'],
  ['turn_phase', 'Turn 4Offensive Roll', 'Turn 1Upkeep'],
  ['scoreboard', 'ADA30/50', 'Player 150/50VSPlayer 250/50'],
  ['timer', '00:00', '00:00'],
  ['draft_results', '', ''],
] as const)('%s of one player, and of nobody yet', (element, ofOne, ofNobody) => {
  show(element);
  const { text, show: change } = draw(match(seat('ada')));
  expect(text()).toBe(ofOne);
  change(null);
  expect(text()).toBe(ofNobody);
});

test('a portrait that can’t be loaded is replaced by the hero’s initial', () => {
  show('character_portrait');
  const { host } = draw(match(seat('ada', { characterId: '' }), seat('bea')));
  const portraits = () => [...host.querySelectorAll('.qlmr-cast__portrait')];
  const missing = new Set<string>();
  // Fails the second player's picture again and again. Each error makes the component try its next
  // address, and the loop ends when the image gives way to the initial.
  for (let picture = portraits()[1]; picture instanceof HTMLImageElement; [, picture] = portraits()) {
    missing.add(picture.src);
    act(() => picture?.dispatchEvent(new Event('error')));
  }
  // The address at the service must be the last resort, tried after those of the installed pack.
  expect([...missing].at(-1)).toMatch(/^http.*\/assets\/extracted\/characters\/moon-elf\/portrait\.jpg$/);
  expect(portraits()[1]?.textContent).toBe('M');
  expect(portraits()[0]?.getAttribute('src')).toContain('barbarian');
});

test('health above the maximum doesn’t overflow its bar', () => {
  show('scoreboard');
  const { host } = draw(
    match(seat('a'), seat('b', { health: 60 }), seat('c', { health: -1 }), seat('d', { maxHealth: 0 })),
  );
  const bars = [...host.querySelectorAll<HTMLElement>('.qlmr-cast__health > div')];
  // 30 of 50 is 60%, and 60 of 50 is capped at 100%. Negative health and a maximum of 0 both give
  // an empty bar.
  expect(bars.map(({ style }) => style.inlineSize)).toEqual(['60%', '100%', '0%', '0%']);
});

test('the match clock runs while there are players and restarts for each match', async () => {
  vi.useFakeTimers();
  show('timer');
  const { text, show: change } = draw(match(seat('ada')), 'ROOM1');
  await act(() => vi.advanceTimersByTimeAsync(60_000));
  expect(text()).toBe('01:00');
  // A new state of the same match must not restart the clock.
  change({ ...match(seat('ada')), turnNumber: 5 });
  expect(text()).toBe('01:00');
  change({ ...match(seat('ada')), turnNumber: 5 }, 'ROOM2');
  expect(text()).toBe('00:00');
  // Without players the clock is unmounted, so the next player starts a new one even though the
  // room is the same.
  change(match());
  expect(text()).toBe('00:00');
  change(match(seat('ada')));
  expect(text()).toBe('00:00');
});

// All elements are selected first, so the empty text can only come from the master switch.
test('switching the overlay off hides all elements', () => {
  show(...Object.values(OverlayWidget));
  useOverlayPrefsStore.getState().setOverlayVisible(false);
  expect(draw(match(seat('ada'))).text()).toBe('');
});

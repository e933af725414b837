/*
 * Tests the score bar through its two edges: the totals it displays and the values it passes to
 * `onSet`. The bar gets its scores as props, and the mock doesn't feed new ones back, so a total
 * changes from outside only where a test redraws it. Covered are starting values per format, goals
 * and losses, quick clicks and typed amounts.
 */
import { expect, test, vi } from 'vitest';
import { defaultFormat, findFormat } from '#shared/formats/formats';
import type { GameType } from '#shared/games/game-types';
import { fill, press } from '../../core/testing/controls';
import { render } from '../../core/testing/render';
import { TrackerBar } from './tracker-bar';

const ADA = { id: 'ada', displayName: 'Ada' };
const BEA = { id: 'bea', displayName: 'Bea' };

/**
 * Collects the text of the `output` elements, own scores first. A format id that isn't found falls
 * back to the game's default format.
 */
function scores(
  gameType: GameType,
  formatId = '',
  trackers = {},
  opponent: typeof BEA | null = BEA,
  agreed = 0,
) {
  const onSet = vi.fn();
  const format = findFormat(gameType, formatId) ?? defaultFormat(gameType);
  const { host } = render(<TrackerBar me={ADA} {...{ format, opponent, trackers, onSet, agreed }} />);
  return { onSet, host, shown: [...host.querySelectorAll('output')].map(({ textContent }) => textContent) };
}

// Commander shows two numbers per player, life and commander damage, so four in all. Lorcana
// counts up to a goal, and the life points of Yu-Gi-Oh! are grouped by thousands.
test.each<[GameType, string, string[]]>([
  ['MTG', 'commander', ['40', '0', '40', '0']],
  ['MTG', 'modern', ['20', '20']],
  ['LORCANA', 'core', ['0 / 20', '0 / 20']],
  ['YU_GI_OH', 'advanced', ['8,000', '8,000']],
  ['KAPOW', '', ['20', '20']],
])('%s %s starts at %j', (gameType, formatId, expected) => {
  expect(scores(gameType, formatId).shown).toEqual(expected);
});

test('the agreed goal replaces the format’s', () => {
  // With 25 agreed instead of the usual 20, a score of 20 hasn't reached the goal yet.
  expect(scores('LORCANA', 'core', { ada: { lore: 20 } }, BEA, 25).shown).toEqual(['20 / 25', '0 / 25']);
});

test('a player has won at the goal and lost at 0 life or 21 commander damage', async () => {
  // Meets both conditions for losing at once, yet only one element may be marked as lost.
  const damage = { ada: { life: 0, 'commanderDamage:bea': 21 } };
  const { host, onSet } = scores('MTG', 'commander', damage);
  expect(host.querySelectorAll('.is-lost')).toHaveLength(1);
  await press('Less');
  // Life is already 0 and stays there, as totals don't go below zero.
  expect(onSet).toHaveBeenCalledWith('ada', 'life', 0);
  expect(scores('LORCANA', 'core', { ada: { lore: 20 } }).host.querySelectorAll('.is-won')).toHaveLength(1);
  // Without an opponent their score is a dash, and the commander damage, which is counted per
  // opponent, disappears.
  expect(scores('MTG', 'commander', {}, null).shown).toEqual(['40', '—']);
});

test('the answer to a click doesn’t reset later clicks', async () => {
  const onSet = vi.fn();
  const bar = (life: number) => (
    <TrackerBar
      {...{ format: defaultFormat('LORCANA'), me: ADA, opponent: null, onSet }}
      trackers={{ ada: { lore: life } }}
    />
  );
  // Starting at 5, two clicks send 6 and 7. Then the answer to the first click arrives with 6. The
  // third click must continue from 7 and send 8, not start over from 6 and send 7 again.
  const { redraw } = render(bar(5));
  await press('More');
  await press('More');
  redraw(bar(6));
  await press('More');
  expect(onSet.mock.calls.map(([, , value]) => value)).toEqual([6, 7, 8]);
});

test('life points are changed by a typed amount, and nothing is sent without a number', async () => {
  const { onSet } = scores('YU_GI_OH', 'advanced', {}, null);
  // The amount field is still empty at this point.
  await press('Set To');
  expect(onSet).not.toHaveBeenCalled();
  await fill('amount', '9000');
  await press('− LP');
  // 8,000 − 9,000 would be −1,000, so the result is held at 0.
  expect(onSet).toHaveBeenCalledWith('ada', 'lp', 0);
  // `input.value` in a German browser after the user has typed "1,500".
  await fill('amount', '1.500');
  // The dot is taken as a thousands separator. The bar's props still say 8,000, since the mock
  // stored nothing, and 8,000 − 1,500 gives 6,500.
  await press('− LP');
  expect(onSet).toHaveBeenCalledWith('ada', 'lp', 6500);
});

/*
 * Checks the roster, its row menus, the check-in controls and the tools beside the list, all
 * through the fake desk. Each test sets up a tournament and prepared answers, acts on elements
 * found by their `data-action`, and then compares the requests sent or the page drawn. Where
 * timing matters, `lateAnswer` holds a request open so that the page can be examined before the
 * server has replied.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { lateAnswer } from '#modules/kit/frame/testing/fake-host';
import { tabDesk } from '#modules/tournament-console/testing/tab-desk';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const SWITCH_OF = (id: string) => `[data-action="player-checkin-toggle"][data-id="${id}"]`;

// Nel isn't approved, so she leads every result whatever the filter or search. "ann" finds both
// Joanna and ANNE, as case and position don't matter. Cato is checked in but dropped, and
// therefore appears under "Dropped" only.
test.each([
  ['All', 'all', '', ['Nel', 'Joanna', 'ANNE', 'Bo']],
  ['a part of a name', 'all', 'ann', ['Nel', 'Joanna', 'ANNE']],
  ['Checked in', 'checkedIn', '', ['Nel', 'ANNE']],
  ['Pending', 'pending', '', ['Nel']],
  ['Dropped', 'dropped', 'c', ['Nel', 'Cato']],
])('filters players by %s', async (_, filter, words, found) => {
  // Nel is third in the data but first in each expected list, which also proves the order of the
  // rows.
  const { names, press, enter } = tabDesk('players', {
    players: [
      { id: '1', name: 'Joanna' },
      { id: '2', name: 'ANNE', checkedIn: true },
      { id: '3', name: 'Nel', approved: false },
      { id: '4', name: 'Bo' },
      { id: '5', name: 'Cato', dropped: true, checkedIn: true },
    ],
  });
  await press(`[data-action="players-filter"][data-value="${filter}"]`);
  await enter('#tn-p-search', words);
  expect(names()).toEqual(found);
});

test('the search doesn’t hide teams, and each member can be checked in', async () => {
  const teams = [
    { id: 't1', name: 'Kettles', members: ['ann', 'bo'] },
    { id: 't2', name: 'Castles', members: ['cy', 'di'] },
  ];
  const players = ['ann', 'bo', 'cy', 'di'].map((id) => ({ id, name: id }));
  const { names, enter, press, sent, choose, text } = tabDesk(
    'players',
    { format: { teamSize: 2, heroRule: 'single', bring: 1 }, teams, players },
    { 'PATCH players/di': {} },
  );
  await enter('#tn-p-search', 'DI');
  // "DI" matches just one member of Castles, yet Kettles stays too, because team rows are not
  // filtered.
  expect(names()).toEqual(['Kettles', 'Castles']);
  await press(SWITCH_OF('di'));
  expect(sent).toEqual([['PATCH players/di', { checkedIn: true }]]);
  // "Remove" is next to "Edit" in the menu, so it must ask for confirmation.
  await choose('t2', 'team-remove');
  expect(text('[role="alertdialog"]')).toContain('Remove Castles?');
  // The single request is still the check-in from before: removal has to wait for the answer to
  // the question.
  expect(sent).toHaveLength(1);
});

test('players can be checked in without waiting for earlier requests', async () => {
  // Neither request is answered at first, so the second switch is pressed while the first request
  // is still running.
  const answers = { ann: lateAnswer(), bo: lateAnswer() };
  const { press, change, find } = tabDesk(
    'players',
    {},
    { 'PATCH players/ann': answers.ann.answer, 'PATCH players/bo': answers.bo.answer },
  );
  const isIn = (id: string) => find(SWITCH_OF(id)).getAttribute('aria-pressed') === 'true';
  await press(SWITCH_OF('ann'));
  await press(SWITCH_OF('bo'));
  // A refresh during the request still has the old state and must not reset the switches.
  await change({});
  expect([isIn('ann'), isIn('bo')]).toEqual([true, true]);
  // Bo's failure removes his wished state, and the switch falls back to the tournament's, which
  // never changed. Ann's request is still open, so hers stays on.
  await answers.bo.come(500);
  expect([isIn('ann'), isIn('bo')]).toEqual([true, false]);
});

test('only one menu is open, and any click closes it', async () => {
  const { press, find, has } = tabDesk('players', {});
  const button = (id: string) => `[data-action="player-row-menu"][data-id="${id}"]`;
  const isOpen = (id: string) => find(button(id)).getAttribute('aria-expanded') === 'true';
  await press(button('ann'));
  // Opening Bo's menu has to close Ann's; pressing his button a second time closes his own.
  await press(button('bo'));
  expect([isOpen('ann'), isOpen('bo')]).toEqual([false, true]);
  await press(button('bo'));
  expect(has('[role="menuitem"]')).toBe(false);
  await press(button('bo'));
  // The search field has nothing to do with the menu, so it stands for a click anywhere else.
  await press('#tn-p-search');
  expect(isOpen('bo')).toBe(false);
  await press(button('bo'));
  // The event must bubble to reach listeners above the body, such as those on the document.
  document.body.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));
  expect(isOpen('bo')).toBe(false);
  // Focus must return to the button that opened the menu, or keyboard users would lose their place
  // in the list.
  expect(document.activeElement).toBe(find(button('bo')));
});

test('a player can’t be dropped during their check-in request', async () => {
  const answer = lateAnswer();
  const { press, find } = tabDesk('players', {}, { 'PATCH players/ann': answer.answer });
  // Looks the item up afresh at each call, since a redraw may have replaced the element.
  const drop = () => find<HTMLButtonElement>('[role="menuitem"][data-action="player-drop"]');
  await press(SWITCH_OF('ann'));
  await press('[data-action="player-row-menu"][data-id="ann"]');
  // The check-in and the drop share the place of Ann's row, which is why one blocks the other
  // until the answer has come.
  expect(drop().disabled).toBe(true);
  await answer.come({});
  expect(drop().disabled).toBe(false);
});

// "Remove no-shows" needs check-in to be open and the rounds not to have begun. The last two cases
// both have it open and differ in the round and status.
test.each([
  ['before it was opened', {}, ['Open check-in']],
  ['while it is open', { checkInOpen: true }, ['Close check-in', 'Remove no-shows']],
  ['during the rounds', { checkInOpen: true, currentRound: 1, status: 'active' }, ['Close check-in']],
])('check-in buttons %s', (_, given, buttons) => {
  const { find } = tabDesk('players', given);
  const offered = find('[data-key="check-in"]').querySelectorAll('button');
  expect([...offered].map((button) => button.textContent)).toEqual(buttons);
});

test('removing no-shows asks with their number, and a failure is shown', async () => {
  // Ann is checked in and Bo isn't, which makes the "1 unchecked player" of the question.
  const players = [
    { id: 'ann', name: 'Ann', checkedIn: true },
    { id: 'bo', name: 'Bo' },
  ];
  const { press, sent, text } = tabDesk('players', { players, checkInOpen: true }, { 'POST check-in': 409 });
  await press('[data-action="checkin-remove"]');
  expect(text('dialog')).toContain('Remove 1 unchecked player from the roster? Paid entries are refunded.');
  await press('[data-confirm="yes"]');
  expect(sent).toEqual([['POST check-in', { action: 'remove-unchecked' }]]);
  expect(text('[data-key="check-in"]')).toContain('Could not update check-in.');
});

test('the question about no-shows counts checked-in partners, whose team is removed', async () => {
  // Only Bo is missing. His team goes as a whole and takes the checked-in Ann with it, hence one
  // player and one partner; the complete team t2 adds nothing to either number.
  const players = ['ann', 'bo', 'cy', 'di'].map((id) => ({ id, name: id, checkedIn: id !== 'bo' }));
  const teams = [
    { id: 't1', members: ['ann', 'bo'] },
    { id: 't2', members: ['cy', 'di'] },
  ];
  const { press, text } = tabDesk('players', { players, teams, format: { teamSize: 2 }, checkInOpen: true });
  await press('[data-action="checkin-remove"]');
  expect(text('dialog')).toContain('Remove 1 unchecked player and 1 checked-in partner from the roster?');
});

// The same status can mean different things: 404 has its own text for each action, and a 200 is a
// success for the alert but a failure for an export without content.
test.each([
  ['players-checkin-alert', 'POST check-in-alert', 200, 'Check-in alert sent.'],
  ['players-checkin-alert', 'POST check-in-alert', 404, 'Check-in alerts are not available yet.'],
  ['players-checkin-alert', 'POST check-in-alert', 429, 'Please wait before sending another alert.'],
  ['players-export', 'GET players/export', 404, 'Player export is not available yet.'],
  // The answer has no content to export.
  ['players-export', 'GET players/export', 200, 'Could not export players.'],
])('%s shows the result of %s: %d', async (action, request, status, said) => {
  const { press, text } = tabDesk('players', {}, { [request]: status });
  await press(`[data-action="${action}"]`);
  expect(text('.qlmr-tn-side')).toContain(said);
});

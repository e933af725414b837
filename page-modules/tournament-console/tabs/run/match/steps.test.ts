/*
 * Runs the steps of a match through the drawn page: the tests press buttons and enter values, then
 * check the request body or the text that appears. `atTable` starts the page with a match and
 * opens its steps. The match fixtures build on each other, from the ban roll up to a match ready
 * for its report, so each test can start at the step it needs. Others call `running` directly,
 * where they need their own answers or a closed table.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { lateAnswer, Refused } from '#modules/kit/frame/testing/fake-host';
import { REPORTED, roundOf, running } from '#modules/tournament-console/tabs/run/testing/running';
import type { FormatConfigV2 } from '#shared/tournament/formats/format-config';
import { FORMAT_PRESETS_V2 } from '#shared/tournament/formats/format-presets';

// With fake timers, the page refreshes only when a test moves the time forward.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** Opens the steps of a match between Ann and Bo. */
async function atTable(match: object, format: Partial<FormatConfigV2> = {}, given: object = {}) {
  // The overrides come last, so a test names only the settings in which it differs from the
  // preset.
  const formatConfigV2 = { ...FORMAT_PRESETS_V2.b3b1_ranked.config, ...format };
  const steps = ['ban-order', 'ban', 'first-player', 'pick', 'select', 'report'];
  const table = await running(
    { ...roundOf(match), formatConfigV2, ...given },
    Object.fromEntries(steps.map((step) => [`POST /matches/m1/${step}`, {}])),
  );
  // The controls of the steps are drawn only once the table is open.
  await table.pressButton('Run this table');
  return table;
}

/**
 * Ann won the roll and bans second, so the first ban is Bo's.
 */
const ROLLED = { banRollWinnerId: 'ann', banOrderChoice: 'second' };
const BANNED = {
  ...ROLLED,
  bans: [
    { by: 'bo', hero: 'druid' },
    { by: 'ann', hero: 'duelist' },
  ],
};
/**
 * Ann lets her opponent go first, which makes the first pick Bo's.
 */
const ORDERED = { ...BANNED, firstPlayers: [{ game: 1, by: 'ann', choice: 'second' }] };
/**
 * Both picks are made, so the match waits for its report.
 */
const READY = {
  ...ORDERED,
  picks: [
    { by: 'bo', hero: 'monk', game: 1 },
    { by: 'ann', hero: 'monk', game: 1 },
  ],
  player1Character: 'monk',
  player2Character: 'monk',
};
/**
 * Lost from Bo's point of view: Ann won, and Bo makes the choice for game 2.
 */
const LOST = { gameNumber: 1, winnerId: 'ann' };
const DRAWN = { gameNumber: 1, isDraw: true };

// Each row gives the step, the match, format overrides, the buttons to press and the body
// expected. In the last row no roll is pressed: one recorded game makes the game number 2, and Bo,
// who lost it, is sent as `winnerId`.
test.each([
  ['ban-order', {}, {}, ['Bo', 'Bans second', 'Confirm'], { playerId: 'bo', choice: 'second' }],
  ['ban-order', {}, { legacyBanOrder: true }, ['Ann', 'Confirm'], { playerId: 'ann' }],
  ['ban', ROLLED, {}, ['Druid'], { playerId: 'bo', bannedCharacter: 'druid' }],
  [
    'first-player',
    BANNED,
    {},
    ['Ann', 'Opponent first & picks first', 'Confirm'],
    { winnerId: 'ann', choice: 'second', gameNumber: 1 },
  ],
  ['pick', ORDERED, {}, ['Pyromancer'], { playerId: 'bo', character: 'pyromancer', gameNumber: 1 }],
  [
    'first-player',
    { ...READY, games: [LOST] },
    { gamesPerMatch: 3 },
    ['Go first & pick first', 'Confirm'],
    { winnerId: 'bo', choice: 'first', gameNumber: 2 },
  ],
] as const)('%s of %j with %j: %j', async (step, match, format, labels, body) => {
  const { pressButton, sent } = await atTable(match, format);
  for (const label of labels) await pressButton(label);
  expect(sent(`POST /matches/m1/${step}`)).toEqual(body);
});

// Covers a choice by the loser, a replay after a draw, the separate series length of the top cut,
// and a hidden selection. In the last row the hero is empty, but Bo still counts as locked in,
// because only the player and the game of a selection are compared.
test.each([
  ['Bo lost the last game and chooses:', { games: [LOST] }, { gamesPerMatch: 3 }],
  ['Report result', { games: [DRAWN], stage: 'elimination' }, {}],
  ['Game 1 of 3', { stage: 'elimination' }, { topCutGamesPerMatch: 3 }],
  ['Bo: locked in', { ...ORDERED, selections: [{ by: 'bo', hero: '', game: 1 }] }, { pickReveal: 'hidden' }],
] as const)('"%s" when it stands at %j with %j', async (words, match, format) => {
  const { text } = await atTable({ ...READY, ...match }, format);
  expect(text()).toContain(words);
});

test('a banned hero can’t be banned again', async () => {
  // Both have banned the same hero, so the result doesn't depend on whose turn it is. A limit of 2
  // keeps the ban step open after one ban each.
  const bans = [
    { by: 'ann', hero: 'monk' },
    { by: 'bo', hero: 'monk' },
  ];
  const { root } = await atTable({ banRollWinnerId: 'ann', bans }, { ban: 2 });
  expect(
    [...root.querySelectorAll('[data-action="step-ban"]')].map(({ textContent }) => textContent),
  ).toEqual(['Duelist', 'Pyromancer']);
});

// Health is entered as text, as in the form, and expected as numbers in the body.
test.each([
  [['9', '14'], 'bo', false],
  [['14', '9'], 'ann', false],
  [['12', '12'], null, true],
])('after time is called, the health %j decides the winner', async (healths, winnerId, isDraw) => {
  const { enter, find, pressButton, sent } = await atTable(READY);
  await enter('[name="health-ann"]', healths[0] ?? '');
  await enter('[name="health-bo"]', healths[1] ?? '');
  // Ann is chosen by hand first. The rows that expect Bo or a draw show that calling time replaces
  // this choice: 9 against 14 gives Bo, 12 against 12 gives no winner.
  await pressButton('Ann wins');
  find('[data-action="step-report-timecalled"]').click();
  await pressButton('Report result');
  expect(sent('POST /matches/m1/report')).toEqual({
    winnerId,
    isDraw,
    timeCalled: true,
    player1Character: 'monk',
    player2Character: 'monk',
    player1HealthRemaining: Number(healths[0]),
    player2HealthRemaining: Number(healths[1]),
  });
});

// The second press leaves neither a winner nor a draw, and such a result can't be reported.
test('a selected draw can be deselected', async () => {
  const { pressButton, button } = await atTable(READY);
  await pressButton('Draw');
  expect(button('Report result').disabled).toBe(false);
  await pressButton('Draw');
  expect(button('Report result').disabled).toBe(true);
});

test('the health decides the winner only after time is called', async () => {
  const { enter, find, pressButton, button } = await atTable(READY);
  const callTime = () => find('[data-action="step-report-timecalled"]').click();
  await enter('[name="health-ann"]', '12');
  await enter('[name="health-bo"]', '9');
  expect(button('Report result').disabled).toBe(true);
  callTime();
  // Ann drops from 12 to 3, below Bo's 9, but stays the winner: health is compared at the moment
  // time is called, not on later input.
  await enter('[name="health-ann"]', '3');
  expect(button('Ann wins').getAttribute('aria-pressed')).toBe('true');
  // Takes the call back. That leaves the result as it was, and it can still be changed by hand.
  callTime();
  await pressButton('Draw');
  expect(button('Draw').getAttribute('aria-pressed')).toBe('true');
});

test('a double click sends a result once, and a refused result stays in the form', async () => {
  // The answer is held back until `come` is called, so the repeated presses fall into the time of
  // the open request.
  const report = lateAnswer();
  const table = await running(
    { ...roundOf(READY), formatConfigV2: FORMAT_PRESETS_V2.b3b1_ranked.config },
    { 'POST /matches/m1/report': report.answer },
  );
  await table.pressButton('Run this table');
  await table.pressButton('Ann wins');
  // Drops the requests made while the page was loading, so that only reports are counted.
  table.requests.length = 0;
  for (let press = 0; press < 3; press += 1) await table.pressButton('Report result');
  expect(table.requests).toHaveLength(1);
  await report.come(new Refused(400, { error: 'Health remaining is required.' }));
  expect(table.find('[role="alert"]').textContent).toBe('Health remaining is required.');
  // A refusal doesn't clear the draft, so the chosen winner is still pressed.
  expect(table.button('Ann wins').getAttribute('aria-pressed')).toBe('true');
});

test('input for a game that another organizer has reported isn’t carried over to the next game', async () => {
  const format = { gamesPerMatch: 3 } as const;
  const { becomes, button, enter, find, pressButton } = await atTable(READY, format);
  await enter('[name="health-ann"]', '9');
  await pressButton('Ann wins');
  // Bo lost the first game and so chooses for the second.
  const next = { game: 2, by: 'bo', choice: 'first' };
  // Repeats both picks for game 2. This puts the match at the report of the second game, the same
  // form as before, where old input would be noticed.
  const picks = READY.picks.flatMap((pick) => [pick, { ...pick, hero: 'monk', game: 2 }]);
  // Changes only what the host returns. The page learns of it at its next refresh, which the
  // following line brings about.
  becomes(roundOf({ ...READY, games: [LOST], firstPlayers: [...ORDERED.firstPlayers, next], picks }));
  await vi.advanceTimersByTimeAsync(5100);
  expect(find('.qlmr-tn-report').textContent).toContain('Game 2 of 3');
  expect((find('[name="health-ann"]') as HTMLInputElement).value).toBe('');
  // The draft belonged to game 1. As the game number is part of the step, Ann's 9 health and her
  // win are gone.
  expect(button('Report result').disabled).toBe(true);
});

test('a player’s report can be confirmed or overridden, and errors are shown', async () => {
  const pendingResult = { reportedBy: 'ann', winnerId: 'ann', isDraw: false };
  // No answer is prepared for the confirmation, so that request fails and the general message
  // appears.
  const { text, pressButton } = await running(roundOf({ ...READY, pendingResult }));
  expect(text()).toContain('Awaiting confirmation — Ann reported Ann won');
  await pressButton('Confirm');
  expect(text()).toContain('That step could not be recorded.');
  await pressButton('Override');
  expect(text()).toContain('Time was called');
});

test('without the right to report results, the tables have no controls', async () => {
  const pendingResult = { reportedBy: 'ann', winnerId: 'ann', isDraw: false };
  // The second match has no second player and is shown as a bye. The pending result in the first
  // would offer a Confirm button to someone with the right to report.
  const { text } = await running({
    ...roundOf({ pendingResult }, { player2Id: null, ...REPORTED }),
    viewerCan: ['table.assign'],
  });
  expect(text()).toContain('TABLE 1');
  expect(text()).toContain('Bye');
  expect(text()).not.toMatch(/Run this table|Confirm/);
});

test('a team report contains all members', async () => {
  const teams = [
    { id: 'otters', name: 'Otters', members: ['ann', 'cy'] },
    { id: 'crows', name: 'Crows', members: ['bo', 'dov'] },
  ];
  // Ann has a single hero in her roster. The report still sends null for her, as nothing was
  // selected.
  const rosterOf = (id: string) => (id === 'ann' ? ['ninja'] : ['monk', 'druid']);
  // Cy, a team member, is missing in `players`.
  const players = ['ann', 'bo', 'dov'].map((id) => ({ id, name: id, roster: rosterOf(id) }));
  const { enter, pressButton, sent } = await running(
    {
      ...roundOf({ ...READY, team1Id: 'otters', team2Id: 'crows' }),
      players,
      teams,
      formatConfigV2: FORMAT_PRESETS_V2.teams_2v2.config,
    },
    { 'POST /matches/m1/team-report': {} },
  );
  await pressButton('Run this table');
  await enter('[name="health-cy"]', '7');
  await enter('[name="hero-dov"]', 'monk');
  await pressButton('Crows wins');
  await pressButton('Report result');
  // The order follows the member lists of the teams. Cy is included with the health entered, and
  // the heroes recorded in the match for the two seats don't appear.
  expect(sent('POST /matches/m1/team-report')).toEqual({
    winnerTeamId: 'crows',
    isDraw: false,
    members: [
      { playerId: 'ann', hero: null, healthRemaining: null },
      { playerId: 'cy', hero: null, healthRemaining: 7 },
      { playerId: 'bo', hero: null, healthRemaining: null },
      { playerId: 'dov', hero: 'monk', healthRemaining: null },
    ],
  });
});

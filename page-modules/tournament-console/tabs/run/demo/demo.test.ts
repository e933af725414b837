/*
 * Tests the demo card as a whole: each test runs the console on a fake host, presses buttons by
 * their label and checks the visible text and the requests sent. The helper below merges a test's
 * changes into a basic demo and answers the request for the shop's screens. Together the tests
 * cover who sees the controls, playing and auto-play, the limit on screens, refused releases and
 * the typed confirmation for ending.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Refused } from '#modules/kit/frame/testing/fake-host';
import { running } from '#modules/tournament-console/tabs/run/testing/running';
import { installModule } from '#shared/lib/qlmr';

// Fake timers let a test skip the wait for the page's next refresh; real ones are restored after
// each test.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const DEMO = {
  isDemo: true,
  canSimulate: true,
  joinCode: 'pip123',
  demo: { shopId: 's1', shopName: 'The Ninth Pip', bots: 15, humans: 1, humanCap: 16, autoplay: {} },
};

const SCREENS = Array.from({ length: 10 }, (_, index) => ({
  id: `tv${index}`,
  name: `TV ${index}`,
  online: index !== 9,
  takeover: index === 0 ? 'pairings' : null,
}));

/** A demo in a shop with ten screens, the last of which is offline. */
function demoWith(given: object, answers: Parameters<typeof running>[1] = {}) {
  // The screens are requested through the console's host and not through the tournament's own API,
  // so their answer is passed separately.
  const host = { 'GET /tournament/demo/shops/s1/screens': SCREENS };
  return running({ ...DEMO, ...given }, answers, host);
}

test('only the creator of a demo sees its controls', async () => {
  const { text } = await demoWith({ canSimulate: false });
  expect(text()).not.toMatch(/Finish all|TV takeover/);
});

test('a demo is opened for players and then played round by round', async () => {
  const { text, button, pressButton, sent, becomes } = await demoWith(
    { status: 'registration', nextAction: 'next_round' },
    { 'POST /next-round': {}, 'POST /simulate-step': {}, 'PUT /autoplay': {} },
  );
  expect(text()).toContain('15 bots · 1 person · up to 16 people');
  expect(text()).toContain('PIP123');
  // During registration the button is already drawn, but it needs an active tournament.
  expect(button('Play next round').disabled).toBe(true);
  // Set before the press, so that the reload after starting finds an active tournament; the next
  // buttons would be disabled otherwise.
  becomes({ status: 'active' });
  await pressButton('Start');
  await pressButton('Finish real matches');
  expect(sent('POST /simulate-step')).toEqual({ includeHumans: true });
  await pressButton('30s');
  expect(sent('PUT /autoplay')).toEqual({ seconds: 30 });
  await pressButton('Off');
  expect(sent('PUT /autoplay')).toEqual({ seconds: null });
});

test('autoplay shows that it is waiting for matches of real players', async () => {
  const demo = { ...DEMO.demo, waitingOnHumans: 1 };
  const { text, becomes } = await demoWith({ demo });
  // One match is waiting, but the hint also needs an auto-play interval, and there is none yet.
  expect(text()).not.toContain('Waiting on');
  becomes({ demo: { ...demo, autoplay: { seconds: 30 } } });
  await vi.advanceTimersByTimeAsync(5000);
  expect(text()).toContain('Waiting on 1 real match');
});

test('a demo can be shown on at most eight screens, and not on offline ones', async () => {
  // Themes installed by the host: one without a name, and one without an id, which must be ignored.
  installModule('screens', { SCREEN_THEMES: [{ id: 'attic', name: '' }, { name: 'Nowhere' }] }, 'merge');
  const { find, text, button, pressButton, sent } = await demoWith({}, { 'POST /screens': {} });
  const choose = (id: string) => find(`[data-sid="${id}"][data-change]`).click();
  // Ten clicks choose nine screens, because the checkbox of the offline tv9 is disabled. Nine is
  // one more than allowed.
  for (const { id } of SCREENS) choose(id);
  expect(text()).toContain('Pick up to 8 screens.');
  expect(button('Put on screens').disabled).toBe(true);
  // The second click on tv8 unticks it, which leaves tv0 to tv7, exactly the limit.
  choose('tv8');
  expect(text()).not.toContain('Nowhere');
  // The theme has no name, so its button carries the id.
  await pressButton('attic');
  await pressButton('Put on screens');
  expect(sent('POST /screens')).toEqual({
    screenIds: SCREENS.slice(0, 8).map(({ id }) => id),
    mode: 'pairings',
    theme: 'attic',
  });
  expect(text()).toContain('Now showing on 8 screens.');
  // The first screen reported this takeover from the start, but it is credited to the demo only
  // after the screens were put on here.
  expect(text()).toContain('Showing Pairings');
});

// One row for each way to find the text: the release button's own case, the status, the name of
// the refusal, and the general fallback.
test.each([
  [404, 'screen_not_found', "That screen is showing another event, so this demo can't release it."],
  [403, 'Forbidden', "Only the demo's creator can run it."],
  [409, 'tournament_ended', 'This demo has ended.'],
  [500, 'Oh', 'Something went wrong. Please try again.'],
])('shows why a screen can’t be released: %d %s', async (status, error, words) => {
  const refusal = new Refused(status, { error });
  const { text, pressButton } = await demoWith({}, { 'DELETE /screens/tv0': refusal });
  await pressButton('Release');
  expect(text()).toContain(words);
});

test('ending a demo requires typing the confirmation', async () => {
  const { button, pressButton, enter, text } = await demoWith({}, { 'DELETE ': {} });
  await pressButton('End demo');
  // The word has to match exactly, including capitals and without a full stop.
  for (const written of ['end', 'END.']) {
    await enter('#tn-demo-end', written);
    expect(button('End demo').disabled).toBe(true);
  }
  // Spaces around the word are trimmed, so this enables the button.
  await enter('#tn-demo-end', ' END ');
  await pressButton('End demo');
  expect(text()).toContain('Hosting');
});

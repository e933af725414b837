/*
 * Tests the view tab on a desk with a fake host: what the preview shows, how settings are saved
 * and reverted, and what happens to unsafe branding. `openView` gives the same record to the desk
 * and to the fake `GET`, opens the tab and waits until it has settled.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type Answer, lateAnswer, settled } from '#modules/kit/frame/testing/fake-host';
import { deskWith } from '#modules/tournament-console/testing/desk-with';
import { choose } from '#modules/tournament-console/testing/entering';
import { sampleTournament } from '#modules/tournament-console/testing/sample-tournament';

const T1 = '/tournament/tournaments/t1';
const SAVE = `PUT ${T1}/view-settings`;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

async function openView(given: object = {}, answers: Record<string, Answer> = {}) {
  // Each `GET` parses this object anew, so a test can change it in place to decide what the next
  // refresh brings.
  const record = { viewerCan: ['view.settings'], ...given };
  const { desk } = deskWith(
    { [`GET ${T1}`]: () => sampleTournament(record), ...answers },
    sampleTournament(record),
  );
  desk.openTab('view');
  desk.frame.redraw();
  await settled();
  const { root } = desk.frame;
  return {
    root,
    record,
    text: () => root.textContent?.replace(/\s+/g, ' ') ?? '',
    isOn: (name: string) => root.querySelector(`#field-${name}`)?.getAttribute('aria-pressed') === 'true',
  };
}

// An unknown layout such as "neon" has to end up as the Pairings Board.
test.each([
  [{}, 'Registration', 'Pairings Board'],
  [{ currentRound: 2, viewSettings: { layout: 'break' } }, 'R2 of ?', 'Break / Sponsor Slide'],
  [{ currentRound: 2, totalRounds: 5, viewSettings: { layout: 'neon' } }, 'R2 of 5', 'Pairings Board'],
  [{ stage: 'groups', currentRound: 1, totalRounds: 3 }, 'Groups R1/3', 'Pairings Board'],
  [{ stage: 'elimination' }, 'Top Cut', 'Pairings Board'],
])('the preview of %j shows "%s" and the layout "%s"', async (given, headline, layout) => {
  const { text, root } = await openView(given);
  expect(text()).toContain(headline);
  expect(text()).toContain(`Showing now: ${layout}`);
  expect(root.querySelector('.qlmr-tn-layout[aria-pressed="true"]')?.textContent).toContain(layout);
});

test('each setting is sent separately, and reverted if that fails', async () => {
  const answers = [lateAnswer(), lateAnswer()];
  const bodies: unknown[] = [];
  const { root, text, isOn, record } = await openView(
    {},
    {
      [SAVE]: (body) => {
        bodies.push(body);
        // The body has just been added, so the first request gets `answers[0]` and the second
        // `answers[1]`. A third would fail with 500.
        return answers[bodies.length - 1]?.answer() ?? 500;
      },
    },
  );
  await choose(root, 'Pairings');
  await choose(root, 'Standings');
  // Both requests are out before either is answered, which shows that the second doesn't wait for
  // the first.
  expect(bodies).toEqual([{ showMatches: false }, { showStandings: true }]);
  // From here on the service reports the first setting as saved and says nothing of the second, in
  // line with the answers that follow.
  Object.assign(record, { viewSettings: { showMatches: false } });
  await answers[0]?.come(204);
  await answers[1]?.come(500);
  expect([isOn('showMatches'), isOn('showStandings')]).toEqual([false, false]);
  expect(text()).toContain('Could not update the view screen.');
});

test('unsafe picture URLs are left out, and names are escaped', async () => {
  const branding = { bannerUrl: 'javascript:alert(1)', iconUrl: '/uploads/icon.png' };
  const { root } = await openView({ name: '<img id="x">', branding });
  // This would also match an `<img>` made from the tournament's name, so finding just the icon
  // covers the escaping as well as the banner.
  const pictures = [...root.querySelectorAll('.qlmr-tn-thumb img')];
  expect(pictures.map((picture) => picture.getAttribute('src'))).toEqual([
    expect.stringMatching(/\/uploads\/icon\.png$/),
  ]);
});

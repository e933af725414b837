/*
 * Tests the hub's inbox through a mounted hub with prepared API answers, and the text helpers of
 * screen passes directly. The tests press buttons by their label, then check the visible text and
 * the requests that were sent. The clock stands at 11:00 UTC on Jan 5, 2026, so the sample pass,
 * from 10:00 to 12:00, is running.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type Answer, lateAnswer, settled } from '#modules/kit/frame/testing/fake-host';
import { enterIn } from '#modules/kit/testing/controls';
import { mountedHub } from '#modules/organizer-hub/testing/mounted-hub';
import { sampleHub } from '#modules/organizer-hub/testing/sample-hub';
import { passErrorText, passTimeLeft } from './pass-texts';

const HUB = 'GET /organizer/hub';
const HOUSES = 'GET /me/house-invites';
const SHOPS = 'GET /me/shop-invites';
const PASSES = 'GET /me/screen-passes';

const HOUSE = {
  id: 'h1',
  house: { id: 'x', name: 'The Odd Pips', tag: 'ODD' },
  inviter: { displayName: 'Wren' },
};
const SHOP = { shopId: 's1', shopName: 'Half Crown', role: 'MANAGER' };
const INVITED = { tournamentId: 't1', tournamentName: 'Lantern Cup', role: 'host' };
const PASS = {
  id: 'p1',
  screenId: 'wall',
  screenName: 'Wall',
  shopName: 'Late Bid',
  status: 'active',
  startsAt: '2026-01-05T10:00:00Z',
  endsAt: '2026-01-05T12:00:00Z',
  viewerCan: { takeover: true, message: true },
};
/**
 * Replaces `viewerCan` as a whole, so this pass can be accepted but gives no takeover or message
 * yet. The accept permission is what lists it among the invitations.
 */
const OFFER = { ...PASS, status: 'pending', viewerCan: { accept: true } };
const CUP = { id: 'cup', name: 'Cup', status: 'active', role: 'host' };

/**
 * Empty answers for the three lists. Tests spread it first and then override the lists they are
 * about.
 */
const NONE = { [HOUSES]: { invites: [] }, [SHOPS]: { invites: [] }, [PASSES]: { passes: [] } };

beforeEach(() => void vi.useFakeTimers({ now: new Date('2026-01-05T11:00:00Z') }));
afterEach(() => void vi.useRealTimers());

test.each([
  ['a house', { [HOUSES]: { invites: [HOUSE] } }, {}, '/me/house-invites/h1', 'Invite accepted.'],
  ['a shop', { [SHOPS]: { invites: [SHOP] } }, {}, '/me/shop-invites/s1', 'Invite accepted.'],
  ['a tournament', {}, { invites: [INVITED] }, '/tournament/tournaments/t1/organizers', 'Invite accepted.'],
  ['a screen', { [PASSES]: { passes: [OFFER] } }, {}, '/me/screen-passes/p1', 'Screen control accepted.'],
])(
  'the invitation of %s is accepted only once when the button is pressed repeatedly',
  async (_, lists, hub, path, said) => {
    // Plays the state of the service: the invitation is listed until the reply arrives, and
    // reloads after that find nothing.
    let isOpen = true;
    const late = lateAnswer();
    // Turns each list into a function, so that the answer is chosen at each request and not once
    // at the start.
    const open = Object.fromEntries(
      Object.entries({ ...NONE, ...lists }).map(([call, list]) => [
        call,
        () => (isOpen ? list : NONE[call as keyof typeof NONE]),
      ]),
    );
    // The tournament invitation comes with the hub's record and the others from their own lists,
    // so both sources must follow `isOpen`.
    const { root, text, press, requests } = await mountedHub({
      ...open,
      [HUB]: () => sampleHub(isOpen ? hub : {}),
      // The request counts as received at once, but its answer is held back until `late.come`. The
      // second press therefore happens while the first change is still running.
      [`POST ${path}/accept`]: () => {
        isOpen = false;
        return late.answer;
      },
    });
    expect(text()).toContain('Invitations 1');
    // Focuses the first button of the panel, which is "Accept", so that the last check can show
    // where the focus goes once that button is removed.
    root.querySelector<HTMLElement>('[data-role=invitations] button')?.focus();
    await press('Accept');
    await press('Accept');
    await late.come({});
    await settled();
    expect(requests.filter((request) => request.startsWith('POST'))).toEqual([`POST ${path}/accept`]);
    // "Decline" stands only in the row of the invitation, so its absence shows that the reload
    // removed the row.
    expect(text()).not.toContain('Decline');
    // The button has gone, so the focus must move to the message.
    expect(document.activeElement?.textContent).toBe(said);
  },
);

test('asks before an invitation is declined, and shows an error if that fails', async () => {
  const refusal = { [SHOPS]: { invites: [SHOP] }, 'POST /me/shop-invites/s1/decline': 500 };
  const { text, press, requests } = await mountedHub({ ...NONE, ...refusal, [HUB]: sampleHub() });
  await press('Decline');
  expect(text()).toContain('Decline the invite to "Half Crown"?');
  // Cancelling must leave the invitation unanswered, so no POST may have been sent by now.
  await press('Cancel');
  expect(requests.some((request) => request.startsWith('POST'))).toBe(false);
  await press('Decline');
  // The confirming button is labelled "Decline" too, like the one in the row, so it is found by
  // its attribute.
  document.querySelector<HTMLElement>('[data-confirm="yes"]')?.click();
  await settled();
  expect(text()).toContain('Could not update the invite (500)');
  // After a failure the invitation stays listed, so the viewer can try again.
  expect(text()).toContain('Half Crown');
});

test('shows that a House must still approve the request, and which lists failed to load', async () => {
  const { text, press } = await mountedHub({
    [HUB]: sampleHub(),
    [HOUSES]: { invites: [HOUSE] },
    [SHOPS]: 503,
    'POST /me/house-invites/h1/accept': { status: 'PENDING' },
  });
  // One failed list must not hide the others: the House invitation can still be accepted below.
  expect(text()).toContain('Could not load Shop invites (503)');
  await press('Accept');
  expect(text()).toContain('Request sent. The House staff must approve it.');
});

test('shows a tournament and a message on a screen, and removes them again', async () => {
  // Collects the bodies of the POST and the PUT in the order they are sent.
  const sent: unknown[] = [];
  const keep = (body: unknown): Answer => {
    sent.push(body);
    return {};
  };
  const { root, text, press } = await mountedHub({
    ...NONE,
    [HUB]: sampleHub({ tournaments: [CUP, { ...CUP, id: 'league', name: 'League' }] }),
    [PASSES]: { passes: [PASS] },
    'POST /tournament/tournaments/league/screens': keep,
    'DELETE /tournament/tournaments/league/screens/wall': 204,
    'PUT /me/screen-passes/p1/message': keep,
  });
  const enter = (name: string, value: string, event: 'input' | 'change') =>
    enterIn(root, `[name="${name}"]`, value, event);
  // Chooses the second tournament, so the requests prove that the selection is used and not just
  // the first entry.
  enter('tournament', 'league', 'change');
  enter('mode', 'standings', 'change');
  await press('Show');
  expect(text()).toContain('Now showing on Wall.');
  await press('Release');
  expect(text()).toContain('Screen released.');

  // The input has 139 + 9 = 148 characters. Cut to 140 it ends in a space, which is gone from the
  // text that is sent, leaving the 139 letters expected below.
  enter('text', `${'x'.repeat(139)} too long`, 'input');
  expect(text()).toContain('140 / 140');
  await press('Set');
  // The field is emptied after the message was set.
  expect(text()).toContain('0 / 140');
  expect(sent).toEqual([{ screenIds: ['wall'], mode: 'standings' }, { text: 'x'.repeat(139) }]);
});

// The cup is first in the list, but the pass names the league as shown. Only the league's DELETE
// has an answer here, so "Release" must go by the pass.
test('takes off the screen what is on it, also where another tournament comes first', async () => {
  const { text, press } = await mountedHub({
    ...NONE,
    [HUB]: sampleHub({ tournaments: [CUP, { ...CUP, id: 'league', name: 'League' }] }),
    [PASSES]: { passes: [{ ...PASS, shownTournamentId: 'league' }] },
    'DELETE /tournament/tournaments/league/screens/wall': 204,
  });
  await press('Release');
  expect(text()).toContain('Screen released.');
});

// A pass tied to one tournament gets a different text from a pass open to any. The cancelled cup
// still has the status "active", so its flag must count as well.
test.each([
  ['an ended one', { ...PASS, tournamentId: 'cup' }, { ...CUP, status: 'complete' }, 'not one you can run'],
  ['a cancelled one', PASS, { ...CUP, cancelled: true }, 'no running tournament'],
  ['one that somebody else organizes', PASS, { ...CUP, role: 'scorekeeper' }, 'no running tournament'],
])('no tournament can be shown on a screen if the only one is %s', async (_, pass, tournament, said) => {
  const answers = { ...NONE, [HUB]: sampleHub({ tournaments: [tournament] }), [PASSES]: { passes: [pass] } };
  const { text } = await mountedHub(answers);
  expect(text()).toContain(said);
  expect(text()).not.toContain('Release');
});

// From 11:00 to 12:01 are 61 minutes, shown as 1 h 1 min. The remaining 30 seconds show as 1 min,
// full hours omit the minutes, and an end that is exactly now shows "Ending…".
test.each([
  ['12:01:00', '13:00:00', 'Starts in 1 h 1 min'],
  ['10:00:00', '11:00:30', '1 min left'],
  ['10:00:00', '13:00:00', '2 h left'],
  ['10:00:00', '11:00:00', 'Ending…'],
])('at 11, screen control from %s to %s shows: %s', (start, end, said) => {
  expect(passTimeLeft({ startsAt: `2026-01-05T${start}Z`, endsAt: `2026-01-05T${end}Z` })).toBe(said);
});

// A known code gets its own sentence and an unknown one with 409 a general sentence. A readable
// sentence from the service is shown unchanged. Without an error text the fallback is used, with
// the status in brackets unless it is 0.
test.each([
  [409, 'screen_in_use', 'Another tournament is on this screen right now.'],
  [409, 'something_else', 'That can not be done right now.'],
  [400, 'message_blocked', "That message can't be used."],
  [400, 'Type a message first.', 'Type a message first.'],
  [500, '', 'It failed (500)'],
  [0, '', 'It failed'],
])('the status %i with "%s" shows "%s"', (status, error, said) => {
  expect(passErrorText({ ok: false, status, data: { error } }, 'It failed')).toBe(said);
});

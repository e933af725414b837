/*
 * Runs the control panel of one screen against a fake host and checks what the user reads as well
 * as what is sent. Each test opens the panel through a shared helper and passes its own answers by
 * request. Answers held in variables are changed along the way, so that the same request can first
 * be refused and later succeed. The clock is faked because the search waits before it asks and the
 * end of a pass is calculated from the current time.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type Answer, Refused, settled } from '#modules/kit/frame/testing/fake-host';
import { enterIn } from '#modules/kit/testing/controls';
import { SCREENS, screensWith, WINDOW } from '#modules/store-hub/pages/screens/testing/screens-page';
import { sampleShop } from '#modules/store-hub/testing/mounted-store-hub';

const PASSES = '/shops/s1/screens/w/passes';

beforeEach(() => void vi.useFakeTimers({ now: new Date('2030-08-05T12:00:00Z') }));
afterEach(() => void vi.useRealTimers());

async function panelWith(answers: Readonly<Record<string, Answer>>) {
  // The test's own answers are spread last, so they replace the empty list of passes given here.
  const page = await screensWith({ [`GET ${PASSES}`]: { passes: [], history: [] }, ...answers });
  await page.press('Control');
  return page;
}

const given = (id: string, more: object = {}) => ({
  id,
  grantee: { displayName: id },
  status: 'active',
  powers: { takeover: true, message: true },
  viewerCan: { revoke: true },
  ...more,
});

test('a player is searched for and given control once the form is complete', async () => {
  const sent = vi.fn();
  // The answer below is a function that reads this variable at each request, so a new value takes
  // effect with the next load.
  let passes: object[] = [given('Ada')];
  let answer: Answer = new Refused(409, { error: 'grantee_is_staff' });
  const { text, type, send, find, press, requests } = await panelWith({
    [`GET ${PASSES}`]: () => ({ passes, history: [] }),
    'GET /players/search?q=be': [{ id: 'p2', displayName: 'Ben' }],
    [`POST ${PASSES}`]: (body) => {
      sent(body);
      return answer;
    },
  });
  const panel = () => text('[data-key="control"]');
  expect(panel()).toMatch(/Ada Active.*Takeover \+ Message.*Open slot.*Give control/);
  // Sent before anyone is picked, to show that the form reports the missing person itself.
  await send('[data-form="ctl-give"]');
  expect(panel()).toContain('Pick a person first.');
  await type('#player-w', 'b');
  // The search runs on a timer, which under the faked clock fires only when time is moved forward.
  await vi.advanceTimersByTimeAsync(400);
  expect(panel()).toContain('Type at least 2 characters.');
  // One letter is too short, so no search may have reached the host up to this point.
  expect(requests.filter((request) => request.includes('search'))).toEqual([]);
  await type('#player-w', 'be');
  await vi.advanceTimersByTimeAsync(400);
  find('[data-action="ctl-pick"]').click();
  await settled();
  await send('[data-form="ctl-give"]');
  expect(panel()).toContain('That person already works for your shop');
  // The same form is sent again with the picked person still in it; only the host's answer is
  // different now.
  answer = {};
  passes = [...passes, given('Ben', { status: 'pending' })];
  await send('[data-form="ctl-give"]');
  // No duration was chosen, so the end is the form's own choice: 14:00, two hours after the fixed
  // noon.
  expect(sent.mock.lastCall?.[0]).toMatchObject({
    granteeId: 'p2',
    endsAt: expect.stringMatching('T14:00'),
    powers: { takeover: true, message: true },
  });
  expect(panel()).toMatch(/Ben Pending/);
  // Two passes, even with one still pending, leave no free slot, so the form for giving control is
  // gone as well.
  expect(panel()).not.toMatch(/Open slot|Give control/);

  passes = [];
  await press('Revoke');
  // The question has to name the person on the row that was pressed, even though a new load would
  // now return no passes.
  expect(text('dialog')).toContain('Take control away from Ada?');
});

test('a message has no end until it is cleared, and the card shows it', async () => {
  const sent = vi.fn();
  const { text, type, send, press } = await panelWith({
    'PUT /shops/s1/screens/w/message': (body) => {
      sent(body);
      return { message: { text: 'Soup is on' } };
    },
    'DELETE /shops/s1/screens/w/message': 404,
  });
  // The outer spaces are there to show that the text is trimmed before it is sent and shown.
  await type('#panel-message-w', ' Soup is on ');
  await send('[data-form="ctl-msg"]');
  // The expected body has no expiry, which is how a message without an end is sent.
  expect(sent).toHaveBeenCalledWith({ text: 'Soup is on' });
  expect(text('[data-form="ctl-msg"]')).toContain('Showing: “Soup is on”');
  expect(text('.qlmr-sh-showing')).toContain('Message');
  // The host answers the deletion with 404, which has to count as cleared, since there is no
  // message left to remove.
  await press('Clear');
  expect(text('[data-form="ctl-msg"]')).toContain('No message is showing.');
  expect(text('.qlmr-sh-showing ul')).not.toMatch(/Message$/);
});

test('the rotation contains all ads, or those selected in their order of selection', async () => {
  const sent = vi.fn();
  // The first complete save is refused because of an unknown ad; the variable is changed later to
  // let the second one through.
  let answer: Answer = new Refused(400, { error: 'unknown_slide' });
  const { text, type, send, find } = await panelWith({
    'GET /shops/s1': sampleShop(['screens.manage', 'media.manage']),
    [SCREENS]: { screens: [{ ...WINDOW, adRotation: { enabled: true, everyMinutes: 7, secondsEach: 10 } }] },
    'GET /shops/s1/ad-slides': { slides: ['a', 'b', 'c'].map((id) => ({ id, title: id.toUpperCase() })) },
    'PATCH /shops/s1/screens/w': (body) => {
      sent(body);
      return answer;
    },
  });
  const save = () => send('[data-form="ctl-rot"]');
  const section = () => text('[data-form="ctl-rot"]');
  const pick = async (...slides: string[]) => {
    // All clicks happen before the page settles, so each one has to build on the picks left by the
    // one before it, not on what was last drawn.
    for (const slide of slides) find(`[name="slide-${slide}"]`).click();
    await settled();
  };
  // A fraction is refused because whole minutes are required, and the 4 seconds further down are
  // just below the minimum of 5.
  await type('#every-w', '5.5');
  await save();
  expect(section()).toContain('Choose a gap between 1 and 60 minutes.');
  await type('#every-w', '7');
  await type('#seconds-w', '4');
  await save();
  expect(section()).toContain('Choose between 5 and 60 seconds per ad.');
  await type('#seconds-w', '5');
  enterIn(document, '#which-w', 'pick', 'change');
  await settled();
  await save();
  expect(section()).toContain('Pick at least one ad');
  // Ticked against the library order on purpose: the request below must contain c before a.
  await pick('c', 'a');
  await save();
  expect(sent).toHaveBeenLastCalledWith({
    adRotation: { enabled: true, everyMinutes: 7, secondsEach: 5, slideIds: ['c', 'a'] },
  });
  expect(section()).toContain('One of those ads no longer exists.');
  // The refusal has to clear the ticks while the list stays open, so that b can be picked without
  // choosing the mode again.
  expect(find('[name="slide-c"]')).toHaveProperty('checked', false);
  answer = WINDOW;
  await pick('b');
  await save();
  expect(section()).toContain('Saved.');
});

/*
 * Exercises the forms of the players tab through a fake desk. Each desk gets a tab name, changes
 * to the default tournament, and a table from request to prepared answer, where an object is a
 * success and a number such as 500 is a status. The tests press, type and submit like an
 * organizer, then compare `sent`, the requests that went out, with what the page shows. The custom
 * value rules are also tested directly, without a desk, by calling `checkCustomValues`. Fake
 * timers are switched on before every test and off again after it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Problem } from '#modules/kit/frame/problem';
import { lateAnswer } from '#modules/kit/frame/testing/fake-host';
import { tabDesk } from '#modules/tournament-console/testing/tab-desk';
import { checkCustomValues } from './edit-player';

// `void` discards the return value, because Vitest treats a function returned from `beforeEach` as
// a clean-up step.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/**
 * The name of each hero is its slug, so the same word serves in `data-hero`, in the request and in
 * the text shown.
 */
const NAMES = { names: ['monk', 'druid', 'ninja', 'treant'].map((slug) => ({ slug, name: slug })) };
const HEROES = { 'GET /encyclopedia/names': NAMES };

/**
 * The cast is needed because `find` gives a plain `HTMLElement` here, which has no `value`.
 */
const shownIn = (field: HTMLElement) => (field as HTMLInputElement).value;

test('a walk-in needs as many heroes as the format says, and may end up on the waitlist', async () => {
  // Of the four heroes, the ban list takes away the ninja, so three are on offer for the two that
  // must be brought.
  const { press, enter, submit, sent, find, has, text } = tabDesk(
    'players',
    { format: { heroRule: 'bring_ban', bring: 2, ban: 1 }, banList: { characters: ['ninja'] } },
    { ...HEROES, 'POST players': { id: 'cy', waitlisted: true } },
  );
  await press('[data-action="walkin-open"]');
  await enter('#tn-wi-name', ' Cy ');
  // The checks run before each pick, so the submit button is seen disabled with no hero and again
  // with one of two.
  for (const hero of ['monk', 'druid']) {
    expect(find<HTMLButtonElement>('[type="submit"]').disabled).toBe(true);
    expect(has('[data-action="walkin-hero-add"][data-hero="ninja"]')).toBe(false);
    await press(`[data-action="walkin-hero-add"][data-hero="${hero}"]`);
  }
  // The treant is neither banned nor picked, but with two of two heroes chosen nothing more can be
  // added.
  expect(has('[data-action="walkin-hero-add"]')).toBe(false);
  await submit('walkin-submit');
  // The spaces typed around the name are gone, and the heroes are in the order in which they were
  // picked.
  expect(sent.at(-1)).toEqual(['POST players', { name: 'Cy', roster: ['monk', 'druid'], walkIn: true }]);
  expect(has('form')).toBe(false);
  expect(text()).toContain('Added to the waitlist: the event is full.');
});

test('a walk-in team is named after its members and needs a payment method', async () => {
  // A team size of 2 brings a second name and a hero for each member, and the paid entry makes the
  // payment method compulsory.
  const { press, enter, submit, sent, find, text } = tabDesk(
    'players',
    { format: { teamSize: 2, heroRule: 'single', bring: 1 }, entryType: 'paid', entryFee: { cents: 1500 } },
    { ...HEROES, 'POST teams': () => 500 },
  );
  await press('[data-action="walkin-open"]');
  await enter('#tn-wi-name', 'Cy');
  await enter('#tn-wi-name2', 'Di');
  await press('[data-action="walkin-hero1-set"][data-hero="monk"]');
  await press('[data-action="walkin-hero2-set"][data-hero="druid"]');
  // Everything but the payment is filled in, so the complaint in the form can only be about that.
  await submit('walkin-submit');
  expect(text('form')).toContain('Choose how this player paid: at the store or comp.');
  await press('[value="cash"]');
  await submit('walkin-submit');
  const members = [
    { name: 'Cy', hero: 'monk' },
    { name: 'Di', hero: 'druid' },
  ];
  // Nobody typed a team name: it is made by joining the names of both members with " & ".
  expect(sent.at(-1)).toEqual(['POST teams', { name: 'Cy & Di', members, walkIn: true, payment: 'cash' }]);
  // The prepared 500 must leave the form open with its input, so that the organizer can try again
  // without retyping.
  expect(text('form')).toContain('Could not add this walk-in.');
  expect(shownIn(find('#tn-wi-name2'))).toBe('Di');
});

test('saving a player sends only the changed fields, so another organizer’s edits are kept', async () => {
  const ann = { id: 'ann', name: 'Ann', roster: ['monk'], contactEmail: 'ann@mail.example' };
  const { choose, enter, change, submit, sent, has } = tabDesk(
    'players',
    { format: { heroRule: 'single', bring: 1 }, players: [ann] },
    { ...HEROES, 'PATCH players/ann': {} },
  );
  await choose('ann', 'player-edit-start');
  await enter('#tn-edit-name', 'Anne');
  // Simulates another organizer's save that arrives while the form is open: hero and email change,
  // but the name doesn't.
  await change({ players: [{ ...ann, roster: ['druid'], contactEmail: 'anne@mail.example' }] });
  await submit('player-edit-submit');
  // The roster sent is the refreshed druid, not the monk with which the form was opened. The email
  // is left out altogether, so the newer address can't be overwritten.
  expect(sent.at(-1)).toEqual(['PATCH players/ann', { name: 'Anne', roster: ['druid'] }]);
  expect(has('form')).toBe(false);
});

test('typed text is kept while another player is edited, and dropped by "Cancel"', async () => {
  const { choose, enter, find, press } = tabDesk('players', {}, HEROES);
  await choose('ann', 'player-edit-start');
  await enter('#tn-edit-name', 'Annabel');
  // Ann's form is left without saving or cancelling, which must keep her draft apart from Bo's
  // form.
  await choose('bo', 'player-edit-start');
  expect(shownIn(find('#tn-edit-name'))).toBe('Bo');
  await choose('ann', 'player-edit-start');
  expect(shownIn(find('#tn-edit-name'))).toBe('Annabel');
  // Cancelling is what discards the draft, so the next opening starts from the saved name again.
  await press('[data-action="player-edit-close"]');
  await choose('ann', 'player-edit-start');
  expect(shownIn(find('#tn-edit-name'))).toBe('Ann');
});

test('says so if a player was saved, but their custom values were not', async () => {
  // Saving takes two requests here. The first succeeds and the second fails, which leaves the
  // player half saved.
  const { choose, enter, submit, sent, text } = tabDesk(
    'players',
    { customFields: [{ id: 'f1', name: 'Table', type: 'number' }] },
    { ...HEROES, 'PATCH players/ann': {}, 'PUT players/ann/custom-values': 500 },
  );
  await choose('ann', 'player-edit-start');
  await enter('#tn-edit-custom-f1', '12');
  await submit('player-edit-submit');
  // The typed text "12" is sent as a number, under the id of the field rather than its name.
  expect(sent.at(-1)).toEqual(['PUT players/ann/custom-values', { values: { f1: 12 } }]);
  expect(text('form')).toContain('Saved, but the custom values could not be saved.');
});

const WRONG = new Problem('custom-f1', 'Number fields take a whole number from -99999 to 99999.');

// "1e3" is refused although JavaScript would read it as 1000, and "100000" is one above the limit.
// "-0" must become a plain 0, because `toEqual` tells the two zeros apart. Text is trimmed, and
// blank fields are missing from the result instead of being 0 or an empty string.
test.each([
  ['12.5', 'x', WRONG],
  ['1e3', 'x', WRONG],
  ['100000', 'x', WRONG],
  ['-0', ' Otters ', { f1: 0, f2: 'Otters' }],
  [' ', '', {}],
])('custom values "%s" (number) and "%s" (text)', (table, club, read) => {
  const customFields = [
    { id: 'f1', name: 'Table', type: 'number' as const, options: undefined },
    { id: 'f2', name: 'Club', type: 'text' as const, options: undefined },
  ];
  const entered: Record<string, string> = { f1: table, f2: club };
  expect(checkCustomValues({ customFields }, (id) => entered[id] ?? '')).toEqual(read);
});

test('a failed seat swap keeps the typed name', async () => {
  const { choose, enter, submit, sent, text, find } = tabDesk('players', {}, { 'POST players/bo/swap': 500 });
  await choose('bo', 'player-swap-start');
  // Submitting without a name must not reach the server, hence the empty `sent` below.
  await submit('swap-submit');
  expect(sent).toEqual([]);
  await enter('#tn-swap-name', 'Cy');
  await submit('swap-submit');
  expect(sent).toEqual([['POST players/bo/swap', { name: 'Cy' }]]);
  expect(text('form')).toContain('Could not swap this seat.');
  expect(shownIn(find('#tn-swap-name'))).toBe('Cy');
});

test('the seat link is that of the player chosen last, whichever answer comes first', async () => {
  // Each `answer` goes into the request table and stays open until the test calls its `come`, so
  // the test decides the order of arrival.
  const links = { ann: lateAnswer(), bo: lateAnswer() };
  const { choose, text, find, press, has } = tabDesk(
    'players',
    {},
    {
      'POST players/ann/hand-off': links.ann.answer,
      'POST players/bo/hand-off': links.bo.answer,
      'POST /tournament/qrcode': { qr: 'data:text/html,<b>no picture</b>' },
    },
  );
  await choose('ann', 'player-handoff-start');
  await choose('bo', 'player-handoff-start');
  // Ann's answer comes while Bo is the one chosen. Showing it would hand out the wrong seat, so
  // the panel must go on waiting.
  await links.ann.come({ seatLink: '/r/ABC?seat=ann' });
  expect(text()).toContain('Generating link…');
  await links.bo.come({ seatLink: '/r/ABC?seat=bo' });
  // Only the end is compared, which leaves open what precedes the path in the field.
  expect(shownIn(find('[readonly]'))).toMatch(/\/r\/ABC\?seat=bo$/);
  // The QR answer is a `data:` address of type `text/html`, not a picture, so no image may be
  // drawn from it.
  expect(has('.qlmr-tn-seat-link img')).toBe(false);
  await press('[data-action="handoff-close"]');
  expect(text()).not.toContain('Hand to phone --');
});

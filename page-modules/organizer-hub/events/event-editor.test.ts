/*
 * Runs the whole event editor against a fake host and checks what a user would notice: the
 * requests sent, the messages shown, the focus, and whether the editor closes. Each test opens the
 * editor with its own answers, then types and presses buttons as a user would. Bodies of writing
 * requests are recorded by method and path, so a test can compare them exactly. Several tests
 * change an answer between loading and saving, to imitate another user or a failing service.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type Answer, lateAnswer, Refused, settled } from '#modules/kit/frame/testing/fake-host';
import { unsavedIn } from '#modules/kit/frame/unsaved';
import { enterIn, findIn, sendIn } from '#modules/kit/testing/controls';
import { mountedSection } from '#modules/organizer-hub/testing/mounted-hub';
import { sampleHub, sampleShop } from '#modules/organizer-hub/testing/sample-hub';

// `void` drops the return value, because Vitest would take a returned function for a cleanup step.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/**
 * The default rights. A test about missing rights passes a shorter list.
 */
const ALL = ['event.create', 'event.edit', 'event.media', 'entryFees.manage'];

/**
 * In Chicago this event lasts from 19:00 to 22:00 on August 5, although both dates are August 6 in
 * UTC.
 */
const BINGO = {
  id: 'e1',
  shopId: 's1',
  title: 'Bingo',
  games: ['Dice Throne'],
  startDate: '2030-08-06T00:00:00.000Z',
  endDate: '2030-08-06T03:00:00.000Z',
  cost: '$5',
};

/** Mounts the event editor for a shop in Chicago. `id` is "" for a new event. `sent` holds the bodies by request. */
async function openEditor(id: string, answers: Record<string, Answer> = {}, viewerCan = ALL) {
  // Keyed by request, so a repeated request replaces the earlier body. To count requests, use
  // `requests` instead.
  const sent: Record<string, unknown> = {};
  // Records the body before the answer is given, so refused requests show up in `sent` too. The
  // answer may itself be a function and is passed on as it is.
  const keep = (request: string, answer: Answer) => (body: unknown) => {
    sent[request] = body;
    return answer;
  };
  // GET requests aren't recorded. An empty `sent` therefore means that nothing was written.
  const given = Object.entries(answers).map(([request, answer]) => [
    request,
    request.startsWith('GET') ? answer : keep(request, answer),
  ]);
  const onLeave = vi.fn();
  // The answers of the test come last and replace the defaults for the same request.
  const section = await mountedSection(
    {
      'GET /organizer/hub': sampleHub({ shops: [sampleShop(viewerCan, { timezone: 'America/Chicago' })] }),
      'GET /shops/s1/events/e1': BINGO,
      'GET /shops/s1/entry-fees': { ready: { connect: { status: 'enabled' } } },
      'GET /encyclopedia/names': { names: [{ slug: 'monk', name: 'Monk' }] },
      ...Object.fromEntries(given),
    },
    { tab: 'events', view: 'event-edit', shopId: 's1', id },
    { onLeave },
  );
  // Searches at each call, since the form may have been drawn again and an element found earlier
  // could be outdated.
  const field = (name: string) => findIn<HTMLInputElement>(section.root, `[name="${name}"]`);
  return {
    ...section,
    unsaved: () => unsavedIn(section.root),
    sent,
    onLeave,
    field,
    enter(values: Record<string, string>) {
      for (const [name, value] of Object.entries(values)) {
        // Setting a value by script fires no events, so both are dispatched by hand. They bubble
        // to reach listeners further up.
        field(name).value = value;
        for (const type of ['input', 'change']) field(name).dispatchEvent(new Event(type, { bubbles: true }));
      }
    },
    async save() {
      sendIn(section.root, 'form');
      await settled();
    },
  };
}

/**
 * The same times as those of `BINGO`, as the form shows them in Chicago.
 */
const TIMES = { startDate: '2030-08-05', startTime: '19:00', endDate: '2030-08-05', endTime: '22:00' };

test('shows times in the time zone of the shop, and sends only changed fields', async () => {
  const { field, enter, save, sent, text, onLeave } = await openEditor('e1', {
    'PATCH /shops/s1/events/e1': BINGO,
  });
  expect(field('startDate').value + field('startTime').value).toBe('2030-08-0519:00');
  // Nothing has been entered yet, so this save must find no difference between the form and the
  // stored event.
  await save();
  expect(text()).toContain('No changes to save.');
  enter({ endTime: '23:00' });
  await save();
  // The untouched cost is missing, while the start is sent along with the changed end.
  expect(sent).toEqual({
    'PATCH /shops/s1/events/e1': { startLocal: '2030-08-05T19:00', endLocal: '2030-08-05T23:00' },
  });
  expect(onLeave).toHaveBeenCalledWith('events', null, expect.anything());
});

test('keeps bans and schedule entries that somebody else has added meanwhile', async () => {
  const row = (start: string) => ({ start, label: `At ${start}` });
  const stored = { ...BINGO, games: ['Dice Throne'], agenda: [row('19:00')], bannedHeroes: ['monk'] };
  // A function, so that each load sees the current state of `stored`.
  const { enter, field, press, save, sent } = await openEditor('e1', {
    'GET /shops/s1/events/e1': () => stored,
    'PATCH /shops/s1/events/e1': 204,
  });
  enter({ title: 'Mine' });
  await press('Add Row');
  // The stored entry has index 0, so the added row has index 1.
  for (const [cell, value] of Object.entries(row('21:00')))
    enterIn(document, `#event-agenda-1-${cell}`, value);
  // "Monk" is already banned, so pressing it lifts the ban.
  await press('Monk');
  expect(field('title').value).toBe('Mine');
  // Somebody else adds a schedule entry and a ban after the editor has loaded the event.
  Object.assign(stored, { agenda: [row('19:00'), row('20:00')], bannedHeroes: ['monk', 'ninja'] });
  await save();
  // Both sides survive the merge: "monk" is gone because the user removed it, and "ninja" stays
  // because the other person added it. The order of the schedule isn't checked.
  expect(sent['PATCH /shops/s1/events/e1']).toEqual({
    title: 'Mine',
    agenda: expect.arrayContaining([row('19:00'), row('20:00'), row('21:00')]),
    bannedHeroes: ['ninja'],
  });
});

test('focuses the invalid field when saving', async () => {
  const { enter, field, save, press, text } = await openEditor('');
  // Both ways of saving must validate alike.
  for (const send of [save, () => press('Save Draft')]) {
    enter({ ...TIMES, title: ' ' });
    await send();
    const title = field('title');
    expect(document.activeElement).toBe(title);
    expect(title.getAttribute('aria-invalid')).toBe('true');
    expect(title.closest('.qlmr-field')?.textContent).toContain('Title is required.');
    // Corrects the title but moves the end before the start at 19:00, so the next attempt must
    // report a different field.
    enter({ title: 'Cup', endTime: '18:00' });
    // Typing alone removes the mark, before anything is sent again.
    expect(title.hasAttribute('aria-invalid')).toBe(false);
    await send();
    expect(document.activeElement).toBe(field('endTime'));
    expect(text()).not.toContain('Title is required.');
  }
});

test('creates a new event with its tournament and entry fee', async () => {
  const { enter, field, save, sent, onLeave } = await openEditor('', {
    'POST /shops/s1/events': BINGO,
    'POST /shops/s1/events/e1/tournament': { id: 't1' },
    'PUT /shops/s1/tournaments/t1/entry-fee': 204,
  });
  enter({ title: 'Cup', ...TIMES });
  field('runsTournament').click();
  enter({ tCap: '8', tFee: '$5.50' });
  await save();
  // The requests build on each other: the path of the second has the event id from the first
  // answer, and the third has the tournament id from the second. The fee of "$5.50" is sent as 550
  // cents.
  expect(sent).toMatchObject({
    'POST /shops/s1/events': { title: 'Cup', startLocal: '2030-08-05T19:00', cost: null },
    'POST /shops/s1/events/e1/tournament': { name: 'Cup', playerCap: 8 },
    'PUT /shops/s1/tournaments/t1/entry-fee': { cents: 550 },
  });
  expect(onLeave).toHaveBeenCalledOnce();
});

test('creates nothing if the entry fee is invalid', async () => {
  const { enter, field, save, text, sent } = await openEditor('');
  enter({ title: 'Cup', ...TIMES });
  field('runsTournament').click();
  enter({ tFee: '1234567' });
  await save();
  expect(text()).toContain('Enter the entry fee as a dollar amount, like 5 or 5.50.');
  // The fee is sent last but must be checked first. Otherwise an event and a tournament would
  // already exist when it is refused.
  expect(sent).toEqual({});
});

test('loads the list of cards only once, however much is typed meanwhile', async () => {
  const late = lateAnswer();
  const { enter, text, requests } = await openEditor('', { 'GET /encyclopedia/cards': late.answer });
  // All three inputs happen while the first request is still unanswered.
  for (const cardSearch of ['b', 'bu', 'buh']) enter({ cardSearch });
  await late.come({ cards: [{ id: 'c1', name: 'Buh, Bye!' }] });
  expect(text()).toContain('Buh, Bye!');
  expect(requests.filter((request) => request === 'GET /encyclopedia/cards')).toHaveLength(1);
});

test('stays open with an error if the entry fee could not be set', async () => {
  const { enter, field, save, text, onLeave, unsaved } = await openEditor('', {
    'POST /shops/s1/events': BINGO,
    'POST /shops/s1/events/e1/tournament': { id: 't1' },
    'PUT /shops/s1/tournaments/t1/entry-fee': new Refused(400, { error: 'invalid_fee' }),
  });
  enter({ title: 'Cup', ...TIMES });
  field('runsTournament').click();
  enter({ tFee: '2' });
  await save();
  expect(text()).toContain(
    'Event created. The entry fee was not set: That entry fee is not allowed. Set it under Billing.',
  );
  expect(onLeave).not.toHaveBeenCalled();
  // The event and the tournament are stored by now, so leaving wouldn't lose any input even though
  // the editor stays open.
  expect(unsaved()).toBeNull();
});

test('saving again after the tournament was refused does not create the event twice', async () => {
  // Read anew at each request, so assigning another value below changes what the second attempt
  // gets.
  let answer: Answer = new Refused(400, { errors: [{ message: 'Too long.' }] });
  const { enter, field, save, press, text, requests, onLeave } = await openEditor('', {
    'POST /shops/s1/events': BINGO,
    'POST /shops/s1/events/e1/tournament': () => answer,
  });
  enter({ title: 'Cup', ...TIMES });
  field('runsTournament').click();
  await save();
  expect(text()).toContain('Tournament settings: Too long. The event was created without the tournament.');
  expect(field('runsTournament').checked).toBe(true);
  answer = { id: 't1' };
  await press('Try Again');
  // The second attempt requests just the tournament, because the event exists since the first one.
  expect(requests.filter((request) => request === 'POST /shops/s1/events')).toHaveLength(1);
  expect(onLeave).toHaveBeenCalledOnce();
});

test('without permission to create events, saving a draft keeps its tournament', async () => {
  // The cost is already null, so it can't appear as a change in the request.
  const draft = { ...BINGO, cost: null, status: 'draft', pendingTournament: { playerCap: 8 } };
  const { enter, press, sent, text } = await openEditor(
    'e1',
    { 'GET /shops/s1/events/e1': draft, 'PATCH /shops/s1/events/e1': draft },
    ['event.edit'],
  );
  expect(text()).toContain('This event runs a tournament once it is published.');
  enter({ title: 'Chess' });
  await press('Save Draft');
  // An exact comparison: the planned tournament must not be sent as removed or changed.
  expect(sent['PATCH /shops/s1/events/e1']).toEqual({ title: 'Chess', status: 'draft' });
});

test('asks before it discards unsaved input, but not without any', async () => {
  const { enter, unsaved, press, root, onLeave } = await openEditor('');
  expect(unsaved()).toBeNull();
  enter({ startDate: '2030-08-05' });
  expect(unsaved()).toContain('Leave without saving?');
  // This opens a question instead of leaving, and only the confirmation below calls `onLeave`.
  await press('Back to Events');
  expect(onLeave).not.toHaveBeenCalled();
  root.querySelector<HTMLElement>('[data-confirm=yes]')?.click();
  expect(onLeave).toHaveBeenCalledExactlyOnceWith('events', null, { id: null, shopId: null });
});

test('saves even if the current event can’t be loaded, and then requests the tournament', async () => {
  // The first load gets this event. Replacing the value later makes the load during saving fail.
  let stored: Answer = { ...BINGO, games: ['Magic: The Gathering'] };
  const { enter, field, save, sent } = await openEditor('e1', {
    'GET /shops/s1/events/e1': () => stored,
    'PATCH /shops/s1/events/e1': 204,
    'POST /shops/s1/events/e1/tournament': 500,
  });
  stored = 503;
  enter({ title: 'Mine' });
  field('runsTournament').click();
  await save();
  // The changes are worked out from the event as first loaded. The cost of "$5" isn't cleared,
  // since the tournament doesn't exist yet.
  expect(sent['PATCH /shops/s1/events/e1']).toEqual({ title: 'Mine' });
  // The request is recorded although its answer is an error.
  expect(Object.keys(sent)).toContain('POST /shops/s1/events/e1/tournament');
  expect(field('title').value).toBe('Mine');
});

test('keeps typed text when other parts of the form appear and disappear', async () => {
  const section = await openEditor('');
  section.enter({ title: 'Cup' });
  // The ban, the new row and the other game each change which parts of the form are shown. The
  // title was typed before them and must not be reset.
  await section.press('Monk');
  expect(section.text()).toContain('Banned: 1');
  await section.press('Add Row');
  expect(section.field('title').value).toBe('Cup');
  // Hero bans belong to the default game, so their part disappears with it.
  section.enter({ game: 'Other Board Games' });
  expect(section.text()).not.toContain('Banned heroes');
});

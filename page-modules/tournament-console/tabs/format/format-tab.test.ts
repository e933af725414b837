/*
 * Runs the Format tab against a fake service and checks what is drawn and which requests are sent.
 * `openFormat` builds a desk around a changeable record; the tests click and type, then wait for
 * pending work or advance the fake clock. Several of them let another organizer change the record
 * between an edit and the save, to check that both are merged; others let requests fail.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type Answer, Refused, settled } from '#modules/kit/frame/testing/fake-host';
import { deskWith } from '#modules/tournament-console/testing/desk-with';
import { choose, enter } from '#modules/tournament-console/testing/entering';
import { sampleTournament } from '#modules/tournament-console/testing/sample-tournament';
import { FORMAT_PRESETS_V2 } from '#shared/tournament/formats/format-presets';

const T1 = '/tournament/tournaments/t1';
const { config: FORMAT } = FORMAT_PRESETS_V2.b3b1_ranked;
const RIGHTS = ['event.format', 'event.prizes', 'event.banlist', 'event.settings'];

// The clock is faked so that a test can jump to the next poll instead of waiting for it.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** Opens the Format tab. `record` is the tournament on the service, which other organizers can change. */
async function openFormat(given: object = {}, answers: Record<string, Answer> = {}) {
  // Wrapped in an object and changed in place, so that the GET handler below, which reads it at
  // each request, returns the latest state.
  const service = { record: { viewerCan: RIGHTS, formatConfigV2: FORMAT, ...given } };
  // `answers` is spread last and so can replace a default, such as the GET of the tournament. The
  // desk starts from the second argument and has a record even if that GET fails.
  const { desk, requests } = deskWith(
    {
      [`GET ${T1}`]: () => sampleTournament(service.record),
      'GET /encyclopedia/names': {
        names: [
          { slug: 'moon-elf', name: 'Moon Elf' },
          { slug: 'monk', name: 'Monk' },
        ],
      },
      ...answers,
    },
    sampleTournament(service.record),
  );
  const { root } = desk.frame;
  desk.openTab('format');
  desk.frame.redraw();
  await settled();
  const find = (selector: string) => root.querySelector<HTMLElement>(selector);
  return {
    service,
    requests,
    root,
    desk,
    text: () => root.textContent ?? '',
    // A missing button is skipped silently, so a test notices it only by its later expectations.
    async press(action: string) {
      find(`[data-action="${action}"]`)?.click();
      await settled();
    },
    /** Changes the tournament as another organizer would, and waits for the next poll. */
    async othersChange(changes: object) {
      Object.assign(service.record, changes);
      // Five seconds are enough to reach the next poll.
      await vi.advanceTimersByTimeAsync(5000);
    },
  };
}

test('format changes of another organizer are shown and kept next to unsaved ones', async () => {
  const saved = vi.fn((_: unknown) => 204);
  const { root, press, text, othersChange } = await openFormat({}, { [`PUT ${T1}/format`]: saved });
  await press('format-customize-toggle');
  await enter(root, 'Round timer', '45');
  await othersChange({ formatConfigV2: { ...FORMAT, gamesPerMatch: 3 } });
  // This text comes with three games per match, so it proves that the poll reached the form before
  // the save.
  expect(text()).toContain('Distinct winners');
  await enter(root, 'Rules shown to players', 'Be kind.');
  await press('format-save');
  // One request with the whole format: the other organizer's games per match and both local edits.
  expect(saved.mock.calls).toEqual([[{ ...FORMAT, gamesPerMatch: 3, roundMinutes: 45, rules: 'Be kind.' }]]);
});

test('unsaved changes to locked fields are dropped once round 1 has been paired', async () => {
  const saved = vi.fn((_: unknown) => 204);
  const { root, press, text, othersChange } = await openFormat({}, { [`PUT ${T1}/format`]: saved });
  await press('format-customize-toggle');
  await enter(root, 'Hero rule', 'single');
  await enter(root, 'Seeding', 'registration');
  await othersChange({ currentRound: 1 });
  expect(text()).toContain('Some fields are locked because round 1 has been paired.');
  expect(root.querySelectorAll('[data-readonly]')).toHaveLength(5);
  await press('format-save');
  // The hero rule is among the locked fields and the seeding is not, so only the seeding is sent.
  expect(saved.mock.calls).toEqual([[{ ...FORMAT, seeding: 'registration' }]]);
});

test('errors of the service are shown until their field is changed', async () => {
  const refusal = new Refused(400, { errors: [{ field: 'seeding', message: 'Not today.' }] });
  const { root, press, text } = await openFormat({}, { [`PUT ${T1}/format`]: refusal });
  await enter(root, 'Rules shown to players', 'Be kind.');
  await press('format-save');
  expect(text()).toContain('Not today.');
  // The error was shown with the field editor still closed; it must be opened to reach the seeding
  // field.
  await press('format-customize-toggle');
  await enter(root, 'Seeding', 'registration');
  expect(text()).not.toContain('Not today.');
});

test('quick bans are merged with each other and with those of another organizer', async () => {
  const page = await openFormat(
    { banList: { characters: [], cards: [], rules: [] } },
    {
      [`PUT ${T1}/banlist`]: (banList: unknown) => {
        Object.assign(page.service.record, { banList });
        return { affectedPlayers: [{ id: 'p1', name: 'Maren', heroes: ['moon-elf'] }] };
      },
    },
  );
  const { root, service, text } = page;
  // The record changes without a poll, so the desk still holds the empty list when the bans are
  // clicked. `Theirs` can only stay in the saved list through a merge during saving.
  Object.assign(service.record, { banList: { characters: [], cards: ['Theirs'], rules: [] } });
  for (const rule of ['no_promo', 'no_mythic'])
    root.querySelector<HTMLElement>(`[data-rule="${rule}"]`)?.click();
  await enter(root, 'Ban a hero', 'moo');
  root.querySelector<HTMLElement>('[data-action="format-ban-hero-add"]')?.click();
  await vi.advanceTimersByTimeAsync(100);
  expect(service.record).toMatchObject({
    banList: { characters: ['moon-elf'], cards: ['Theirs'], rules: ['no_promo', 'no_mythic'] },
  });
  // The answer has the slug `moon-elf`, which is shown by its name from the encyclopedia.
  expect(text()).toContain('Maren (Moon Elf)');
});

test('a ban that failed to save is sent again with the next one', async () => {
  // Each request fails, so the first card exists only in the draft when the second is added.
  const saved = vi.fn((_: unknown) => 500);
  const { root, press, text } = await openFormat({ gameType: 'MTG' }, { [`PUT ${T1}/banlist`]: saved });
  for (const card of ['Loud Entrance', 'Soft Exit']) {
    await enter(root, 'Ban a card', card);
    await press('format-ban-card-add-custom');
  }
  expect(text()).toContain('Could not save the ban list.');
  expect(saved.mock.lastCall).toEqual([expect.objectContaining({ cards: ['Loud Entrance', 'Soft Exit'] })]);
});

test('saved changes stay visible while the service still returns the old record', async () => {
  // Answers 204 but leaves the record alone, so later loads return the state from before the save.
  const saved = vi.fn((_: unknown) => 204);
  const { root, press } = await openFormat({}, { [`PUT ${T1}/banlist`]: saved, [`PUT ${T1}/prizes`]: saved });
  const choose = (rule: string) => root.querySelector<HTMLElement>(`[data-rule="${rule}"]`)?.click();
  choose('no_promo');
  await settled();
  choose('no_mythic');
  await settled();
  expect(saved.mock.lastCall).toEqual([
    expect.objectContaining({ rules: expect.arrayContaining(['no_promo', 'no_mythic']) }),
  ]);
  await enter(root, 'Prize for place 2', 'Dice');
  await press('format-prize-save');
  expect(root.querySelector<HTMLInputElement>('#tn-fp-2')?.value).toBe('Dice');
  // A second save without a new edit must still send the prize, although the record doesn't have
  // it.
  await press('format-prize-save');
  expect(saved.mock.lastCall).toEqual([{ prizeList: [{ place: 2, label: 'Dice' }] }]);
});

test('the format can be saved while the tournament fails to load', async () => {
  const saved = vi.fn((_: unknown) => 204);
  // With the GET failing, the format is built from the record the desk started with.
  const { root, press } = await openFormat({}, { [`GET ${T1}`]: 500, [`PUT ${T1}/format`]: saved });
  await enter(root, 'Rules shown to players', 'Be kind.');
  await press('format-save');
  expect(saved).toHaveBeenCalledWith({ ...FORMAT, rules: 'Be kind.' });
});

test('prizes are updated from the service until they are edited, and then merged', async () => {
  const saved = vi.fn((_: unknown) => 204);
  const { root, press, othersChange } = await openFormat({}, { [`PUT ${T1}/prizes`]: saved });
  const first = () => root.querySelector<HTMLInputElement>('#tn-fp-1');
  await othersChange({ prizeList: [{ place: 1, label: 'Theirs' }] });
  expect(first()?.value).toBe('Theirs');
  const field = first();
  if (field) field.value = 'Ours';
  // The value was set by script, which fires no event, so one is dispatched by hand. It bubbles to
  // reach listeners on parent elements.
  field?.dispatchEvent(new Event('input', { bubbles: true }));
  const second = { place: 2, label: 'Theirs, too' };
  await othersChange({ prizeList: [second, { place: 1, label: 'Theirs again' }] });
  await press('format-prize-save');
  // Place 1 was changed on both sides and the local label wins; place 2 exists only on the service
  // and is added.
  expect(saved.mock.calls).toEqual([[{ prizeList: [{ place: 1, label: 'Ours' }, second] }]]);
});

test('each click on a setting is sent, even on the selected option', async () => {
  // With each request failing, the record keeps its old settings throughout the three clicks.
  const saved = vi.fn((_: unknown) => 500);
  const { root, text } = await openFormat({}, { [`PATCH ${T1}`]: saved });
  for (const label of ['1 Player Confirms', 'Both Confirm', 'Allow players to leave'])
    await choose(root, label);
  expect(saved.mock.calls).toEqual([
    [{ resultConfirmMode: 'single' }],
    [{ resultConfirmMode: 'both' }],
    [{ allowSelfLeave: false }],
  ]);
  expect(text()).toContain('Could not update this setting.');
});

// The rights are the same in each case, so the status alone decides.
test.each([
  ['registration', ['Cancel tournament', 'Delete']],
  ['complete', ['Archive', 'Delete']],
  ['archived', ['Delete']],
])('a tournament with status "%s" offers %j', async (status, buttons) => {
  const { root } = await openFormat({ status, viewerCan: ['event.archive', 'event.delete'] });
  const found = [...root.querySelectorAll('[data-action^="event-"]')].map((button) => button.textContent);
  // The comparison is exact: the order counts, and an extra button would fail the test.
  expect(found).toEqual(buttons);
});

test('a tournament is deleted only after a confirmation', async () => {
  // The empty name makes the question fall back to "this tournament".
  const given = { name: '', viewerCan: ['event.delete'] };
  const { press, desk, text, root, requests } = await openFormat(given, { [`DELETE ${T1}`]: 204 });
  await press('event-delete');
  expect(text()).toContain('Delete "this tournament"? This cannot be undone. Paid entries are refunded.');
  expect(requests).not.toContain(`DELETE ${T1}`);
  root.querySelector<HTMLElement>('[data-confirm="yes"]')?.click();
  await settled();
  expect(requests).toContain(`DELETE ${T1}`);
  expect(desk.console.switchConsoleView).toHaveBeenCalledWith('list');
});

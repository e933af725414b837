/*
 * Tests the editor through the whole page: they click, type and send forms, then check the shown
 * text and the requests that reached a fake host. `editorWith` opens screen `w` at a step, with
 * answers keyed by method and path. An answer can be a function, which lets a test record what was
 * sent or change the reply midway. Each action has to be awaited, so that answers are handled and
 * drawn before the next check.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type Answer, lateAnswer, Refused, settled } from '#modules/kit/frame/testing/fake-host';
import { enterIn } from '#modules/kit/testing/controls';
import { SCREENS, screensWith, WINDOW } from '#modules/store-hub/pages/screens/testing/screens-page';

const PATCH = 'PATCH /shops/s1/screens/w';
const SLOTS = '/shops/s1/screens/w/schedules';
const HEAD = '.qlmr-sh-page .qlmr-sh-head';
const FOOT = '[data-key="publish"]';

// A fixed clock keeps whatever depends on the current time the same on each run.
beforeEach(() => void vi.useFakeTimers({ now: new Date('2030-08-05T12:00:00Z') }));
afterEach(() => void vi.useRealTimers());

/**
 * Adds two actions to the page's own: `choose` clicks what a selector finds, and `select` enters a
 * value with a `change` event, which the handlers under `changes` listen for.
 */
async function editorWith(answers: Readonly<Record<string, Answer>>, step = '1') {
  const page = await screensWith(answers, { id: 'w', step });
  return {
    ...page,
    async choose(action: string) {
      page.find(action).click();
      await settled();
    },
    async select(selector: string, value: string) {
      enterIn(page.container, selector, value, 'change');
      await settled();
    },
  };
}

test('changes made while publishing stay unpublished', async () => {
  // Holds the reply back until `late.come`, which leaves room for typing while the request runs.
  const late = lateAnswer();
  const sent = vi.fn();
  const { text, choose, type, press } = await editorWith({
    [PATCH]: (body) => {
      sent(body);
      return late.answer();
    },
  });
  expect(text(FOOT)).toContain('Up to date');
  await choose('[data-action="theme"][data-v="cork"]');
  expect(text('figcaption')).toBe('Live preview · Corkboard · Layout A — Community notices');
  await press('2 Content & settings');
  // Off and on again: the draft now has an explicit `enabled: true` for this block, which appears
  // in the request below but counts as equal to no entry.
  await choose('[name="store_hours"]');
  await choose('[name="store_hours"]');
  await type('#field-name', 'Window ');
  await press('Publish to Screen');
  // Typed after the request left, so the request must carry "Window", trimmed from "Window ",
  // while the editor goes on with "Door".
  await type('#field-name', 'Door');
  await late.come({ ...WINDOW, theme: 'cork' });
  expect(sent.mock.lastCall?.[0]).toEqual({
    name: 'Window',
    orientation: 'landscape',
    textSize: 'm',
    theme: 'cork',
    layout: 'A',
    blocks: { store_hours: { enabled: true } },
    playlistId: null,
    takeoverAllowed: true,
  });
  expect(text(HEAD)).toContain('Edit: Door');
  expect(text(FOOT)).toContain('Draft · not on the TV yet');
  // The published name again: nothing differs any more, although the draft went through other
  // values.
  await type('#field-name', 'Window');
  expect(text(FOOT)).toContain('Up to date');
});

test('publishing keeps changes that another member has made meanwhile', async () => {
  const sent = vi.fn(() => 204);
  // The answer below is a function, so a later assignment reaches the page with its next request
  // for the list.
  let screen: object = WINDOW;
  const { choose, press } = await editorWith({
    [SCREENS]: () => ({ screens: [screen] }),
    [PATCH]: sent,
  });
  const publish = async (theme: string) => {
    await choose(`[data-action="theme"][data-v="${theme}"]`);
    await press('Publish to Screen');
  };
  const blocks = { event_list: { enabled: false } };
  // Stands for another member's change, made after the editor was opened.
  screen = { ...WINDOW, layout: 'C', blocks };
  await publish('cork');
  // The theme comes from the draft, layout and blocks from the other member.
  expect(sent).toHaveBeenLastCalledWith(expect.objectContaining({ theme: 'cork', layout: 'C', blocks }));
  // The second round checks that the base moved along with the first publishing. Layout C came
  // from the other member then, so it must not count as an own change that beats B.
  screen = { ...WINDOW, theme: 'cork', layout: 'B', blocks };
  await publish('tavern');
  expect(sent).toHaveBeenLastCalledWith(expect.objectContaining({ theme: 'tavern', layout: 'B', blocks }));
});

test('the preview leaves out a running takeover', async () => {
  const takeover = { mode: 'standings', tournament: { name: 'Cup' } };
  const { container } = await editorWith({
    'GET /shops/s1/display-preview?screenId=w': { shop: { name: 'Lantern' }, takeover },
  });
  // The live preview and 13 tiles, one for each theme and for each layout of the current theme.
  // The count proves that previews were drawn, without which the missing "Cup" would mean nothing.
  // It changes when a design is added.
  expect(container.querySelectorAll('[data-preview]').length).toBe(14);
  expect(container.textContent).not.toContain('Cup');
});

test('a preview without ads shows the content of the open screen', async () => {
  const preview = (text: string) => ({ message: { text } });
  const { container, setParams, select } = await editorWith(
    {
      [SCREENS]: { screens: [WINDOW, { ...WINDOW, id: 'd', name: 'Door' }] },
      'GET /shops/s1/display-preview?screenId=w': preview('Back at 7'),
      'GET /shops/s1/display-preview?screenId=d': preview('Use the other door'),
      'GET /shops/s1/screens/d/schedules': { schedules: [] },
      'GET /shops/s1/playlists': { playlists: [{ id: 'p', name: 'Ads' }] },
    },
    '2',
  );
  // "None" sets the shared empty ads, so the preview is drawn from a copy of the model.
  await select('[name="playlist"]', '');
  expect(container.querySelector('figure')?.textContent).toContain('Back at 7');
  setParams({ id: 'd', step: '2' });
  await settled();
  // Same ads object, different model: if copies were kept by their ads alone, the first screen's
  // message would appear here.
  await select('[name="playlist"]', '');
  expect(container.querySelector('figure')?.textContent).toContain('Use the other door');
});

test('leaving with unpublished changes needs a confirmation', async () => {
  const { text, choose, press, setParams } = await editorWith({});
  await choose('[data-action="layout"][data-v="F"]');
  // Leaves by the page's parameters instead of a button, which must bring up the same question.
  setParams({});
  await settled();
  expect(text('dialog')).toContain('Leave without publishing?');
  await press('Cancel');
  expect(text(HEAD)).toContain('Edit: Window');
  await press('Screens');
  // Pressed twice on purpose: a second press while the question is open must not count as consent.
  await press('Screens');
  expect(text(HEAD)).toContain('Edit: Window');
  await press('Leave');
  expect(text(HEAD)).toContain('1 of 8 screens in use');
});

// With an empty list the id `w` matches nothing. The way back must work without an open editor.
test('an unknown screen id shows a notice with a way back to the list', async () => {
  const { text, press } = await editorWith({ [SCREENS]: { screens: [] } });
  expect(text()).toContain('Screen not found');
  await press('Back to Screens');
  expect(text()).toContain('No screens yet.');
});

test('time slots with the draft or a preset are saved at once', async () => {
  const sent = vi.fn();
  const preset = { id: 'p1', name: 'Weekend', theme: 'cork', layout: 'B' };
  // Read at each request, so the same form is first refused and later accepted.
  let answer: Answer = 409;
  const { text, send, select, type, choose, press } = await editorWith(
    {
      [`GET ${SLOTS}`]: { schedules: [] },
      [`DELETE ${SLOTS}/a`]: 404,
      'GET /shops/s1/display-presets': { presets: [preset] },
      [`POST ${SLOTS}`]: (body) => {
        sent(body);
        return answer;
      },
    },
    '3',
  );
  const add = () => send('[data-form="slot"]');
  const form = () => text('[data-form="slot"]');
  // All days are chosen at first, so one click on each leaves none.
  for (const day of [1, 2, 3, 4, 5, 6, 0]) await choose(`[data-action="day"][data-v="${day}"]`);
  await add();
  expect(form()).toContain('Pick at least one day.');
  for (const day of [6, 0]) await choose(`[data-action="day"][data-v="${day}"]`);
  // The form starts at 09:00, so this end makes the slot empty.
  await type('#field-slotend', '09:00');
  await add();
  expect(form()).toContain('The start and end must be different.');
  // Midnight as an end means the end of the day, which makes it valid after a start at 09:00.
  await type('#field-slotend', '00:00');
  await select('#field-slotdesign', 'p1');
  await add();
  expect(form()).toContain('the most time slots it can hold');
  // Each day is a bit, with Sunday as bit 0 and Saturday as bit 6: 1 + 64 = 65. Times are minutes
  // of the day: 9 × 60 = 540, and midnight at the end is 24 × 60 = 1440, not 0.
  const slot = { days: 65, startMin: 540, endMin: 1440, theme: 'cork', layout: 'B', presetId: 'p1' };
  expect(sent).toHaveBeenLastCalledWith(slot);
  answer = { id: 'a', ...slot };
  await add();
  expect(text('[data-key="a"]')).toBe('Sat Sun · 09:00–24:00WeekendDelete');
  // The host answers this deletion with 404. A slot that is already gone counts as removed, so it
  // still leaves the list.
  await press('Delete');
  await press('Remove');
  expect(text()).toContain('No time slots.');
});

test('a preset is saved from the draft and needs a name', async () => {
  const sent = vi.fn();
  // The refusal carries a code, but the toast must show the editor's own sentence for status 409.
  let answer: Answer = new Refused(409, { error: 'limit_reached' });
  const { text, press, choose, type, send, container } = await editorWith({
    'POST /shops/s1/display-presets': (body) => {
      sent(body);
      return answer;
    },
  });
  await choose('[data-action="theme"][data-v="tavern"]');
  await press('Save as Preset');
  await send('[data-form="presetsave"]');
  expect(text('.qlmr-sh-toast')).toBe('A preset needs a name.');
  await type('#field-preset', 'Evening');
  await send('[data-form="presetsave"]');
  expect(text('.qlmr-sh-toast')).toContain('the limit of 50 presets');
  // From here on the host accepts. The form is still open with its name, so it can be sent again
  // as it is.
  answer = { id: 'p1', name: 'Evening', theme: 'tavern', layout: 'A' };
  await send('[data-form="presetsave"]');
  expect(sent.mock.lastCall?.[0]).toMatchObject({ name: 'Evening', theme: 'tavern', layout: 'A' });
  expect(container.querySelector('[data-form="presetsave"]')).toBeNull();
});

test('disconnecting a screen closes its editor without a question', async () => {
  const { text, choose, press, find } = await editorWith({ 'DELETE /shops/s1/screens/w': {} });
  // Makes the draft differ from the screen, since leaving an unchanged editor would raise no
  // question anyway.
  await choose('[data-action="layout"][data-v="F"]');
  await press('Revoke Screen');
  // Confirms the disconnecting itself. No second dialog about unpublished changes may follow, as
  // there is no screen left to publish to.
  find('dialog .qlmr-btn--danger').click();
  await settled();
  expect(text()).toContain('No screens yet.');
});

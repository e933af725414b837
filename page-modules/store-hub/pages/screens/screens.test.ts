/*
 * Drives the screens page of a shop through its controls, with a fake host that answers by method
 * and path. Each test mounts the page through `screensWith`, overrides the answers it cares about,
 * acts, and then reads the resulting text or the requests sent. An answer given as a function is
 * evaluated for each request, so a test can reassign a variable between two actions to turn a
 * refusal into a success.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type Answer, Refused, settled } from '#modules/kit/frame/testing/fake-host';
import { SCREENS, screensWith, WINDOW } from './testing/screens-page';

/**
 * Serves both as the key of a fake answer and as the entry looked for in `requests`, so the two
 * can't drift apart.
 */
const PAIR = 'POST /shops/s1/screens/pair';

// Relative times are counted from this noon: a TV last seen at 10:30 is expected to read "Seen 2h
// ago".
beforeEach(() => void vi.useFakeTimers({ now: new Date('2030-08-05T12:00:00Z') }));
afterEach(() => void vi.useRealTimers());

type Page = Awaited<ReturnType<typeof screensWith>>;

/**
 * Joins the six boxes with dots so that empty boxes stay visible: X and Y in boxes 1 and 2 give
 * ".X.Y...".
 */
const codeIn = ({ container }: Page) =>
  [...container.querySelectorAll<HTMLInputElement>('[data-field="code-box"]')]
    .map(({ value }) => value)
    .join('.');

/**
 * Gives the box number as a string, since it comes from `data-i`, or undefined if the focused
 * element has none.
 */
function focusedBox(): string | undefined {
  return (document.activeElement as HTMLElement | null)?.dataset.i;
}

/**
 * A dispatched paste event inserts nothing by itself, so letters that show up in the boxes were
 * put there by the page's own handler.
 */
function paste({ find }: Page, box: number, text: string): void {
  const clipboardData = new DataTransfer();
  clipboardData.setData('text/plain', text);
  find(`[data-field="code-box"][data-i="${box}"]`).dispatchEvent(
    new ClipboardEvent('paste', { bubbles: true, cancelable: true, clipboardData }),
  );
}

/**
 * A dispatched key press neither edits the input nor submits a form, so any effect of Backspace or
 * Enter comes from the page's handler.
 */
function key({ find }: Page, box: number, name: string): void {
  find(`[data-field="code-box"][data-i="${box}"]`).dispatchEvent(
    new KeyboardEvent('keydown', { key: name, bubbles: true, cancelable: true }),
  );
}

test('a card shows the content of its TV, and instructions if the TV is offline', async () => {
  const { text } = await screensWith({
    [SCREENS]: {
      screens: [
        { ...WINDOW, blocks: { store_hours: { enabled: false } }, message: { text: 'Hi' } },
        { id: 'f', name: '', theme: 'light', layout: 'F', lastSeenAt: '2030-08-05T10:30:00Z' },
        { id: 'g', name: 'Grid', layout: 'G', takeover: { tournamentId: 't', mode: 'break' }, online: true },
      ],
      allowance: 8,
      used: 2,
    },
    'GET /shops/s1/screens/w/schedules': { schedules: [{ id: 'a', days: 1, startMin: 0, endMin: 60 }] },
  });
  // The list has three screens but the answer says `used: 2`, which proves that the card shows the
  // host's number and not the length of the list.
  expect(text('[data-key="allowance"]')).toContain('2 / 8 screens in useMaximum 8 screens');
  expect(text('[data-screen="w"] header')).toBe('WindowOnlineNeon Arcade · Layout A · 1 time slot');
  // The default preview has three events and an empty list of announcements, hence "3" and "0". It
  // has no ads or releases, so those counts are unknown and left out instead of shown as 0. Store
  // hours are missing because their block is switched off.
  expect(text('[data-screen="w"] ul')).toBe('Events 3News & messages 0Ad slidesNew releasesMessage');
  expect(text('[data-screen="f"]')).toMatch(
    /ScreenSeen 2h ago.*\/tv on that TV to bring it back\. Seen 2h ago\..*Showing nowAd slidesWhat/,
  );
  expect(text('[data-screen="g"]')).toMatch(
    /Showing a break screen for a tournament.*Nothing is switched on\./,
  );
});

// The slot runs from minute 0 to 1440, a whole day (24 × 60), so the hour at which the test runs
// doesn't matter.
test('during a time slot, the card shows the design of that slot', async () => {
  const { text } = await screensWith({
    [SCREENS]: { screens: [{ ...WINDOW, theme: 'aurora' }] },
    'GET /shops/s1/screens/w/schedules': {
      schedules: [{ id: 'a', days: 127, startMin: 0, endMin: 1440, theme: 'neon', layout: 'F' }],
    },
  });
  // The header keeps the screen's own design, while the chips below follow the layout of the slot.
  expect(text('[data-screen="w"] header')).toContain('aurora · Layout A');
  expect(text('[data-sc="chips-w"]')).toBe('Showing nowAd slides');
});

test('a list that failed to load can be loaded again', async () => {
  // Read again at each request, so the assignment below decides what the retry gets.
  let answer: Answer = 500;
  const { text, press } = await screensWith({ [SCREENS]: () => answer });
  expect(text()).toContain('We could not load your screens.');
  answer = { screens: [] };
  await press('Try Again');
  expect(text()).toContain('No screens yet.');
});

// The `id` asks for the editor from the start, but with a failed list there is no screen to edit.
// The retry has to end in the editor, not in the list.
test('the editor of a screen opens once a failed list has been loaded again', async () => {
  let answer: Answer = 500;
  const { text, press } = await screensWith({ [SCREENS]: () => answer }, { id: 'w' });
  answer = { screens: [WINDOW] };
  await press('Try Again');
  expect(text('h1')).toBe('Edit: Window');
});

test('the code inputs can be typed into, corrected and pasted into like one field', async () => {
  const page = await screensWith({});
  await page.press('Add a TV');
  await page.press('Continue');
  // A whole code fills the boxes from the first one, even when pasted into box 4. The hyphen is
  // dropped, letters become capitals and the focus ends in the last box.
  paste(page, 4, 'abc-def');
  expect([codeIn(page), focusedBox()]).toEqual(['A.B.C.D.E.F', '5']);
  for (const box of [5, 4, 3, 2, 1, 0]) await page.type(`[data-field="code-box"][data-i="${box}"]`, '');
  // A shorter text starts at the box it is pasted into: boxes 1 and 2 are filled and the focus
  // moves on to 3.
  paste(page, 1, 'xy');
  expect([codeIn(page), focusedBox()]).toEqual(['.X.Y...', '3']);
  // Box 3 is empty, so Backspace clears the Y in box 2 and moves the focus there.
  key(page, 3, 'Backspace');
  expect([codeIn(page), focusedBox()]).toEqual(['.X....', '2']);
  await page.type('[data-field="code-box"][data-i="0"]', 'a');
  expect([codeIn(page), focusedBox()]).toEqual(['A.X....', '1']);
  // Only two of the six boxes are filled, and Enter still has to end in a message instead of doing
  // nothing.
  key(page, 1, 'Enter');
  expect(page.text('[data-key="pair"]')).toContain("That code didn't match.");
});

test('a TV is paired by its code, and a refusal keeps the entered values', async () => {
  let answer: Answer = 404;
  let screens: object[] = [];
  const page = await screensWith({
    [SCREENS]: () => ({ screens, allowance: 4 }),
    [PAIR]: () => answer,
  });
  const { press, type, send, text, requests, find } = page;
  const wizard = '[data-key="pair"]';
  await press('Add a TV');
  await press('Continue');
  paste(page, 0, 'ABCDEF');
  await press('Next');
  // A name of spaces counts as missing and must be caught before a request is made, which the
  // check of `requests` confirms.
  await type('#field-pname', '  ');
  await send('[data-form="pair"]');
  expect(text(wizard)).toContain('Give the screen a name');
  expect(requests).not.toContain(PAIR);

  await type('#field-pname', 'Front');
  find('[data-action="wz-theme"][data-v="cork"]').click();
  await send('[data-form="pair"]');
  expect(text(wizard)).toContain("That code didn't match.");
  // The wrong code leads back to the code step. The code is still filled in, so "Next" is enough
  // to return to the name.
  await press('Next');
  answer = 409;
  await send('[data-form="pair"]');
  expect(text(wizard)).toContain("You're using all 4 screens.");
  expect(find('#field-pname')).toHaveProperty('value', 'Front');
  answer = WINDOW;
  // The list has to change together with the pairing answer, so that a reload after pairing finds
  // the new screen.
  screens = [WINDOW];
  await send('[data-form="pair"]');
  expect(page.container.querySelector(wizard)).toBeNull();
  expect(text('[data-screen="w"] h3')).toBe('Window');
});

test('a quick message is sent with the selected duration', async () => {
  const sent = vi.fn();
  // The error is a code word, which `messageErrorText` replaces with a readable text.
  let answer: Answer = new Refused(400, { error: 'message_blocked' });
  const { text, press, type, send, requests } = await screensWith({
    'PUT /shops/s1/screens/w/message': (body) => {
      sent(body);
      return answer;
    },
  });
  await press('Show a Message Now');
  await send('[data-form="qm"]');
  expect(text('[data-form="qm"]')).toContain('Type a message first.');
  await type('#quick-message-w', '  Back   at 7pm ');
  // Cancelling keeps the draft: after reopening, the form is sent without typing again and reaches
  // the host.
  await press('Cancel');
  await press('Show a Message Now');
  await send('[data-form="qm"]');
  expect(text('[data-form="qm"]')).toContain("That message can't be used.");
  answer = { message: { text: 'Back at 7pm' } };
  // Forgets the requests made so far. Otherwise the preview request from the first load would
  // satisfy the last check, even if sending didn't renew the preview.
  requests.length = 0;
  await send('[data-form="qm"]');
  // Outer spaces are removed and inner ones collapsed. The time is matched anywhere in
  // `expiresAt`, so its date and zone are left open.
  expect(sent).toHaveBeenLastCalledWith({
    text: 'Back at 7pm',
    expiresAt: expect.stringMatching('T15:59:00'),
  });
  expect(text('[data-screen="w"] ul')).toContain('Message');
  expect(requests).toContain('GET /shops/s1/display-preview?screenId=w');
});

test('switching content takes effect at once and is reverted if it fails', async () => {
  const sent = vi.fn();
  let answer: Answer = 500;
  const { text, press, find } = await screensWith({
    'PATCH /shops/s1/screens/w': (body) => {
      sent(body);
      return answer;
    },
  });
  await press('What Plays Here');
  // Looks the checkbox up each time, because a redraw may replace the element.
  const events = () => find('[data-key="event_list"]') as HTMLInputElement;
  events().click();
  await settled();
  // Checked again after the 500: the switch has been put back, and the toast says why.
  expect([events().checked, text('.qlmr-sh-toast')]).toEqual([true, 'Could not save. Try again.']);
  answer = { ...WINDOW, blocks: { event_list: { enabled: false } } };
  events().click();
  await settled();
  expect(sent).toHaveBeenLastCalledWith({ blocks: { event_list: { enabled: false } } });
  expect(events().checked).toBe(false);
  expect(text('[data-screen="w"] ul')).not.toContain('Events');
});

// The switch is saved on the screen itself, but the running slot brings its own preset. Saving
// succeeds with 204, yet the TV won't change, so the toast has to say so.
test('says so if the preset of a time slot overrides the switch', async () => {
  const look = { theme: 'neon', layout: 'A' };
  const { text, press, find } = await screensWith({
    'GET /shops/s1/screens/w/schedules': {
      schedules: [{ id: 's', days: 127, startMin: 0, endMin: 1440, presetId: 'p', ...look }],
    },
    'GET /shops/s1/display-presets': { presets: [{ id: 'p', ...look }] },
    'PATCH /shops/s1/screens/w': 204,
  });
  await press('What Plays Here');
  find('[data-key="event_list"]').click();
  await settled();
  expect(text('.qlmr-sh-toast')).toContain('the TV shows the preset of its time slot');
});

test('switching a block keeps blocks that another member has switched off', async () => {
  // Records the request and also answers it with 204.
  const sent = vi.fn(() => 204);
  const off = { enabled: false };
  let blocks = {};
  const { press, find } = await screensWith({
    'GET /shops/s1/screens': () => ({ screens: [{ ...WINDOW, blocks }] }),
    'PATCH /shops/s1/screens/w': sent,
  });
  await press('What Plays Here');
  const flip = async (key: string) => {
    find(`[data-key="${key}"]`).click();
    await settled();
  };
  await flip('event_list');
  expect(sent).toHaveBeenLastCalledWith({ blocks: { event_list: off } });
  // Stands for a change made elsewhere after the page was drawn. The next request must still
  // contain `new_releases`, so it can't be built from the blocks that the page first loaded.
  blocks = { event_list: off, new_releases: off };
  await flip('store_hours');
  expect(sent).toHaveBeenLastCalledWith({ blocks: { ...blocks, store_hours: off } });
});

// With a 404 the screen is already gone, which is what the user wanted, so it leaves the list as
// after a normal removal.
test('disconnecting a screen that no longer exists counts as success', async () => {
  const { text, press } = await screensWith({ 'DELETE /shops/s1/screens/w': 404 });
  await press('Disconnect');
  expect(text('dialog')).toContain('Disconnect Window? The TV stops showing your content immediately.');
  await press('Cancel');
  await press('Disconnect');
  document.querySelector<HTMLElement>('dialog .qlmr-btn--danger')?.click();
  await settled();
  expect(text()).toContain('No screens yet.');
});

/*
 * Drives page modules through clicks, typing and submits in a simulated DOM and checks the
 * requests, the drawn markup and the focus. Before each test a shelf module is mounted on a shared
 * host, with an api that records every request in `asked` and leaves it pending until the test
 * answers it, so a test decides when and in which order answers arrive. Time stands still unless a
 * test or an answer advances the fake timers. Tests that need other markup show a `PageFrame` of
 * their own and close it themselves; those that reuse the host unmount the shelf first.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { button } from '#modules/kit/pieces/button';
import { dialog } from '#modules/kit/pieces/dialog';
import { enterIn, findIn, sendIn } from '#modules/kit/testing/controls';
import { html } from '#shared/lib/markup';
import { changeHandler } from './changes';
import type { ApiResult } from './host-api';
import { pageEvents } from './page-events';
import { PageFrame } from './page-frame';
import { mountShelf } from './testing/mount-shelf';

/**
 * The order matters: the first sell button must delete `a`, and the lending form posts game `a`
 * without a game being chosen.
 */
const GAMES = [
  { id: 'a', name: 'Azure Keep', players: 4 },
  { id: 'b', name: 'Brass Rails', players: 5 },
];

const host = document.createElement('div');

/** The requests so far, each with a function that answers it. */
let asked: { request: string; body: unknown; answer(ok: boolean, data?: unknown): Promise<void> }[];
/**
 * Some tests call this early, and `afterEach` then calls it again, so a second call has to be
 * harmless.
 */
let unmount: () => void;

beforeEach(async () => {
  // Has to come before mounting, so that the timers the module sets are fake ones.
  vi.useFakeTimers();
  document.body.replaceChildren(host);
  asked = [];
  const api = (method: string, path: string, body?: unknown) =>
    new Promise<ApiResult>((resolve) => {
      const answer = async (ok: boolean, data: unknown = null) => {
        resolve({ ok, status: ok ? 200 : 500, data });
        // Lets the handler go on with the answer and then fires the frame's redraw, which waits in
        // a timeout of 0 ms. When `answer` resolves, the result is on the page.
        await vi.advanceTimersByTimeAsync(1);
      };
      asked.push({ request: `${method} ${path}`, body, answer });
    });
  ({ unmount } = mountShelf(host, { api }));
  // Mounting requests the list of games. Taking that request out leaves `asked` empty, so
  // `asked[0]` is the first request of the test itself.
  await asked.shift()?.answer(true, GAMES);
});

afterEach(() => {
  // Unmount while the timers are still fake, so that the frame's `clearTimeout` reaches the timers
  // it has set.
  unmount();
  vi.useRealTimers();
});

const find = <T extends HTMLElement>(selector: string) => findIn<T>(host, selector);

const type = (name: string, value: string) => enterIn(host, `[name="${name}"]`, value);

const names = () => [...host.querySelectorAll('.qlmr-listrow__title')].map((title) => title.textContent);

test('a button ignores clicks while its handler runs', async () => {
  const sell = find('[data-action="sell"]');
  // These are separate clicks, not a double click, so `endDoubleClick` lets them through. The
  // second and third are dropped because the id of the control is in `#running` while the request
  // is pending.
  for (let press = 0; press < 3; press++) sell.click();
  expect(asked.map(({ request }) => request)).toEqual(['DELETE /games/a']);
  expect(sell.getAttribute('aria-disabled')).toBe('true');
  await asked[0]?.answer(false);
  expect(find('[role="alert"]').textContent).toBe('Could not sell the game.');
  // Works only if the failed run has also removed its id from `#running`; the second request
  // proves it.
  sell.click();
  expect(asked).toHaveLength(2);
});

test('a double click sends a form once, and does not close again what it opened', async () => {
  let isOpen = false;
  const send = vi.fn();
  unmount();
  const frame = new PageFrame(host);
  const events = pageEvents<object>()({
    actions: {
      toggle() {
        isOpen = !isOpen;
      },
    },
    forms: { send },
  });
  frame.show(
    {},
    {
      draw: () => html`
        <button type="button" aria-expanded="${isOpen}"${events.action('toggle')}></button>
        <form${events.form('send')}><button type="submit"></button></form>`,
      events: [events],
    },
  );
  for (const selector of ['[data-action]', '[type="submit"]']) {
    // Browsers count the clicks of a double click in `detail`. Both handlers are synchronous, so
    // `#running` is empty again by the second click and can't stop it. The events must be
    // cancelable, or `preventDefault` couldn't keep the second click from submitting the form.
    for (const detail of [1, 2]) {
      find(selector).dispatchEvent(new MouseEvent('click', { detail, bubbles: true, cancelable: true }));
    }
  }
  frame.close();
  expect(isOpen).toBe(true);
  expect(send).toHaveBeenCalledOnce();
});

test('a paging button that reaches the last page stops paging and keeps the focus', async () => {
  let page = 1;
  unmount();
  const frame = new PageFrame(host);
  const events = pageEvents<object>()({
    actions: {
      async turn() {
        page += 1;
      },
    },
  });
  const draw = () => html`${button('Next', { isAtEnd: page === 2, on: events.action('turn') })}`;
  frame.show({}, { draw, events: [events] });
  const next = find('button');
  next.focus();
  for (let press = 0; press < 2; press++) {
    next.click();
    // Lets `turn` finish, so that the second press is refused because the page is at its end and
    // not because the handler is still running. A press that got through would make `page` 3.
    await vi.advanceTimersByTimeAsync(1);
  }
  // The frame also sets `aria-disabled` while a handler runs. Here it must remain after the
  // handler is done, because the button was redrawn at its end.
  expect([page, next.getAttribute('aria-disabled'), document.activeElement]).toEqual([2, 'true', next]);
  frame.close();
});

test('two event tables of a module can use the same handler name', () => {
  const [leave, fold] = [vi.fn(), vi.fn()];
  // Each call takes a new table id. Both buttons get `data-action="back"` but differ in
  // `data-action-in`, so the first table finds no handler for the second button and only `fold` is
  // called.
  const parts = [leave, fold].map((back) => pageEvents<object>()({ actions: { back } }));
  const frame = new PageFrame(document.createElement('div'));
  frame.show(
    {},
    { draw: () => html`${parts.map((on) => html`<button${on.action('back')}></button>`)}`, events: parts },
  );
  frame.root.querySelectorAll('button')[1]?.click();
  frame.close();
  expect([leave, fold].map(({ mock }) => mock.calls.length)).toEqual([0, 1]);
});

test('a search waits for a pause in typing and ignores outdated answers', async () => {
  // No time passes between the two, so 'br' restarts the wait that 'b' began and only 'br' is
  // requested.
  for (const text of ['b', 'br']) type('search', text);
  await vi.advanceTimersByTimeAsync(300);
  type('search', 'a');
  await vi.advanceTimersByTimeAsync(300);
  expect(asked.map(({ request }) => request)).toEqual(['GET /games?q=br', 'GET /games?q=a']);
  // The newer request is answered first. If the late answer to 'br' weren't dropped, the list
  // would end up showing Brass Rails.
  await asked[1]?.answer(true, [GAMES[0]]);
  await asked[0]?.answer(true, [GAMES[1]]);
  expect(names()).toEqual(['Azure Keep']);
});

test('a form keeps its text after an error and is emptied after success', async () => {
  find('#shelf-tab-lending').click();
  const form = find<HTMLFormElement>('form');
  type('borrower', 'Maren');
  form.requestSubmit();
  form.requestSubmit();
  // `toMatchObject` also compares the length of the array, so this shows that the second submit
  // sent nothing.
  expect(asked).toMatchObject([{ request: 'POST /loans', body: { game: 'a', borrower: 'Maren' } }]);
  await asked[0]?.answer(false);
  expect(find<HTMLInputElement>('[name="borrower"]').value).toBe('Maren');
  form.requestSubmit();
  await asked[1]?.answer(true);
  expect(find<HTMLInputElement>('[name="borrower"]').value).toBe('');
  expect(find('[role="status"]').textContent).toBe('Maren has it now.');
});

test('a draft form is filled again when it reappears, unless it was sent', async () => {
  const leaveAndReturn = () => {
    for (const tab of ['games', 'lending']) find(`#shelf-tab-${tab}`).click();
  };
  const borrower = () => find<HTMLInputElement>('[name="borrower"]').value;
  // The first call only opens the lending tab; the second one removes the filled form and draws it
  // again.
  leaveAndReturn();
  type('borrower', 'Maren');
  leaveAndReturn();
  expect(borrower()).toBe('Maren');
  find<HTMLFormElement>('form').requestSubmit();
  await asked.find(({ request }) => request === 'POST /loans')?.answer(true);
  leaveAndReturn();
  expect(borrower()).toBe('');
});

test('an incomplete date is refused instead of being sent as empty', () => {
  find('#shelf-tab-lending').click();
  type('borrower', 'Maren');
  // Browsers report a half-typed date as an empty value with `badInput` set. An own property on
  // the element imitates that, since it hides the getter of the prototype.
  Object.defineProperty(find('[name="until"]'), 'validity', { value: { badInput: true } });
  sendIn(host, 'form');
  expect(asked).toEqual([]);
  expect(document.activeElement).toBe(find('[name="until"]'));
});

test('a form is blocked while it is sent, and an error is shown even after it was closed', async () => {
  const tab = (name: string) => find(`#shelf-tab-${name}`).click();
  tab('lending');
  type('borrower', 'Maren');
  const field = find('[name="borrower"]');
  field.focus();
  find<HTMLFormElement>('form').requestSubmit();
  // One event for each way to alter the form: a key, a paste and a click. They are cancelable,
  // because otherwise `defaultPrevented` would stay false even if the frame blocked them.
  const events = [
    new KeyboardEvent('keydown', { key: 'a', bubbles: true, cancelable: true }),
    new InputEvent('beforeinput', { inputType: 'insertFromPaste', bubbles: true, cancelable: true }),
    new MouseEvent('click', { bubbles: true, cancelable: true }),
  ];
  for (const event of events) field.dispatchEvent(event);
  expect(events.map(({ defaultPrevented }) => defaultPrevented)).toEqual([true, true, true]);
  expect(document.activeElement).toBe(field);

  tab('games');
  await asked[0]?.answer(false);
  // The form is gone by now, so the error is looked up in the whole document instead of the host.
  expect(document.querySelector('.qlmr-said[role="alert"]')?.textContent).toBe('Could not lend the game.');
  tab('lending');
  expect(find<HTMLInputElement>('[name="borrower"]').value).toBe('Maren');
  expect(find('form').getAttribute('aria-disabled')).toBeNull();
});

test('a dialog cannot be closed while its form is sent, and Escape asks before it discards text', async () => {
  let isOpen = true;
  let settle = () => {};
  const events = pageEvents<object>()({
    actions: {
      close() {
        isOpen = false;
      },
    },
    forms: {
      send: () =>
        new Promise<void>((resolve) => {
          settle = resolve;
        }),
    },
  });
  const frame = new PageFrame(document.body.appendChild(document.createElement('div')));
  frame.show(
    {},
    {
      draw: () =>
        isOpen
          ? dialog(
              { label: 'Lend', on: events.action('close') },
              html`<form${events.form('send')}><input></form>`,
            )
          : html``,
      events: [events],
    },
  );
  const pressEscape = () =>
    document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));
  frame.root.querySelector('form')?.requestSubmit();
  pressEscape();
  expect(isOpen).toBe(true);
  settle();
  await vi.advanceTimersByTimeAsync(1);

  const field = frame.root.querySelector('input');
  // No input event is fired, so the question has to come from what the field holds at the moment.
  if (field) field.value = 'Maren';
  const press = (selector: string) => frame.root.querySelector<HTMLElement>(selector)?.click();
  pressEscape();
  expect(isOpen, 'while it asks').toBe(true);
  press('[data-confirm="no"]');
  press('[aria-label="Close"]');
  expect(isOpen).toBe(false);
  frame.close();
});

test('a form that was closed and reopened during its request is emptied, too', async () => {
  const tab = (name: string) => find(`#shelf-tab-${name}`).click();
  tab('lending');
  type('borrower', 'Maren');
  find<HTMLFormElement>('form').requestSubmit();
  for (const name of ['games', 'lending']) tab(name);
  // The running form is recognized by its handler name and data, not by its element, so a form
  // drawn anew is blocked as well.
  expect(find('form').getAttribute('aria-disabled')).toBe('true');
  await asked[0]?.answer(true);
  expect(find<HTMLInputElement>('[name="borrower"]').value).toBe('');
});

test('a change is ignored while another of its place runs, whose result is scrolled into view', async () => {
  const seen = vi.spyOn(Element.prototype, 'scrollIntoView');
  const [first, second] = host.querySelectorAll<HTMLElement>('[data-action="sell"]');
  first?.click();
  // This button has the data of another game and hence another id, so `#running` doesn't stop it;
  // the place that both changes share does.
  second?.click();
  await asked.shift()?.answer(false);
  // `contexts` holds the `this` of each call: exactly one element was scrolled to, the alert.
  expect(seen.mock.contexts).toEqual([find('[role="alert"]')]);
  expect(asked).toEqual([]);
  second?.click();
  expect(asked.map(({ request }) => request)).toEqual(['DELETE /games/b']);
});

test('a button works again after a question of the host, even if the host never reports a cancel', () => {
  unmount();
  const frame = new PageFrame(host);
  const confirm = vi.fn<(message: string, options: object, onYes: () => void) => void>();
  const send = vi.fn(async () => ({ ok: true, status: 200, data: null }));
  const page = { frame, confirm, refresh: async () => {} };
  const ask = () => ({ message: 'End it?', yes: 'End' });
  const end = changeHandler<object, typeof page>({ place: 'end', ask, send, failure: 'Could not end it.' });
  const events = pageEvents<typeof page>()({ actions: { end } });
  frame.show(page, { draw: () => html`${button('End', { on: events.action('end') })}`, events: [events] });
  // The host calls nothing back after the first question. If the handler counted as running until
  // an answer came, the second press would ask nothing.
  for (let press = 0; press < 2; press++) find('button').click();
  expect(confirm.mock.calls.map(([message]) => message)).toEqual(['End it?', 'End it?']);
  expect(send).not.toHaveBeenCalled();
  // The third argument is `onYes`, so this is the user confirming the latest question.
  confirm.mock.lastCall?.[2]();
  expect(send).toHaveBeenCalledOnce();
  frame.close();
});

test('a silent change is announced to screen readers, and the focus stays nearby', async () => {
  find('[data-action="sell"]').focus();
  find('[data-action="sell"]').click();
  // Browsers take the focus from a button that becomes disabled; happy-dom doesn't.
  find('[data-action="sell"]').blur();
  await asked.shift()?.answer(true);
  // Selling is followed by a new request for the list. Its answer lacks game `a`, so the button
  // that had the focus disappears and the tab panel gets it.
  await asked.shift()?.answer(true, [GAMES[1]]);
  expect(document.querySelector('[aria-live]')?.textContent).toBe('Done.');
  expect(document.activeElement).toBe(find('[role="tabpanel"]'));
});

test('a nested module handles only its own controls', () => {
  const inner = document.createElement('div');
  find('[role="tabpanel"]').append(inner);
  const nested = mountShelf(inner, { api: async () => ({ ok: true, status: 200, data: [] }) });
  // The click bubbles on to the outer root, which has a tab with the same id. The outer module
  // must still show its games tab afterwards.
  inner.querySelector<HTMLElement>('#shelf-tab-lending')?.click();
  expect(inner.querySelector('form')).not.toBeNull();
  expect(host.querySelector('#shelf-tab-games')?.getAttribute('aria-selected')).toBe('true');
  nested.unmount();
});

test('the data of an answer is drawn even if another redraw comes just before it', async () => {
  const frame = new PageFrame(document.createElement('div'));
  let text = 'old';
  frame.show({}, { draw: () => html`${text}`, events: [] });
  void frame.ask(Promise.resolve({})).then(() => {
    text = 'new';
  });
  // Redraws between all microtasks, so one falls between the answer and the callback that stores
  // it. The last redraw of the loop still draws 'old'; only the timeout set by `ask` can draw
  // 'new', so `redraw` must not cancel it.
  while (text === 'old') {
    frame.redraw();
    await null;
  }
  await vi.advanceTimersByTimeAsync(1);
  expect(frame.root.textContent).toBe('new');
  frame.close();
});

test('a closed module ignores late answers and timers', async () => {
  find('[data-action="sell"]').click();
  type('search', 'a');
  unmount();
  await asked[0]?.answer(true);
  // Longer than the 300 ms a search waits, so a timer that survived the unmount would add its
  // request to `asked`.
  await vi.advanceTimersByTimeAsync(1000);
  expect(host.innerHTML).toBe('');
  expect(asked.map(({ request }) => request)).toEqual(['DELETE /games/a']);
});

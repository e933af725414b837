/*
 * Renders the real RulesPanel and drives it through its stores, clicks, timers and pointer and key
 * events. The stores and localStorage outlive a single test, so the hooks close the panel, remove
 * the chats and clear the stored width. Fake timers make the loading limit testable to the
 * millisecond.
 */
import { act } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { pressKey } from '../../../core/testing/controls';
import { render } from '../../../core/testing/render';
import { useChatShareTargets } from './chat-share-targets';
import { fittingWidth, storedPanelWidth } from './panel-width';
import { RulesPanel } from './rules-panel';
import { useRulesPanelStore } from './rules-panel-store';
import { RULES_PANEL_LOAD_FALLBACK_MS } from './rules-site';

const { open, close } = useRulesPanelStore.getState();
/**
 * Taken before the spy is installed, since the mock would otherwise call itself. The binding keeps
 * `document` as the receiver.
 */
const createElement = document.createElement.bind(document);

beforeEach(() => {
  vi.useFakeTimers();
  localStorage.clear();
  // The test environment can't load iframes and would log errors.
  vi.spyOn(document, 'createElement').mockImplementation((tag: string) =>
    createElement(tag === 'iframe' ? 'div' : tag),
  );
});

afterEach(() => {
  // Closing keeps the target, so the last page carries over to the next test. Tests that depend on
  // a page therefore open it explicitly.
  act(close);
  useChatShareTargets.setState({ entries: [] });
  vi.useRealTimers();
});

const button = (label: string) =>
  [...document.querySelectorAll('button')].find(({ textContent }) => textContent === label);
const siteLink = () => document.querySelector('a')?.getAttribute('href');

test('the panel opens with the page at which it was closed', () => {
  render(<RulesPanel />);
  expect(siteLink()).toBeUndefined();
  act(() => open({ kind: 'hero', slug: 'barbarian' }));
  const url = siteLink();
  expect(url).toMatch(/barbarian$/);
  act(close);
  // Without an argument, open leaves the stored target alone.
  act(() => open());
  expect(siteLink()).toBe(url);
});

test('a page is shared to the chat of the match first, and only if chats can show it', () => {
  render(<RulesPanel />);
  act(() => open({ kind: 'token', slug: 'burn' }));
  expect(button('Share this page')).toBeUndefined();

  const [toGame, toSocial] = [vi.fn(), vi.fn()];
  const { register } = useChatShareTargets.getState();
  let leaveGame = () => {};
  act(() => {
    // The match registers first, so the social chat is the newest entry. The match still wins by
    // its kind, and the social chat gets its turn only after leaveGame.
    leaveGame = register('game', toGame);
    register('social', toSocial);
  });
  act(() => button('Share this page')?.click());
  expect(toGame).toHaveBeenCalledWith('<share:scrollwick:token-burn>');
  act(leaveGame);
  // The label stays because the page is the same, but the button still sends.
  act(() => button('Sent to chat')?.click());
  expect(toSocial).toHaveBeenCalledOnce();

  // The social chat is still registered, so the button can only be gone because this page has no
  // reference id.
  act(() => open({ kind: 'hero', slug: 'nobody' }));
  expect(button('Share this page')).toBeUndefined();
});

test("a site that doesn't load can be opened in the browser", () => {
  render(<RulesPanel />);
  act(() => open({ kind: 'home' }));
  const notice = () => document.querySelector('[role="status"]');
  act(() => vi.advanceTimersByTime(RULES_PANEL_LOAD_FALLBACK_MS - 1));
  expect(notice()).toBeNull();
  act(() => vi.advanceTimersByTime(1));
  expect(notice()?.textContent).toContain('slow or blocked');
  const tell = (event: string) =>
    act(() => document.querySelector('[title^="Official rules"]')?.dispatchEvent(new Event(event)));
  tell('load');
  expect(notice()).toBeNull();
  tell('error');
  expect(notice()).not.toBeNull();
});

// Zero is a valid number and is raised to the minimum of 320, while text without a number and a
// missing value give the default of 420.
test.each([
  ['1200', 900],
  ['100', 320],
  ['0', 320],
  ['400.6', 401],
  ['abc', 420],
  [null, 420],
])('the stored width %j is read as %i', (stored, width) => {
  if (stored) localStorage.setItem('qlmr.scrollwick.width', stored);
  expect(storedPanelWidth.read()).toBe(width);
});

// The screen keeps 384 pixels: 1200 - 384 = 816. In a room of 500 only 116 would be left, and
// there the panel's minimum of 320 wins.
test.each([
  [900, 1200, 816],
  [900, 1000, 616],
  [420, 1000, 420],
  [420, 500, 320],
])('with a wanted width of %i in a room of %i pixels, the panel is %i pixels wide', (wanted, room, width) => {
  expect(fittingWidth(wanted, room)).toBe(width);
});

test('the panel can be resized by mouse and keyboard, and its width is stored', () => {
  // There are 616 pixels left for the panel.
  vi.spyOn(HTMLElement.prototype, 'offsetWidth', 'get').mockReturnValue(500);
  // The panel measures its next sibling, so `main` is needed. Without it the room would stay 0 and
  // the width 320.
  render(
    <>
      <RulesPanel />
      <main />
    </>,
  );
  act(() => open());
  const handle = document.querySelector<HTMLElement>('[role="separator"]');
  if (!handle) throw new Error('The panel has no handle');
  // The dispatched events belong to no real pointer that could be captured, so the test also sends
  // the loss of capture itself.
  handle.setPointerCapture = () => {};
  const move = (type: string, clientX = 0) =>
    act(() => handle.dispatchEvent(new PointerEvent(type, { clientX, bubbles: true, cancelable: true })));
  // The panel starts at 420, so the grip is 500 - 420 = 80 and the move to 450 gives 370. Nothing
  // is stored until the drag ends.
  move('pointerdown', 500);
  move('pointermove', 450);
  expect(handle.getAttribute('aria-valuenow')).toBe('370');
  expect(storedPanelWidth.read()).toBe(420);
  // The grip is still 80, so 2000 asks for 1920 and is cut to 616. That width has to come from the
  // drag itself, not from the rendered state.
  act(() => {
    // The drag ends before React has rendered the last width.
    for (const [type, clientX] of [
      ['pointermove', 2000],
      ['lostpointercapture', 0],
    ] as const) {
      handle.dispatchEvent(new PointerEvent(type, { clientX, bubbles: true }));
    }
  });
  expect(storedPanelWidth.read()).toBe(616);

  // The new grip is 700 - 616 = 84, hence 650 - 84 = 566. The arrow key then adds its step of 20.
  move('pointerdown', 700);
  move('pointermove', 650);
  move('lostpointercapture');
  expect(storedPanelWidth.read()).toBe(566);

  handle.focus();
  pressKey('ArrowRight');
  expect(storedPanelWidth.read()).toBe(586);
});

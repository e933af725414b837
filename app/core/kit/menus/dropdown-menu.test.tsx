/*
 * Drives the menu like a user: `openMenu` renders a screen and clicks the trigger, then the tests
 * press keys or click and check the focus and whether the menu exists. They search the whole
 * document, because the menu is rendered through a portal and not next to its trigger. `navigate`
 * is set when `HouseActions` renders, so it can only be used after that.
 */
import { act } from 'react';
import { MemoryRouter, type NavigateFunction, useNavigate } from 'react-router';
import { beforeEach, expect, test, vi } from 'vitest';
import { pressKey } from '../../testing/controls';
import { render } from '../../testing/render';
import { ModalOverlay } from '../overlays/modal-overlay';
import { DropdownMenu } from './dropdown-menu';

/**
 * Is called with whether the menu was still open when the item's action ran.
 */
const onLeave = vi.fn();
let navigate: NavigateFunction;

const focused = () => document.activeElement?.textContent;
const isOpen = () => document.querySelector('[role="menu"]') !== null;
const trigger = () => document.querySelector<HTMLElement>('[aria-haspopup="menu"]');
/**
 * `act` applies the state updates, so the document can be checked right after the click.
 */
const click = (element?: HTMLElement | null) => act(() => element?.click());

function HouseActions() {
  // The hook works only in a component inside the router, so the function is handed out through
  // the variable.
  navigate = useNavigate();
  return (
    <DropdownMenu label="House actions" trigger="Actions">
      <button type="button" role="menuitem" disabled>
        Promote
      </button>
      <button type="button" role="menuitem">
        Invite
      </button>
      <button type="button" role="menuitem" onClick={() => onLeave(isOpen())}>
        Leave
      </button>
    </DropdownMenu>
  );
}

beforeEach(() => void vi.clearAllMocks());

function openMenu(screen = <HouseActions />) {
  render(<MemoryRouter>{screen}</MemoryRouter>);
  click(trigger());
}

test('arrow keys move through the items and wrap around', () => {
  openMenu();
  // `Promote` comes first but is disabled, so the focus starts on the second item. ArrowUp skips
  // it as well and wraps around to `Leave`.
  expect(focused()).toBe('Invite');
  pressKey('ArrowUp');
  expect(focused()).toBe('Leave');
  pressKey('ArrowDown');
  expect(focused()).toBe('Invite');
});

test('a chosen item runs its action first, then the trigger gets the focus', () => {
  openMenu();
  click(document.querySelector<HTMLElement>('[role="menuitem"]:last-child'));
  // The click reaches the item's own handler before it bubbles up to the menu, which then closes.
  // The action therefore still sees an open menu.
  expect(onLeave).toHaveBeenCalledWith(true);
  expect(isOpen()).toBe(false);
  expect(document.activeElement).toBe(trigger());
});

test("items of a group can be reached by arrow keys and don't close the menu", () => {
  openMenu(
    <DropdownMenu label="Sound" trigger="Sound">
      {/* biome-ignore lint/a11y/useSemanticElements: a menu can contain groups, but no fieldset. */}
      <div role="group">
        <button type="button" role="menuitem">
          Louder
        </button>
        <input type="checkbox" role="menuitemcheckbox" aria-checked={false} aria-label="Mute" />
      </div>
    </DropdownMenu>,
  );
  // This is `Louder`. It has the role of an item but isn't a direct child of the menu, and only
  // direct children close it.
  click(document.querySelector<HTMLElement>('[role="menuitem"]'));
  expect(isOpen()).toBe(true);
  pressKey('ArrowDown');
  // The arrow keys find it because its role starts with `menuitem`. It has no text, so the label
  // identifies it.
  expect(document.activeElement?.getAttribute('aria-label')).toBe('Mute');
});

// The last column says whether the trigger has the focus afterwards. Only Escape gives it back.
// `click()` fires no mousedown and doesn't move the focus, so the second case tests the trigger's
// toggle alone.
test.each([
  ['Escape', () => pressKey('Escape'), true],
  ['another click on the trigger', () => click(trigger()), false],
  ['a press elsewhere', () => act(() => document.body.dispatchEvent(new MouseEvent('mousedown'))), false],
  ['another screen', () => act(() => navigate('/houses')), false],
])('%s closes the menu', (_, leave, returnsFocus) => {
  openMenu();
  leave();
  expect(isOpen()).toBe(false);
  expect(document.activeElement === trigger()).toBe(returnsFocus);
});

// Stepping and closing share one mock, so the last check covers both: ArrowRight must not step the
// dialog, and Escape must not close it.
test('in a dialog the menu lies above the dialog, and Escape closes only the menu', () => {
  const onClose = vi.fn();
  openMenu(
    <ModalOverlay ariaLabel="House" onStep={onClose} onClose={onClose}>
      <HouseActions />
    </ModalOverlay>,
  );
  expect(document.querySelector('[role="menu"]')?.closest('.qlmr-overlay')).not.toBeNull();
  pressKey('ArrowRight');
  pressKey('Escape');
  expect(isOpen()).toBe(false);
  expect(onClose).not.toHaveBeenCalled();
});

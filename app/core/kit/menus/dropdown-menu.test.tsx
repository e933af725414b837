import { act } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { pressKey } from '../../testing/press-key';
import { render } from '../../testing/render';
import { DropdownMenu } from './dropdown-menu';

const onLeave = vi.fn();
let trigger: HTMLElement;

const focused = () => document.activeElement?.textContent;
const isOpen = () => document.querySelector('[role="menu"]') !== null;
const click = (element: Element | null) => act(() => (element as HTMLElement).click());

beforeEach(() => {
  vi.clearAllMocks();
  const { host } = render(
    <DropdownMenu label="House actions" trigger="Actions">
      <button type="button" role="menuitem">
        Invite
      </button>
      <button type="button" role="menuitem" onClick={() => onLeave(isOpen())}>
        Leave
      </button>
    </DropdownMenu>,
  );
  trigger = host.querySelector('button') as HTMLElement;
  click(trigger);
});

test('the arrows go round among the items', () => {
  expect(focused()).toBe('Invite');
  pressKey('ArrowUp');
  expect(focused()).toBe('Leave');
  pressKey('ArrowDown');
  expect(focused()).toBe('Invite');
});

test('a chosen item acts first, then the trigger has the focus', () => {
  click(document.querySelectorAll('[role="menuitem"]')[1] ?? null);
  expect(onLeave).toHaveBeenCalledWith(true);
  expect(isOpen()).toBe(false);
  expect(document.activeElement).toBe(trigger);
});

test.each([
  ['Escape', () => pressKey('Escape'), true],
  ['another click on the trigger', () => click(trigger), false],
  ['a press elsewhere', () => act(() => document.body.dispatchEvent(new MouseEvent('mousedown'))), false],
  ['another screen', () => act(() => window.dispatchEvent(new Event('hashchange'))), false],
])('%s closes it', (_, leave, returnsFocus) => {
  leave();
  expect(isOpen()).toBe(false);
  expect(document.activeElement === trigger).toBe(returnsFocus);
});

/*
 * Checks the keyboard behaviour, the ARIA links and the scrolling of `Tabs`, using a small profile
 * whose panel shows the value of the selected tab. The scrolling test replaces the measured
 * positions of elements, as the test page has no layout.
 */
import { act, useState } from 'react';
import { expect, test, vi } from 'vitest';
import { pressKey } from '../../testing/controls';
import { render } from '../../testing/render';
import { Tabs } from './tabs';

const TABS = [
  { value: 'overview', label: 'Overview' },
  { value: 'decks', label: 'Decks', count: 0 },
  { value: 'history', label: 'History' },
] as const;

function Profile() {
  const [tab, setTab] = useState<(typeof TABS)[number]['value']>('overview');
  return (
    <Tabs name="profile" label="Profile sections" tabs={TABS} value={tab} onChange={setTab}>
      {tab}
    </Tabs>
  );
}

test('arrow keys select the next tab, and the selected one is the only Tab stop', () => {
  const { host } = render(<Profile />);
  const tabs = [...host.querySelectorAll<HTMLElement>('[role="tab"]')];
  tabs[0]?.focus();
  // Left wraps around from the first tab to the third. The two steps to the right then wrap to the
  // first and reach `Decks`.
  pressKey('ArrowLeft');
  expect(document.activeElement).toBe(tabs[2]);
  pressKey('ArrowRight');
  pressKey('ArrowRight');
  // The bar reacts to left and right only, so `Decks` keeps the focus.
  expect(pressKey('ArrowDown')).toBe(true);
  expect(document.activeElement?.textContent).toBe('Decks 0');
  expect(tabs.map((tab) => [tab.getAttribute('aria-selected'), tab.tabIndex])).toEqual([
    ['false', -1],
    ['true', 0],
    ['false', -1],
  ]);
  const panel = host.querySelector('[role="tabpanel"]');
  expect(panel?.textContent).toBe('decks');
  expect(panel?.id).toBe(tabs[1]?.getAttribute('aria-controls'));
  expect(panel?.getAttribute('aria-labelledby')).toBe(tabs[1]?.id);
});

test('a bar that is too narrow scrolls to the selected tab and shows part of the next one', () => {
  // Three tabs of 100 pixels in a bar of 150.
  vi.spyOn(HTMLElement.prototype, 'getBoundingClientRect').mockImplementation(function (this: HTMLElement) {
    const bar = this.closest('[role="tablist"]');
    const place = [...(bar?.children ?? [])].indexOf(this);
    // The bar is not among its own children, so it gets the place -1 and the width 150. A tab
    // moves left by as much as the bar is scrolled.
    return place === -1 ? new DOMRect(0, 0, 150) : new DOMRect(place * 100 - (bar?.scrollLeft ?? 0), 0, 100);
  });
  const { host } = render(<Profile />);
  const bar = host.querySelector('[role="tablist"]');
  const scrolledTo = (label: string) => {
    act(() => [...host.querySelectorAll('button')].find((tab) => tab.textContent?.includes(label))?.click());
    return bar?.scrollLeft;
  };
  // Each result leaves 40 pixels for the neighbouring tab: 300 - 150 + 40 = 190, then 100 - 40 =
  // 60 and 0 - 40 = -40. The order matters, as each step starts from the previous position. A
  // browser would limit the values to the range it can scroll.
  expect(['History', 'Decks', 'Overview'].map(scrolledTo)).toEqual([190, 60, -40]);
});

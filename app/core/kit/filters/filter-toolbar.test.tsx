/*
 * Runs the whole toolbar inside a small screen that answers the callbacks by updating its own
 * state, as a real screen would. The tests click, type and press keys in the DOM, then check what
 * was reported and what the buttons show. Fake timers control the delay after which a typed range
 * is reported. The two callbacks are shared by the tests, so their calls are cleared before each
 * one.
 */
import { act, useState } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { pressKey } from '../../testing/controls';
import { render } from '../../testing/render';
import type { FilterFacet, NumberRange } from './filter-facet';
import { FilterToolbar } from './filter-toolbar';

/**
 * The search "dr" matches Draw and Adrift but not Red, so a test can tell the shown options from
 * the hidden ones.
 */
const COLOURS = ['Red', 'Draw', 'Adrift'].map((value) => ({ value }));
const onEnumChange = vi.fn();
const onRangeChange = vi.fn();

/** A minimal screen that keeps the state of its filters. */
function CardBrowser() {
  const [colours, setColours] = useState<readonly string[]>(['Red']);
  const [status, setStatus] = useState<readonly string[]>(['Adrift']);
  const [cost, setCost] = useState<NumberRange>({ min: null, max: null });
  // This array and the state objects in it are new on every render, so the filters also have to
  // cope with an equal range in a new object.
  const filters: FilterFacet[] = [
    { spec: { id: 'colour', label: 'Colour', kind: 'enum', values: COLOURS }, state: { selected: colours } },
    {
      spec: { id: 'status', label: 'Status', kind: 'enum', values: COLOURS, single: true },
      state: { selected: status },
    },
    { spec: { id: 'cost', label: 'Cost', kind: 'range' }, state: { ...cost } },
  ];
  // Set on each render, so that the mocks update the state of the screen that is currently
  // mounted. A test can override a single call with `mockImplementationOnce`.
  onEnumChange.mockImplementation((id, selected) => (id === 'colour' ? setColours : setStatus)(selected));
  onRangeChange.mockImplementation((_, range) => setCost(range));
  const clear = () => setCost({ min: null, max: null });
  return <FilterToolbar filters={filters} {...{ onEnumChange, onRangeChange }} showClear onClear={clear} />;
}

let host: HTMLElement;

/**
 * Without `facet`, the first match in the whole toolbar is returned. That is enough for controls
 * inside a panel, because only one panel is open at a time.
 */
function part<T extends HTMLElement>(role: string, facet = ''): T {
  const found = host.querySelector<T>(`${facet && `[data-facet-id="${facet}"] `}[data-role="${role}"]`);
  if (!found) throw new Error(`No element with the role ${role}`);
  return found;
}

/**
 * Clicks the trigger, which toggles: calling this for a filter that is already open closes it.
 */
const open = (facet: string) => act(() => part('trigger', facet).click());

function type(role: string, text: string) {
  const input = part<HTMLInputElement>(role);
  // Use the setter of the prototype: React replaces the element's own and would miss the change.
  Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')?.set?.call(input, text);
  // React listens for `input` at its root to call `onChange`, so the event has to bubble.
  act(() => input.dispatchEvent(new Event('input', { bubbles: true })));
}

const shownOptions = () =>
  [...host.querySelectorAll<HTMLElement>('.fb-option')].map(({ dataset }) => dataset.value);
const focusedOption = () => document.activeElement?.closest<HTMLElement>('.fb-option')?.dataset.value;

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  host = render(<CardBrowser />).host;
});

test('a search limits which options are shown and which ones "Select all" and "Deselect all" change', () => {
  open('colour');
  // The search field comes first in the panel, but a filter of the kind "enum" focuses an option
  // instead.
  expect(focusedOption()).toBe('Red');
  type('search', 'dr');
  expect(shownOptions()).toEqual(['Draw', 'Adrift']);
  act(() => part('select-all').click());
  // Red is hidden by the search but was already chosen, so it stays in the list: Red plus the
  // shown Draw and Adrift makes three.
  expect(onEnumChange).toHaveBeenLastCalledWith('colour', ['Red', 'Draw', 'Adrift']);
  expect(part('trigger', 'colour').textContent).toBe('Colour (3)');
  act(() => part('deselect-all').click());
  expect(onEnumChange).toHaveBeenLastCalledWith('colour', ['Red']);
  type('search', 'x');
  expect(part('options').textContent).toBe('No matches');
});

test('arrow keys move between the options of a single choice without selecting one', () => {
  open('status');
  expect(focusedOption()).toBe('Adrift');
  // Adrift is the last option, so moving down wraps around to Red.
  pressKey('ArrowDown');
  expect(focusedOption()).toBe('Red');
  expect(onEnumChange).not.toHaveBeenCalled();
  act(() => (document.activeElement as HTMLElement).click());
  expect(onEnumChange).toHaveBeenCalledExactlyOnceWith('status', ['Red']);
  type('search', 'dr');
  // Red is both the selected and the last focused option, but the search hides it. The first shown
  // option, Draw, has to become the Tab stop, or Tab couldn't reach the group.
  expect(part('option').tabIndex).toBe(0);
});

test('Escape closes a filter and focuses its button, and opening another filter closes it too', () => {
  open('colour');
  // The panel handles keys itself and the trigger is outside of it, so the first Escape has no
  // effect.
  part('trigger', 'colour').focus();
  pressKey('Escape');
  expect(host.querySelector('.fb-panel')).not.toBeNull();
  part('search').focus();
  pressKey('Escape');
  expect(host.querySelector('.fb-panel')).toBeNull();
  expect(document.activeElement).toBe(part('trigger', 'colour'));
  open('colour');
  open('cost');
  expect(host.querySelectorAll('.fb-panel')).toHaveLength(1);
  expect(document.activeElement).toBe(part('range-min'));
});

test('a range is reported once, when the user stops typing', () => {
  open('cost');
  type('range-min', '1');
  act(() => vi.advanceTimersByTime(249));
  // Typing again after 249 ms restarts the delay of 250 ms. Another 249 ms later nothing has been
  // reported yet, although the button already counts the draft.
  type('range-min', '12');
  expect(part('trigger', 'cost').textContent).toBe('Cost (1)');
  act(() => vi.advanceTimersByTime(249));
  expect(onRangeChange).not.toHaveBeenCalled();
  act(() => vi.advanceTimersByTime(1000));
  expect(onRangeChange).toHaveBeenCalledExactlyOnceWith('cost', { min: 12, max: null });
  // An empty number input has the value NaN, which is turned into null, meaning no limit.
  type('range-min', '');
  act(() => vi.advanceTimersByTime(250));
  expect(onRangeChange).toHaveBeenLastCalledWith('cost', { min: null, max: null });
  expect(part('trigger', 'cost').textContent).toBe('Cost');
});

test('text that is being typed survives re-renders and late updates of the screen', () => {
  open('cost');
  type('range-max', '5');
  // Renders the screen again, which passes the cost as a new object with equal limits. While the
  // filter is open, that must not discard the draft.
  act(() => onEnumChange('colour', []));
  expect(part<HTMLInputElement>('range-max').value).toBe('5');

  const answer = onRangeChange.getMockImplementation();
  // The screen applies the 5 only 100 ms after it was reported. By then the field says 50, which
  // is not reported yet and must not be overwritten by the late 5.
  onRangeChange.mockImplementationOnce((...change) => setTimeout(() => answer?.(...change), 100));
  act(() => vi.advanceTimersByTime(250));
  type('range-max', '50');
  act(() => vi.advanceTimersByTime(100));
  expect(part<HTMLInputElement>('range-max').value).toBe('50');
});

test('a typed range is still there after the filter was closed, even if the screen ignored it', () => {
  onRangeChange.mockImplementationOnce(() => {});
  open('cost');
  type('range-min', '3');
  // This click closes the filter and reports the 3, which the screen ignores. The next one opens
  // it again, and the draft that was kept fills the field.
  open('cost');
  expect(part('trigger', 'cost').textContent).toBe('Cost (1)');
  open('cost');
  expect(part<HTMLInputElement>('range-min').value).toBe('3');
});

test('clearing empties a range, even if the screen applies both changes at once', () => {
  const answers: (() => void)[] = [];
  const answer = onRangeChange.getMockImplementation();
  onRangeChange.mockImplementationOnce((...change) => answers.push(() => answer?.(...change)));
  open('cost');
  type('range-min', '3');
  // Clearing first reports the 3, but the screen holds its answer back. All updates then land
  // together, so the limits go from null to null. Only the new state object shows that the
  // reported draft is outdated.
  act(() => {
    part('bar-clear').click();
    for (const give of answers) give();
    answer?.('cost', { min: null, max: null });
  });
  expect(part('trigger', 'cost').textContent).toBe('Cost');
  open('cost');
  expect(part<HTMLInputElement>('range-min').value).toBe('');
});

// Closing in the first two ways keeps the range, so the button still counts it. Clearing reports
// it too, but then the screen resets it.
test.each([
  ['closing', () => open('cost'), 'Cost (1)'],
  ['opening another filter', () => open('colour'), 'Cost (1)'],
  ['clearing', () => act(() => part('bar-clear').click()), 'Cost'],
])('%s reports a typed range immediately, and only once', (_, close, label) => {
  open('cost');
  type('range-min', '3');
  // Less than the delay of 250 ms, so the timer is still pending when the filter closes.
  act(() => vi.advanceTimersByTime(100));
  close();
  expect(onRangeChange).toHaveBeenCalledExactlyOnceWith('cost', { min: 3, max: null });
  // If closing didn't cancel that timer, the range would be reported a second time here.
  act(() => vi.advanceTimersByTime(1000));
  expect(onRangeChange).toHaveBeenCalledOnce();
  expect(part('trigger', 'cost').textContent).toBe(label);
});

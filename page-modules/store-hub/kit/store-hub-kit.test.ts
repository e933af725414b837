/*
 * Tests the kit as pages receive it: its pieces return plain strings, which are parsed into
 * elements and queried. The display library is looked up in a global namespace on use, so tests
 * install it themselves and it is removed after each one.
 */
import { afterEach, expect, test } from 'vitest';
import { storeDisplaysModule } from '#shared/displays/store-displays';
import { qlmrNamespace } from '#shared/lib/qlmr';
import { recordOf } from '#shared/lib/records';
import { storeHubKit as kit } from './store-hub-kit';

afterEach(() => {
  delete qlmrNamespace().storeDisplays;
});

/**
 * Also asserts that the kit returned a real string rather than a markup object.
 */
function drawn(markup: string): HTMLElement {
  expect(markup).toBeTypeOf('string');
  const element = document.createElement('div');
  element.innerHTML = markup;
  return element;
}

test('markup passed by a page is kept, and its texts are escaped', () => {
  const card = drawn(kit.card('<p>Soup</p>', { title: 'A <b>', sub: '5 > 4', actionsHtml: kit.btn('Go') }));
  expect(card.querySelector('.qlmr-sh-card p:not(.qlmr-sh-mut)')?.textContent).toBe('Soup');
  expect(card.querySelector('h2.qlmr-sh-h2')?.textContent).toBe('A <b>');
  expect(card.querySelector('.qlmr-sh-card__act button.qlmr-sh-btn')?.textContent).toBe('Go');
  const head = drawn(kit.pageHead('Soup', 'Hot', '<a>Menu</a>'));
  expect(head.querySelector('.qlmr-sh-head .qlmr-sh-head__act a')?.textContent).toBe('Menu');
  expect(head.querySelector('h1.qlmr-sh-h1 ~ .qlmr-sh-mut')?.textContent).toBe('Hot');
  expect(drawn(kit.empty('None', { actionHtml: '<a>Add</a>' })).querySelector('a')).not.toBeNull();
});

// A count of 0 must still be shown, and a data key with capitals is left out because it doesn't
// fit the pattern for attribute names.
test('tabs and chips get the data attributes of their action', () => {
  const tabs = drawn(
    kit.tabs(
      [
        { id: 'a', label: 'A', count: 0 },
        { id: 'b', label: 'B' },
      ],
      'a',
      { action: 'go' },
    ),
  );
  expect(
    tabs.querySelector('.qlmr-sh-tab.on[data-action="go"][data-tab="a"] .qlmr-sh-tab__n')?.textContent,
  ).toBe('0');
  expect(tabs.querySelectorAll('.qlmr-sh-tab')).toHaveLength(2);
  expect(drawn(kit.chip('X', true, { data: { id: 5, BAD: 1 } })).querySelector('.on')?.outerHTML).toMatch(
    /data-id="5"(?!.*BAD)/,
  );
});

// An empty href differs from a missing one: "" gives a disabled link, just like a refused URL,
// while undefined gives an ordinary button.
test.each([
  ['https://a.example/', 'A', null],
  ['ftp://a.example/', 'A', 'true'],
  ['', 'A', 'true'],
  [undefined, 'BUTTON', null],
])('a button with the href %j is drawn as %s', (href, tag, disabled) => {
  const [button] = drawn(kit.btn('Go', { href, title: 'Now' })).children;
  expect([button?.tagName, button?.getAttribute('aria-disabled')]).toEqual([tag, disabled]);
  expect(button?.classList.contains('qlmr-sh-btn--off')).toBe(disabled !== null);
});

const functions = Object.entries(kit).filter(
  (entry): entry is [string, (...args: unknown[]) => unknown] => typeof entry[1] === 'function',
);
/**
 * Tried in all three argument positions, which makes 343 calls per function.
 */
const ODD = [undefined, null, 7, 'x', {}, [], [null, 5]];

test.each(functions)('%s accepts any arguments without throwing', (_, call) => {
  for (const a of ODD) for (const b of ODD) for (const c of ODD) call(a, b, c);
});

// `THEMES` must be read anew on each access, since the library may be installed after the kit was
// loaded.
test('screens are drawn with the library installed at that time', () => {
  expect(kit.THEMES).toEqual([]);
  expect(drawn(kit.displayThumb(null)).textContent).toBe('Preview unavailable');
  qlmrNamespace().storeDisplays = { ...storeDisplaysModule, THEMES: ['theirs'] };
  expect(kit.THEMES).toEqual(['theirs']);
  const element = drawn(kit.displayThumb(null, { orientation: 'portrait' }));
  const [stage] = element.children;
  // The sizes are defined by hand, because the test has no layout to measure. In portrait the
  // scale is 180 / 1600 = 0.1125, so the short side is 101.25 wide and the left offset (320 -
  // 101.25) / 2, rounded to 109.38.
  Object.defineProperties(stage, { clientWidth: { value: 320 }, clientHeight: { value: 180 } });
  kit.fitStages(element);
  const { style } = recordOf(stage?.firstElementChild as HTMLElement);
  expect([style?.transform, style?.left]).toEqual(['scale(0.1125)', '109.38px']);
});

// The date is built from local parts, with month 7 being August, and the strings name no zone, so
// the results are the same wherever the test runs. Unreadable times give "".
test('dates and times are in the time zone of the device', () => {
  expect(kit.fmtDate(new Date(2030, 7, 5, 0, 7))).toBe('Mon, Aug 5');
  expect(['2030-08-05T00:07', '2030-08-05T12:30', '', 'soon'].map(kit.fmtTime)).toEqual([
    '12:07 AM',
    '12:30 PM',
    '',
    '',
  ]);
});

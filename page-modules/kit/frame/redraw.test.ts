/*
 * Checks that `redraw` makes the page match the newest markup and still keeps elements, typed text
 * and the changes of scripts. The tests share one `host` that is attached to the document and
 * emptied before each of them. Apart from the random comparison, they follow one path: draw, hold
 * on to an element or change the page as a user or script would, draw again, then compare.
 */
import { beforeEach, expect, test } from 'vitest';
import { findIn } from '#modules/kit/testing/controls';
import { html, type Markup, trustedMarkup } from '#shared/lib/markup';
import { fc } from '#shared/lib/testing/luck';
import { erase, redraw } from './redraw';

const host = document.createElement('div');

// `erase` also forgets the last drawing. Emptying the host alone would leave that entry behind,
// and the next test would be patched against nodes that are no longer in the page.
beforeEach(() => {
  erase(host);
  document.body.replaceChildren(host);
});

const find = <T extends Element = HTMLElement>(selector: string) => findIn<T>(host, selector);

const field = (value: unknown, attributes?: Markup) => html`<input id="name" value="${value}" ${attributes}>`;

/** Nested lists of elements with and without keys, including duplicate keys. */
const { markup: anyMarkup } = fc.letrec<{ markup: Markup; element: Markup }>((tie) => ({
  markup: fc
    .array(fc.oneof({ maxDepth: 4 }, fc.constantFrom(html` `, html`text`), tie('element')))
    .map((all) => html`${all}`),
  element: fc
    .record({
      tag: fc.constantFrom('div', 'p', 'span', 'button'),
      key: fc.constantFrom('', 'a', 'b', 'c', 'd'),
      look: fc.constantFrom('', 'row', 'row on', 'head'),
      content: tie('markup'),
    })
    .map(({ tag, key, look, content }) =>
      trustedMarkup(`<${tag} class="${look}"${key && ` data-key="${key}"`}>${content}</${tag}>`),
    ),
}));

// The expected markup goes through the parser too, because random nesting isn't always valid: a
// `div` inside a `p` closes the `p`, so the raw string could differ from any real page.
test('after any sequence of redraws the page equals the last drawing', () => {
  // At least two drawings are needed: the first only fills the host, and patching starts with the
  // second. Later ones also reveal a remembered drawing that no longer fits the page.
  fc.assert(
    fc.property(fc.array(anyMarkup, { minLength: 2, maxLength: 4 }), (drawings) => {
      for (const drawing of drawings) {
        redraw(host, drawing);
        const expected = document.createElement('div');
        expected.innerHTML = drawing.toString();
        expect(host.innerHTML).toBe(expected.innerHTML);
      }
    }),
  );
});

// Each row also contains the whole key list, so kept rows must be patched as well as moved: "ad"
// gives "a ad" and "d ad".
test('rows with a key keep their element when others are added, removed or moved', () => {
  const draw = (keys: string) =>
    redraw(
      host,
      html`<ul>${[...keys].map((key) => html`<li data-key="${key}"><b>${key}</b> ${keys}</li>`)}</ul>`,
    );
  draw('abcd');
  const rows = new Map([...host.querySelectorAll('li')].map((row) => [row.dataset.key, row]));
  // Reverses the rows, then adds x and drops c, then drops x and b. The new x isn't in `rows` and
  // is compared with itself. A dropped key must not return here, as it would get a new element.
  for (const keys of ['dcba', 'xbad', 'ad']) {
    draw(keys);
    expect(host.textContent).toBe([...keys].map((key) => `${key} ${keys}`).join(''));
    for (const row of host.querySelectorAll('li')) expect(rows.get(row.dataset.key) ?? row).toBe(row);
  }
});

// Both inner `div` elements lack a key. Pairing them by position would turn the form's wrapper
// into the message and build a new input.
test('a message inserted above a form does not replace the form', () => {
  const draw = (message: string | null) =>
    redraw(
      host,
      html`<div>${message && html`<div class="message">${message}</div>`}<div><form>${field('')}</form></div></div>`,
    );
  draw(null);
  const input = find('input');
  draw('Saved.');
  expect(find('input')).toBe(input);
});

test('a button element is only reused for a button with the same action', () => {
  const draw = (action: string, text: string) =>
    redraw(host, html`<button class="qlmr-btn" data-action="${action}">${text}</button>`);
  draw('pair', 'Pair Round 1');
  const button = find('button');
  draw('pair', 'Pair Round 2');
  expect(find('button')).toBe(button);
  // Tag and class stay the same, so the changed `data-action` alone must lead to a new element.
  draw('start', 'Start the clock');
  expect(find('button')).not.toBe(button);
});

// In the second case "typed" differs from the drawn "a" and nothing handles the input, so "b" is
// held back. In the third, `data-input` lets "b" win, but only because the input isn't focused.
test.each([
  { what: 'typed text', drawn: [field('a'), field('a', html`title="b"`)], shows: 'typed' },
  {
    what: 'typed text that the service has another value for',
    drawn: [field('a'), field('b')],
    shows: 'typed',
  },
  {
    what: 'a value that the module made of what was typed',
    drawn: [field('a', html`data-input="name"`), field('b', html`data-input="name"`)],
    shows: 'b',
  },
])('a redraw keeps or replaces correctly: $what', ({ drawn: [before, after], shows }) => {
  if (before) redraw(host, before);
  const input = find<HTMLInputElement>('input');
  input.value = 'typed';
  if (after) redraw(host, after);
  expect(find('input')).toBe(input);
  expect(input.value).toBe(shows);
});

test('an unedited field and its options take the newly drawn value', () => {
  const draw = (value: string, isOn: boolean) =>
    redraw(
      host,
      html`${field(value)}<input type="checkbox" ${isOn && html`checked`}><textarea>${value}</textarea>
        <select>${['a', 'b'].map((option) => html`<option ${option === value && html`selected`}>${option}</option>`)}</select>`,
    );
  const shown = () => [
    find<HTMLInputElement>('#name').value,
    find<HTMLInputElement>('[type="checkbox"]').checked,
    find<HTMLTextAreaElement>('textarea').value,
    find<HTMLSelectElement>('select').value,
  ];
  draw('a', false);
  expect(shown()).toEqual(['a', false, 'a', 'a']);
  draw('b', true);
  expect(shown()).toEqual(['b', true, 'b', 'b']);
  // Setting `checked` from a script stops a check box from following its attribute, so going back
  // to the first drawing only works if the property is set again.
  draw('a', false);
  expect(shown()).toEqual(['a', false, 'a', 'a']);
});

test('a redraw keeps what the user opened and what scripts added, marked or removed', () => {
  const draw = (text: string) =>
    redraw(host, html`<details class="box"><summary>${text}</summary><img alt=""><i></i></details>`);
  draw('one');
  const details = find<HTMLDetailsElement>('details');
  details.open = true;
  details.classList.add('has-more');
  find('img').remove();
  find('i').textContent = 'another module';
  host.append(document.createElement('dialog'));
  draw('two');
  // Only the summary differs between the two drawings. The image is in both, so its removal from
  // the page stands.
  expect(host.innerHTML).toBe(
    '<details class="box has-more" open=""><summary>two</summary><i>another module</i></details><dialog></dialog>',
  );
});

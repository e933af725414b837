/*
 * Makes a row of one-character inputs behave like a single field for the pairing code. The `code`
 * array of the wizard holds the value, with one string per box and '' for an empty one. Typing and
 * pasting go through `enter`, while arrows, Backspace and Enter are handled on keydown. Changes
 * are made in the array first, then `showCode` copies it into the inputs and moves the focus.
 */
import { kept } from '#modules/kit/frame/kept';
import type { Entered } from '#modules/kit/frame/page-events';
import { type StoreVisit, storeEvents } from '#modules/store-hub/store-page';
import { PAIR_CODE_LENGTH } from '#shared/displays/pair-code';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { finishCode } from './pair-screen';
import { type PairWizardState, pairing } from './wizard';

/** One input per character of the code. They can be typed into, corrected and pasted into like a single field. */

const LAST = PAIR_CODE_LENGTH - 1;
const BOXES = '[data-field="code-box"]';

interface Box {
  i: string;
}

export const codeBoxEvents = storeEvents()({
  inputs: {
    'code-box'({ i, value }: Entered & Box, visit) {
      const { wizard } = pairing(visit);
      if (wizard) enter(visit, wizard, Number(i), value);
    },
  },
});

/**
 * Fills the boxes from `box` on with typed or pasted text and focuses the one after the last
 * filled.
 */
function enter(visit: StoreVisit, { code }: PairWizardState, box: number, text: string): void {
  // Drops separators and spaces, so "abc-def" becomes the six characters A to F.
  const characters = [...text.toUpperCase().replace(/[^A-Z0-9]/g, '')];
  // The box was emptied, or the text had no usable character, such as a lone "-". Either way the
  // box ends up empty and keeps the focus.
  if (characters.length === 0) {
    code[box] = '';
    showCode(visit, code, box);
    return;
  }
  // A complete code replaces everything, whichever box it is pasted into.
  const from = characters.length >= PAIR_CODE_LENGTH ? 0 : box;
  // With six boxes, "XYZ" entered at index 4 is cut to "XY". The focus would then go to index 6,
  // so it is capped at `LAST`.
  const fitting = characters.slice(0, PAIR_CODE_LENGTH - from);
  // Removes as many entries as it inserts, which keeps the array at one entry per box.
  code.splice(from, fitting.length, ...fitting);
  showCode(visit, code, Math.min(from + fitting.length, LAST));
}

/** Updates the inputs directly instead of redrawing, so that the next key press already goes to the right one. */
function showCode({ frame }: StoreVisit, code: readonly string[], focused: number): void {
  const boxes = [...frame.root.querySelectorAll<HTMLInputElement>(BOXES)];
  for (const [index, box] of boxes.entries()) box.value = code[index] ?? '';
  boxes[focused]?.focus();
  // Selecting the content lets the next key replace it. Otherwise typing B behind an A would give
  // "AB" and spill into the next box.
  boxes[focused]?.select();
}

/** Handles keys and pasting in the code inputs. */
export const followCodeBoxes = kept((visit: StoreVisit) => {
  const { root, listeners } = visit.frame;
  listeners.delegate(root, 'keydown', BOXES, (field, event) => {
    const { wizard } = pairing(visit);
    const box = Number(field.dataset.i);
    // Leaves shortcuts such as Ctrl+V to the browser, which then fires the paste event handled
    // below.
    if (!wizard || event.ctrlKey || event.metaKey || event.altKey) return;
    if (event.key === 'Enter') {
      event.preventDefault();
      finishCode(visit);
      visit.frame.redraw();
      return;
    }
    const isEmpty = wizard.code[box] === '';
    // -1 stands for keys that are left to the browser. That includes Backspace in a filled box,
    // where the normal input event clears it. In an empty box, Backspace moves back and clears the
    // previous one.
    const next =
      { ArrowLeft: box - 1, ArrowRight: box + 1, Backspace: isEmpty ? box - 1 : -1 }[event.key] ?? -1;
    if (next < 0 || next > LAST) return;
    event.preventDefault();
    if (event.key === 'Backspace') wizard.code[next] = '';
    showCode(visit, wizard.code, next);
    visit.frame.redraw();
  });
  listeners.delegate(root, 'paste', BOXES, (field, event) => {
    const { wizard } = pairing(visit);
    const text = event.clipboardData?.getData('text/plain');
    if (!wizard || !text) return;
    // Keeps the browser from inserting the text as well, which would run `enter` a second time
    // through the input event.
    event.preventDefault();
    enter(visit, wizard, Number(field.dataset.i), text);
    visit.frame.redraw();
  });
  return {};
});

export function codeBoxes({ code }: PairWizardState): Markup {
  // The first empty box gets the focus, or the last box if the code is complete.
  const firstEmpty = code.indexOf('');
  const focused = firstEmpty < 0 ? LAST : firstEmpty;
  return html`
    <div class="qlmr-sh-code" role="group" aria-label="Pairing code">
      ${code.map(
        (character, index) => html`
          ${index === PAIR_CODE_LENGTH / 2 && html`<span aria-hidden="true">–</span>`}
          <input type="text"${attributes({
            name: `code-${index}`,
            value: character,
            'aria-label': `Code character ${index + 1} of ${PAIR_CODE_LENGTH}`,
            autocomplete: 'off',
            autocapitalize: 'characters',
            spellcheck: 'false',
            autofocus: index === focused,
          })}${codeBoxEvents.input('code-box', { i: index })}>`,
      )}
    </div>`;
}

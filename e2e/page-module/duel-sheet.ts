/*
 * Mounts a page whose surroundings change constantly while its controls should stay usable.
 * Handlers and the timer only change the shared `sheet`, and `draw` builds the whole markup from
 * it. The timer calls `redraw` after each tick, so a changed value appears with the next tick at
 * the latest.
 */
import { pageEvents } from '#modules/kit/frame/page-events';
import { PageFrame } from '#modules/kit/frame/page-frame';
import { button } from '#modules/kit/pieces/button';
import { selectField, textField } from '#modules/kit/pieces/fields';
import { menu, menuItem } from '#modules/kit/pieces/menu';
import { message } from '#modules/kit/pieces/notices';
import { row } from '#modules/kit/pieces/row';
import { html } from '#shared/lib/markup';

/**
 * Of the form's values, only the hit points are kept here. The day, the photo and the chosen hero
 * exist only in the browser's controls, so a redraw has nothing to restore them from.
 */
interface Sheet {
  hitPoints: string;
  presses: number;
  ticks: number;
}

const on = pageEvents<Sheet>()({
  actions: {
    count: (_, sheet) => {
      sheet.presses += 1;
    },
  },
  inputs: {
    hitPoints({ value }, sheet) {
      sheet.hitPoints = value;
    },
  },
});

const HEROES = ['Barbarian', 'Monk', 'Pyromancer', 'Treant'];

/** Redraws itself every 100 ms, with changing elements around the controls. */
function mount(root: HTMLElement): void {
  const sheet: Sheet = { hitPoints: '', presses: 0, ticks: 0 };
  const frame = new PageFrame(root);
  frame.show(sheet, {
    events: [on],
    draw: () => {
      const { hitPoints, presses, ticks } = sheet;
      // Rotates the keyed rows: tick 1 gives 1, 2, 0 and tick 3 gives 0, 1, 2 again. Rows thus
      // move instead of just changing their text.
      const players = [0, 1, 2].map((index) => (index + ticks) % 3);
      return html`
        ${button(`Pressed ${presses} times at ${ticks}`, { on: on.action('count'), className: 'count' })}
        ${menu({ id: 'more', label: 'More' }, [menuItem('Count', { on: on.action('count') })])}
        ${message(ticks % 2 ? { tone: 'neutral', text: `Round ${ticks}` } : null)}
        <form>
          ${textField({ name: 'hp', label: `Hit points of ${presses}`, type: 'number', value: hitPoints, on: on.input('hitPoints') })}
          ${textField({ name: 'day', label: 'Day', type: 'date', hint: ticks % 2 ? 'Soon' : null })}
          ${textField({ name: 'photo', label: 'Photo', type: 'file' })}
          ${selectField({ name: 'hero', label: 'Hero', options: HEROES.map((hero) => ({ value: hero, label: hero })), value: 'Barbarian' })}
        </form>
        <details><summary>More</summary>Tick ${ticks}</details>
        ${players.map((player) => row({ key: player, title: `Player ${player}`, meta: `${ticks}` }))}`;
    },
  });
  setInterval(() => {
    sheet.ticks += 1;
    frame.redraw();
  }, 100);
}

mount(document.body.appendChild(document.createElement('main')));

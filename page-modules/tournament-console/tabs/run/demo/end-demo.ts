/*
 * Ends a demo in two steps: a plain button opens a small form, and the form's button works only
 * once the confirmation word is typed. Whether the form is open and what was typed are kept per
 * desk, so a redraw loses neither. Confirming deletes the tournament and returns to the list.
 */
import { say } from '#modules/kit/frame/changes';
import { kept } from '#modules/kit/frame/kept';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button, buttonRow } from '#modules/kit/pieces/button';
import { field } from '#modules/kit/pieces/fields';
import type { Desk } from '#modules/tournament-console/desk/desk';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { DEMO, demoChange, isDemoAtWork } from './demo-changes';

const WORD = 'END';

const ends = kept(() => ({ isOpen: false, text: '' }));

/**
 * Also clears the text, so a word typed before cancelling is not kept.
 */
function close(desk: Desk): void {
  Object.assign(ends(desk), { isOpen: false, text: '' });
}

export const endDemoEvents = pageEvents<Desk>()({
  actions: {
    'demo-end-open'(_, desk) {
      say(desk, DEMO, null);
      // Starts with an empty text, so the word has to be typed anew each time the form is opened.
      Object.assign(ends(desk), { isOpen: true, text: '' });
    },
    'demo-end-cancel': (_, desk) => close(desk),
  },
  forms: {
    'demo-end-confirm': demoChange({
      send: (_, desk) => desk.api('DELETE', ''),
      reloads: false,
      // The tournament is gone by now, so nothing is reloaded and the console leaves its page
      // instead.
      done: (_, desk) => desk.console.switchConsoleView('list'),
    }),
  },
  inputs: {
    demoEndText({ value }, desk) {
      ends(desk).text = value;
    },
  },
});

/** Ends the demo for all its players, so the organizer has to type a confirmation. */
export function endDemo(desk: Desk): Markup {
  const { isOpen, text } = ends(desk);
  const isAtWork = isDemoAtWork(desk);
  if (!isOpen) {
    return button('End demo', {
      look: 'ghost',
      disabled: isAtWork,
      on: endDemoEvents.action('demo-end-open'),
    });
  }
  return html`
    <form class="qlmr-tn-demo__end"${endDemoEvents.form('demo-end-confirm')}>
      ${field(
        { name: 'end', id: 'tn-demo-end', label: `Type ${WORD} to end this demo for everyone` },
        (own) => html`
          <input autofocus maxlength="12" autocomplete="off"${own}${attributes({ value: text, 'data-field': 'demoEndText' })}${endDemoEvents.input('demoEndText')}>`,
      )}
      ${buttonRow(
        button('End demo', {
          look: 'danger',
          submits: true,
          disabled: isAtWork || text.trim() !== WORD,
          on: attributes({ 'data-action': 'demo-end-confirm' }),
        }),
        button('Cancel', { on: endDemoEvents.action('demo-end-cancel') }),
      )}
    </form>`;
}

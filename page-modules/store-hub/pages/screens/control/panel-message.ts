/*
 * Draws the part of the control panel that sets and clears the message of a screen, and handles
 * both actions. The text being typed lives in the state from `controlOf`, apart from the message
 * on the screen, which comes with the screen's record. After a success nothing is reloaded: the
 * helpers from `screen-message` are given the new message, or null after clearing.
 */
import { changeHandler, isBusy, outcome } from '#modules/kit/frame/changes';
import { sendDelete } from '#modules/kit/frame/host-api';
import type { Entered, Sent } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { textField } from '#modules/kit/pieces/fields';
import { btn } from '#modules/store-hub/kit/pieces';
import { screenPath } from '#modules/store-hub/pages/screens/screen-list';
import {
  messageErrorText,
  messageSent,
  sendMessage,
  showMessage,
} from '#modules/store-hub/pages/screens/screen-message';
import { screenLimit } from '#modules/store-hub/screen-limits';
import { type StoreVisit, storeEvents } from '#modules/store-hub/store-page';
import type { ScreenRecord } from '#shared/api/screens';
import { html, type Markup } from '#shared/lib/markup';
import { controlOf } from './control';

interface OfScreen {
  sid: string;
}

/**
 * Setting and clearing share this place, so while either is being sent both buttons are disabled,
 * and an error of either appears in the same spot.
 */
const placeOf = ({ sid }: OfScreen) => `panel message ${sid}`;

const setPanelMessage = changeHandler<Sent & OfScreen, StoreVisit>({
  place: placeOf,
  // The text is read from the state and not from the submitted form, so it depends on 'c-msg'
  // having stored each input.
  send: ({ sid }, visit) => sendMessage(visit, sid, { text: controlOf(visit, sid).message.trim() }),
  failure: messageErrorText,
  reloads: false,
  done(answer, visit, { sid }) {
    const control = controlOf(visit, sid);
    // Has to come before the draft is emptied on the next line, because it passes on the text from
    // that same field.
    messageSent(visit, sid, answer, control.message.trim());
    control.message = '';
  },
});

const clearScreenMessage = changeHandler<OfScreen, StoreVisit>({
  place: placeOf,
  send: ({ sid }, visit) => sendDelete(visit, screenPath(visit, sid, 'message')),
  failure: messageErrorText,
  reloads: false,
  // Null stands for no message, after which the section draws its empty notice and leaves out the
  // 'Clear' button.
  done: (_, visit, { sid }) => showMessage(visit, sid, null),
});

export const panelMessageEvents = storeEvents()({
  actions: {
    'ctl-msg-clear': clearScreenMessage,
  },
  inputs: {
    'c-msg'({ sid, value }: Entered & OfScreen, visit) {
      controlOf(visit, sid).message = value;
    },
  },
  forms: {
    'ctl-msg': setPanelMessage,
  },
});

/** The message of the screen, which stays until it is cleared. */
export function messageSection(visit: StoreVisit, { id: sid, message }: ScreenRecord): Markup {
  // `text` is the draft and `message` what the screen shows now, so a draft can be written while
  // another message is showing. The counter under the field takes the draft untrimmed: 'Back at
  // 7pm' counts as 11, and a space after it makes 12.
  const { message: text } = controlOf(visit, sid);
  const isSending = isBusy(visit, placeOf({ sid }));
  return html`
    <form class="qlmr-sh-section"${panelMessageEvents.form('ctl-msg', { sid })}>
      <h4>Message</h4>
      ${
        message
          ? html`<p>Showing: “${message.text}” ${message.viaPass && html`<span class="qlmr-sh-mut">set by a pass holder</span>`}</p>`
          : html`<p class="qlmr-sh-mut">No message is showing.</p>`
      }
      ${textField({
        name: 'message',
        id: `panel-message-${sid}`,
        label: 'Screen message',
        note: `${text.length}/${screenLimit('SCREEN_MESSAGE_MAX')}`,
        value: text,
        on: panelMessageEvents.input('c-msg', { sid }),
        control: {
          maxlength: screenLimit('SCREEN_MESSAGE_MAX'),
          placeholder: 'Back at 7pm',
          autocomplete: 'off',
        },
      })}
      ${outcome(visit, placeOf({ sid }))}
      <div class="qlmr-sh-chips">
        ${button('Set Message', { size: 'sm', accent: 'cyan', submits: true, disabled: isSending })}
        ${message && btn('Clear', { small: true, disabled: isSending, on: panelMessageEvents.action('ctl-msg-clear', { sid }) })}
      </div>
    </form>`;
}

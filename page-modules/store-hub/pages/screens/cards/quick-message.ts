/*
 * Keeps one quick-message form per screen for the length of a visit, draws it, and sends its text
 * as that screen's message. Opening creates the form or brings back the kept one, typing and the
 * duration chips write into it, and each draw reads it again. Submitting takes text and hours from
 * the same entry, and a successful answer closes it. Sending, the busy state and the outcome text
 * are tied together by one place string built from the screen id, so they must keep using the same
 * one.
 */
import { changeHandler, isBusy, outcome, say } from '#modules/kit/frame/changes';
import { kept } from '#modules/kit/frame/kept';
import type { Entered, Sent } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { textField } from '#modules/kit/pieces/fields';
import { btn, chip } from '#modules/store-hub/kit/pieces';
import { messageErrorText, messageSent, sendMessage } from '#modules/store-hub/pages/screens/screen-message';
import { screenLimit } from '#modules/store-hub/screen-limits';
import { nowOn, type StoreVisit, storeEvents } from '#modules/store-hub/store-page';
import { HOUR_MS, MINUTE_MS } from '#shared/lib/dates';
import { html, type Markup } from '#shared/lib/markup';

/**
 * Zero hours stands for a message without an end, and the sending code relies on that value being
 * falsy.
 */
const MESSAGE_DURATIONS = [
  { hours: 1, label: '1 hour' },
  { hours: 4, label: '4 hours' },
  { hours: 24, label: '24 hours' },
  { hours: 0, label: 'Until I clear it' },
] as const;

interface QuickMessageForm {
  isOpen: boolean;
  text: string;
  hours: number;
}

/** Screen id → form. It is kept when the form is closed, with its values. */
const forms = kept((_: StoreVisit) => new Map<string, QuickMessageForm>());

interface OfScreen {
  sid: string;
}

const placeOf = ({ sid }: OfScreen) => `message ${sid}`;

const sendQuickMessage = changeHandler<Sent & OfScreen, StoreVisit>({
  place: placeOf,
  send({ sid }, visit) {
    const { hours = 0 } = forms(visit).get(sid) ?? {};
    // A minute less, because the service rejects more than the maximum, and its clock may be behind.
    const expiresAt = hours && new Date(nowOn(visit) + hours * HOUR_MS - MINUTE_MS).toISOString();
    // With 4 hours chosen at 12:00, the expiry is 15:59. With 0 hours, expiresAt is 0, and
    // spreading 0 adds no key, so the request carries the text alone.
    return sendMessage(visit, sid, { text: textIn(visit, sid), ...(expiresAt && { expiresAt }) });
  },
  failure: messageErrorText,
  reloads: false,
  done(answer, visit, { sid }) {
    // The text must be read before the form is emptied below, or messageSent would be given an
    // empty string.
    messageSent(visit, sid, answer, textIn(visit, sid));
    const form = forms(visit).get(sid);
    // The hours are left as they are, so the next message for this screen starts with the duration
    // used last.
    if (form) Object.assign(form, { isOpen: false, text: '' });
  },
});

export const quickMessageEvents = storeEvents()({
  actions: {
    'qm-open'({ sid }: OfScreen, visit) {
      // Later entries win: a new form gets empty text and 4 hours, a kept form puts back its own
      // values, and isOpen comes last because the kept value may be false.
      forms(visit).set(sid, { text: '', hours: 4, ...forms(visit).get(sid), isOpen: true });
      say(visit, placeOf({ sid }), null);
      // Focus the field explicitly: the form may already be open but scrolled out of view.
      visit.frame.redraw();
      visit.frame.root.querySelector<HTMLElement>(`[id="${fieldId(sid)}"]`)?.focus();
    },
    'qm-close'({ sid }: OfScreen, visit) {
      const form = forms(visit).get(sid);
      if (form) form.isOpen = false;
    },
    'qm-dur'({ sid, v }: OfScreen & { v: string }, visit) {
      const form = forms(visit).get(sid);
      // The value is typed as a string here, while the chips compare hours with ===, so without
      // the conversion no chip would be marked as chosen.
      if (form) form.hours = Number(v);
    },
  },
  inputs: {
    'm-text'({ sid, value }: Entered & OfScreen, visit) {
      const form = forms(visit).get(sid);
      if (form) form.text = value;
    },
  },
  forms: {
    qm: sendQuickMessage,
  },
});

const fieldId = (sid: string) => `quick-message-${sid}`;

function textIn(visit: StoreVisit, sid: string): string {
  // Typing "  Back   at 7pm " sends "Back at 7pm". A screen without a form gives an empty string.
  return (forms(visit).get(sid)?.text ?? '').trim().replace(/\s+/g, ' ');
}

/**
 * Gives false while the form is missing or closed, so callers can place the result directly in
 * their markup. The counter shows the length of the raw text, which can be higher than that of the
 * text sent, because surplus spaces are removed only on sending.
 */
export function quickMessage(visit: StoreVisit, sid: string): Markup | false {
  const form = forms(visit).get(sid);
  return (
    form?.isOpen === true &&
    html`
      <form class="qlmr-sh-quick" data-key="quick"${quickMessageEvents.form('qm', { sid })}>
        ${textField({
          name: 'message',
          id: fieldId(sid),
          label: 'Message on this TV',
          note: `${form.text.length}/${screenLimit('SCREEN_MESSAGE_MAX')}`,
          value: form.text,
          on: quickMessageEvents.input('m-text', { sid }),
          control: {
            maxlength: screenLimit('SCREEN_MESSAGE_MAX'),
            placeholder: 'Back at 7pm',
            autocomplete: 'off',
          },
        })}
        <div class="qlmr-sh-chips" role="group" aria-label="How long">
          <span class="qlmr-sh-mut">Show it for</span>
          ${MESSAGE_DURATIONS.map(({ hours, label }) =>
            chip(label, hours === form.hours, { on: quickMessageEvents.action('qm-dur', { sid, v: hours }) }),
          )}
        </div>
        ${outcome(visit, placeOf({ sid }))}
        <div class="qlmr-sh-chips">
          ${button('Show It Now', {
            look: 'primary',
            size: 'sm',
            submits: true,
            disabled: isBusy(visit, placeOf({ sid })),
          })}
          ${btn('Cancel', { small: true, on: quickMessageEvents.action('qm-close', { sid }) })}
        </div>
      </form>`
  );
}

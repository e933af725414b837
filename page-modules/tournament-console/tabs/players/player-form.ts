import { isBusy, outcome } from '#modules/kit/frame/changes';
import { regainFocus } from '#modules/kit/frame/regain-focus';
import { button, buttonRow, type Content } from '#modules/kit/pieces/button';
import { type TextFieldOptions, textField } from '#modules/kit/pieces/fields';
import { panel } from '#modules/kit/pieces/panel';
import type { Desk } from '#modules/tournament-console/desk/desk';
import { attributes, html, type Markup } from '#shared/lib/markup';

interface PlayerForm {
  title: string;
  /** Where its requests run and it is said what came of them. What was typed is found again by it. */
  place: string;
  /** The attributes of the form, and of the button that closes it. */
  on: Markup;
  close: Markup;
  /** What the button that sends it is found by. */
  sends: string;
  submit: string;
  /** What the button says while the request runs. */
  submitting: string;
  /** Something has to be chosen first. */
  isIncomplete?: boolean;
}

/** A form about a single player, beside the list. */
export function playerForm(desk: Desk, form: PlayerForm, fields: Content): Markup {
  const { title, place, on, close, sends, submit, submitting, isIncomplete = false } = form;
  const busy = isBusy(desk, place);
  return panel(
    {
      title,
      key: place,
      padding: 'sm',
      actions: button('Cancel', { size: 'sm', look: 'ghost', disabled: busy, on: close }),
    },
    html`
      <form class="qlmr-tn-form" novalidate data-draft="${place}"${on}>
        ${fields}
        ${outcome(desk, place)}
        ${buttonRow(
          button(busy ? submitting : submit, {
            look: 'primary',
            submits: true,
            disabled: busy || isIncomplete,
            on: attributes({ 'data-action': sends }),
          }),
        )}
      </form>`,
  );
}

const NAME_MAX = 60;
const EMAIL_MAX = 200;

/** Others find it by the name in `field`. */
type Field = Omit<TextFieldOptions, 'control'> & { field: string };

export function nameField(given: Field & { isFirst?: boolean }): Markup {
  const { isFirst = false, field, ...look } = given;
  const control = {
    'data-field': field,
    maxlength: NAME_MAX,
    autocomplete: 'off',
    autofocus: isFirst,
  };
  return textField({ ...look, control });
}

export function emailField({ field, ...look }: Omit<Field, 'name' | 'label'>): Markup {
  return textField({
    ...look,
    name: 'email',
    label: 'Contact email (optional)',
    type: 'email',
    control: { 'data-field': field, maxlength: EMAIL_MAX, autocomplete: 'off' },
  });
}

/** Forgets what was typed into a form that its own panel closes. */
export function emptyFormOf(control: HTMLElement): void {
  control.closest('.qlmr-panel')?.querySelector('form')?.reset();
}

/** Leads on from a form that has closed, unless somebody is typing elsewhere by now. */
export function leadOn({ frame }: Desk, selector: string): void {
  frame.redraw();
  regainFocus(frame.root.querySelector<HTMLElement>(selector));
}

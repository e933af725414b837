import { isBusy, outcome } from '#modules/kit/frame/changes';
import { regainFocus } from '#modules/kit/frame/regain-focus';
import { button, buttonRow, type Content } from '#modules/kit/pieces/button';
import { type TextFieldOptions, textField } from '#modules/kit/pieces/fields';
import { panel } from '#modules/kit/pieces/panel';
import type { Desk } from '#modules/tournament-console/desk/desk';
import { attributes, html, type Markup } from '#shared/lib/markup';

interface PlayerForm {
  title: string;
  /** The place of its changes (see `Change.place`), also used as the key for typed text. */
  place: string;
  /** Attributes of the form and of the cancel button. */
  on: Markup;
  close: Markup;
  /** `data-action` of the submit button, for scripts of the host. */
  sends: string;
  submit: string;
  /** Label of the submit button during the request. */
  submitting: string;
  /** Disables the submit button while a required choice is missing. */
  isIncomplete?: boolean;
}

/** A panel with a form about one player, next to the list. */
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

/** `field` becomes `data-field`, by which scripts of the host find the input. */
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

/** Clears the form when it is closed by the cancel button of its panel, which is outside the form. */
export function emptyFormOf(control: HTMLElement): void {
  control.closest('.qlmr-panel')?.querySelector('form')?.reset();
}

/** Moves the focus to `selector` after a form has closed, unless the user is already typing elsewhere. */
export function leadOn({ frame }: Desk, selector: string): void {
  frame.redraw();
  regainFocus(frame.root.querySelector<HTMLElement>(selector));
}

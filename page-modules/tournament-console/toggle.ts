/*
 * Draws a switch as a button inside a labelled field. It holds no state: the caller passes `isOn`,
 * which becomes `aria-pressed`, and the attributes of the handler that changes the value.
 */
import type { Content } from '#modules/kit/pieces/button';
import { field } from '#modules/kit/pieces/fields';
import { attributes, html, type Markup } from '#shared/lib/markup';

interface ToggleOptions {
  name: string;
  label: Content;
  isOn: boolean;
  /** Attributes of the switch's handler. */
  on: Markup;
  hint?: Content;
  error?: string | null;
  className?: string;
}

/** A switch with a label. */
export function toggle({ isOn, on, className, ...look }: ToggleOptions): Markup {
  return field(
    { ...look, className: `qlmr-field--switch${className ? ` ${className}` : ''}` },
    (own) =>
      html`<button type="button" class="qlmr-switch qlmr-tn-toggle"${own}${attributes({ 'aria-pressed': String(isOn) })}${on}></button>`,
  );
}

import type { Content } from '#modules/kit/pieces/button';
import { field } from '#modules/kit/pieces/fields';
import { attributes, html, type Markup } from '#shared/lib/markup';

interface ToggleOptions {
  name: string;
  label: Content;
  isOn: boolean;
  /** The attributes that have it turned over. */
  on: Markup;
  hint?: Content;
  error?: string | null;
  className?: string;
}

/** A switch, which is pressed to be turned over. */
export function toggle({ isOn, on, className, ...look }: ToggleOptions): Markup {
  return field(
    { ...look, className: `qlmr-field--switch${className ? ` ${className}` : ''}` },
    (own) =>
      html`<button type="button" class="qlmr-switch qlmr-tn-toggle"${own}${attributes({ 'aria-pressed': String(isOn) })}${on}></button>`,
  );
}

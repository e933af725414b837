/*
 * Draws a row of tab buttons from a list of options and marks the one whose value equals `value`.
 * It keeps no state: a press runs what `on` attached, and the choice shows once the caller draws
 * again with the new value. A value that matches no option leaves every tab unselected.
 */
import { attributes, html, type Markup } from '#shared/lib/markup';
import './segmented-control.css';

export interface SegmentedOptions<Value extends string> {
  label: string;
  options: readonly { value: Value; label: string; disabled?: boolean }[];
  value: Value;
  /** The attributes that have an option choose its value. */
  on: (value: Value) => Markup;
  className?: string;
}

/** Switches between a few views, or filters a list. */
export function segmented<Value extends string>(given: SegmentedOptions<Value>): Markup {
  const { label, options, value, on, className } = given;
  return html`
    <div class="seg-slab${className && ` ${className}`}" role="tablist" aria-label="${label}" data-tab-row>
      ${options.map((option) => {
        const isChosen = option.value === value;
        return html`
          <button type="button" role="tab" class="t${isChosen && ' on'}"${attributes({
            'aria-selected': String(isChosen),
            disabled: option.disabled,
          })}${on(option.value)}>${option.label}</button>`;
      })}
    </div>`;
}

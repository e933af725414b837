import { attributes, html, type Markup } from '#shared/lib/markup';
import './segmented-control.css';

export interface SegmentedOptions<Value extends string> {
  label: string;
  options: readonly { value: Value; label: string; disabled?: boolean }[];
  value: Value;
  /** Returns the attributes that connect an option to its handler. */
  on: (value: Value) => Markup;
  /** Draws toggle buttons instead of tabs: arrow keys then don't change the selection. */
  areButtons?: boolean;
  className?: string;
}

/** Switches between views or filters a list. */
export function segmented<Value extends string>(given: SegmentedOptions<Value>): Markup {
  const { label, options, value, on, areButtons = false, className } = given;
  return html`
    <div class="seg-slab${className && ` ${className}`}" role="${areButtons ? 'group' : 'tablist'}" aria-label="${label}" data-tab-row>
      ${options.map((option) => {
        const isChosen = option.value === value;
        return html`
          <button type="button" class="t${isChosen && ' on'}"${attributes({
            role: areButtons ? null : 'tab',
            [areButtons ? 'aria-pressed' : 'aria-selected']: String(isChosen),
            disabled: option.disabled,
          })}${on(option.value)}>${option.label}</button>`;
      })}
    </div>`;
}

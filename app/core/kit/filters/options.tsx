/*
 * Renders the options of a filter as check boxes or radio buttons. `OptionList` draws the rows and
 * the message for an empty result, while `ManyOptions` and `OneOption` supply the attributes of
 * each input. Neither keeps the selection: they report a choice and show it once the parent passes
 * it back.
 */
import { type HTMLAttributes, type InputHTMLAttributes, useState } from 'react';
import { moveFocus } from '#modules/kit/dom/arrow-focus';
import { toggleInList } from '#shared/lib/lists';
import type { FacetOption } from './filter-facet';

interface OptionListProps extends HTMLAttributes<HTMLDivElement> {
  options: readonly FacetOption[];
  /** Returns the attributes of an option's check box or radio button. */
  control: (value: string) => InputHTMLAttributes<HTMLInputElement>;
}

/**
 * If the group has a role, as the radio group does, its rows get the role "none", so that
 * assistive technology sees the radio buttons directly in the group.
 */
function OptionList({ options, control, ...group }: OptionListProps) {
  return (
    <div className="fb-options" data-role="options" {...group}>
      {options.length === 0 && <p className="fb-none">No matches</p>}
      {options.map(({ value, label, count }) => (
        <div key={value} className="fb-option" data-value={value} role={group.role && 'none'}>
          <label className="qlmr-check">
            <input data-role="option" {...control(value)} />
            {label ?? value}
            {count !== undefined && <span className="fb-option__count">{count}</span>}
          </label>
        </div>
      ))}
    </div>
  );
}

interface ManyOptionsProps {
  options: readonly FacetOption[];
  selected: readonly string[];
  onChoose: (selected: string[]) => void;
}

export function ManyOptions({ options, selected, onChoose }: ManyOptionsProps) {
  return (
    <OptionList
      options={options}
      control={(value) => ({
        type: 'checkbox',
        checked: selected.includes(value),
        // Toggles within the full selection, not just the shown options, so a choice hidden by a
        // search is not lost.
        onChange: () => onChoose(toggleInList(selected, value)),
      })}
    />
  );
}

interface OneOptionProps {
  uid: string;
  options: readonly FacetOption[];
  selected?: string;
  onChoose: (value: string) => void;
}

/**
 * Radio buttons that the arrow keys only focus; Space selects. The selected one is the first Tab stop, because browsers
 * let Tab reach only the checked one of a group.
 */
export function OneOption({ uid, options, selected, onChoose }: OneOptionProps) {
  const [focused, setFocused] = useState<string>();
  // False for undefined, so a missing focus or selection is skipped below.
  const isShown = (value?: string) => options.some((option) => option.value === value);
  // The focused option comes first, then the selected one, then the first in the list. If a search
  // hides both, the group can still be reached with Tab.
  const tabStop = [focused, selected].find(isShown) ?? options[0]?.value;
  return (
    <OptionList
      options={options}
      role="radiogroup"
      aria-labelledby={`fb-trigger-${uid}`}
      onKeyDown={(event) => moveFocus(event, 'input')}
      onBlur={() => setFocused(undefined)}
      control={(value) => ({
        type: 'radio',
        name: `fb-radio-${uid}`,
        checked: value === selected,
        tabIndex: value === tabStop ? 0 : -1,
        // Moving between two options fires the blur of the old one first, which resets the state,
        // and then this sets the new one.
        onFocus: () => setFocused(value),
        onChange: () => onChoose(value),
      })}
    />
  );
}

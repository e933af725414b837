import { classNames } from '#shared/lib/class-names';
import './choice-chips.css';

interface ChoiceChipsProps<Value extends string> {
  /** Required unless a heading or a label next to the buttons already names the choice. */
  label?: string;
  options: readonly { value: Value; label: string }[];
  value: Value;
  onChange: (value: Value) => void;
  className?: string;
}

/** A choice between a few short values, as toggle buttons. */
export function ChoiceChips<Value extends string>(props: ChoiceChipsProps<Value>) {
  const { label, options, value, onChange, className } = props;
  const Group = label ? 'fieldset' : 'div';
  return (
    <Group className={classNames('qlmr-choice-chips', className)} aria-label={label}>
      {options.map((option) => (
        <button
          key={option.value}
          type="button"
          className="qlmr-btn qlmr-btn--sm"
          aria-pressed={option.value === value}
          onClick={() => onChange(option.value)}
        >
          {option.label}
        </button>
      ))}
    </Group>
  );
}

import './choice-chips.css';

interface ChoiceChipsProps<Value extends string> {
  options: readonly { value: Value; label: string }[];
  value: Value;
  onChange: (value: Value) => void;
}

/** One of a few orders of a list, as buttons of which one is pressed. */
export function ChoiceChips<Value extends string>({ options, value, onChange }: ChoiceChipsProps<Value>) {
  return (
    <div className="qlmr-choice-chips qlmr-low-line">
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
    </div>
  );
}

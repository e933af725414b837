import { RadioCardGroup } from '../../core/kit/choices/radio-card-group';

interface ChoiceChipsProps<Value extends string> {
  label: string;
  options: readonly { value: Value; label: string }[];
  value: Value;
  onChange: (value: Value) => void;
  /** What the choice means. */
  hint?: string;
}

/** One of a few short values. */
export function ChoiceChips<Value extends string>(props: ChoiceChipsProps<Value>) {
  const { label, options, value, onChange, hint } = props;
  return (
    <div className="qlmr-field">
      <span className="qlmr-field__label">{label}</span>
      <RadioCardGroup label={label} className="qlmr-found__chips">
        {options.map((option) => (
          // biome-ignore lint/a11y/useSemanticElements: a native radio button can't look like one of these.
          <button
            key={option.value}
            type="button"
            role="radio"
            className="qlmr-btn qlmr-btn--sm"
            aria-checked={option.value === value}
            onClick={() => onChange(option.value)}
          >
            {option.label}
          </button>
        ))}
      </RadioCardGroup>
      {hint && <p className="qlmr-field__hint">{hint}</p>}
    </div>
  );
}

/**
 * Shows a few options as a row of buttons under a label, with an optional hint below. The caller
 * owns the value: a click only reports the option's value through onChange, and aria-pressed
 * follows once the new value is passed in. If the value matches no option, no button is pressed.
 */
interface ChoiceChipsProps<Value extends string> {
  label: string;
  options: readonly { value: Value; label: string }[];
  value: Value;
  /**
   * Also called when the option that is already chosen is clicked.
   */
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
      <fieldset className="qlmr-found__chips" aria-label={label}>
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
      </fieldset>
      {hint && <p className="qlmr-field__hint">{hint}</p>}
    </div>
  );
}

import '#modules/kit/pieces/spinner.css';

/** Use it beside a text that says what is loading: screen readers ignore the spinner. */
export function Spinner() {
  return <span className="qlmr-spinner" aria-hidden="true" />;
}

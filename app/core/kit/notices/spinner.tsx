import '#modules/kit/pieces/spinner.css';

/** Turns beside the words that say what is being waited for. */
export function Spinner() {
  return <span className="qlmr-spinner" aria-hidden="true" />;
}

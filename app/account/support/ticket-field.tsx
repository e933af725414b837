/*
 * Draws a label, an optional counter, a control supplied by the caller and an error text, and
 * connects them for screen readers. The ids come from `useId`, so several fields on a page don't
 * clash.
 */
import { type ReactNode, useId } from 'react';

interface TicketFieldProps {
  label: string;
  error?: string;
  /** How much is typed and how much may be. */
  length?: { typed: number; limit: number };
  /** Draws the control, which has to take these attributes. */
  children: (attributes: {
    id: string;
    'aria-invalid': boolean;
    'aria-describedby': string | undefined;
  }) => ReactNode;
}

export function TicketField({ label, error, length, children }: TicketFieldProps) {
  const id = useId();
  // Passed to the control only if there is an error, because the paragraph with this id exists
  // only then.
  const errorId = `${id}-error`;
  return (
    <div className="qlmr-field">
      <div className="qlmr-ticket-form__labels">
        <label className="qlmr-field__label" htmlFor={id}>
          {label}
        </label>
        {length && (
          <span className="qlmr-field__hint">
            {length.typed}/{length.limit}
          </span>
        )}
      </div>
      {children({ id, 'aria-invalid': Boolean(error), 'aria-describedby': error && errorId })}
      {error && (
        <p id={errorId} className="qlmr-field__error">
          {error}
        </p>
      )}
    </div>
  );
}

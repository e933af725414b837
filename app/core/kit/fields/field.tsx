import { type ReactNode, useId } from 'react';
import { classNames } from '#shared/lib/class-names';
import { hasContent } from '../has-content';

export interface FieldLook {
  label: ReactNode;
  /** Shown below the control. */
  hint?: ReactNode;
  /** Why the value is invalid. */
  error?: string | null;
  /** Shown at the end of the label's line, e.g. the number of characters or "optional". */
  note?: ReactNode;
}

interface FieldProps extends FieldLook {
  /** Renders the control, which must be given these attributes. */
  children: (control: {
    id: string;
    'aria-invalid': true | undefined;
    'aria-describedby': string | undefined;
  }) => ReactNode;
  /** The id of the control. Default: a generated one. */
  id?: string;
  className?: string;
}

/** A control with its label, hint and error. */
export function Field({ label, hint, error, note, children, id: given, className }: FieldProps) {
  const own = useId();
  const id = given ?? own;
  const texts = [
    { part: 'hint', text: hint },
    { part: 'error', text: error },
  ].filter(({ text }) => hasContent(text));
  return (
    <div className={classNames('qlmr-field', className)}>
      <div className="qlmr-field__head">
        <label className="qlmr-field__label" htmlFor={id}>
          {label}
        </label>
        {hasContent(note) && <span className="qlmr-field__hint">{note}</span>}
      </div>
      {children({
        id,
        'aria-invalid': error ? true : undefined,
        'aria-describedby': texts.map(({ part }) => `${id}-${part}`).join(' ') || undefined,
      })}
      {texts.map(({ part, text }) => (
        <p key={part} id={`${id}-${part}`} className={`qlmr-field__${part}`}>
          {text}
        </p>
      ))}
    </div>
  );
}

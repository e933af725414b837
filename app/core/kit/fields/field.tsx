import { type ReactNode, useId } from 'react';
import { classNames } from '#shared/lib/class-names';
import { hasContent } from '../has-content';

export interface FieldLook {
  label: ReactNode;
  /** Stands below the control. */
  hint?: ReactNode;
  /** What is wrong with what was entered. */
  error?: string | null;
  /** Stands at the end of the label's line: how much is typed, or "optional". */
  note?: ReactNode;
}

interface FieldProps extends FieldLook {
  /** Draws the control, which has to take these attributes. */
  children: (control: {
    id: string;
    'aria-invalid': true | undefined;
    'aria-describedby': string | undefined;
  }) => ReactNode;
  /** By which others find the control. */
  id?: string;
  className?: string;
}

/** Any control with its label, and with what there is to say about it. */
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

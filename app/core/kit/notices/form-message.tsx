import { useState } from 'react';
import { classNames } from '#shared/lib/class-names';
import '#modules/kit/pieces/form-message.css';

interface FormMessageProps {
  tone: 'error' | 'neutral' | 'notice';
  /** Whether the next answer is awaited: the last message keeps its place, so that a double click hits one button. */
  isWaiting?: boolean;
  children: string | null;
}

/** What came of the form, said aloud by assistive technology too. */
export function FormMessage({ tone, isWaiting = false, children }: FormMessageProps) {
  const [last, setLast] = useState(children);
  if (!isWaiting && last !== children) setLast(children);
  if (!last) return null;
  return (
    <p
      // A new one for every answer: the same words are said again.
      key={String(isWaiting)}
      ref={isWaiting ? null : present}
      tabIndex={-1}
      className={classNames('qlmr-form-message', `qlmr-form-message--${tone}`, isWaiting && 'is-waiting')}
      role={tone === 'error' ? 'alert' : 'status'}
    >
      {last}
    </p>
  );
}

/** The form's button loses the focus while it is disabled: from the message, Tab leads back to it. */
function present(message: HTMLElement | null) {
  message?.scrollIntoView({ block: 'nearest' });
  if (document.activeElement === document.body) message?.focus({ preventScroll: true });
}

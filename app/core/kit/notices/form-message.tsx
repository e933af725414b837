import { useState } from 'react';
import { classNames } from '#shared/lib/class-names';
import '#modules/kit/pieces/form-message.css';

interface FormMessageProps {
  tone: 'error' | 'neutral' | 'notice';
  /**
   * A request is running. The last message stays until then: if it disappeared, the buttons would move and a double
   * click could hit another one.
   */
  isWaiting?: boolean;
  children: string | null;
}

/** The result of sending a form. Screen readers announce it. */
export function FormMessage({ tone, isWaiting = false, children }: FormMessageProps) {
  const [last, setLast] = useState(children);
  if (!isWaiting && last !== children) setLast(children);
  if (!last) return null;
  return (
    <p
      // A new element for each answer, so that screen readers announce a repeated text again.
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

/**
 * The form's button is disabled during the request and loses the focus. The message takes it, so that Tab continues
 * from there.
 */
function present(message: HTMLElement | null) {
  message?.scrollIntoView({ block: 'nearest' });
  if (document.activeElement === document.body) message?.focus({ preventScroll: true });
}

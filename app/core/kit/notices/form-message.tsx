import './form-message.css';

interface FormMessageProps {
  tone: 'error' | 'neutral' | 'notice';
  children: string;
}

/** What came of the form, said aloud by assistive technology too. */
export function FormMessage({ tone, children }: FormMessageProps) {
  return (
    <p
      ref={present}
      tabIndex={-1}
      className={`qlmr-form-message qlmr-form-message--${tone}`}
      role={tone === 'error' ? 'alert' : 'status'}
    >
      {children}
    </p>
  );
}

/** The form's button loses the focus while it is disabled: from the message, Tab leads back to it. */
function present(message: HTMLElement | null) {
  message?.scrollIntoView({ block: 'nearest' });
  if (document.activeElement === document.body) message?.focus({ preventScroll: true });
}

import './form-message.css';

interface FormMessageProps {
  tone: 'error' | 'neutral' | 'notice';
  children: string;
}

/** What came of the form, said aloud by assistive technology too. */
export function FormMessage({ tone, children }: FormMessageProps) {
  return (
    <p
      ref={bringIntoView}
      className={`qlmr-form-message qlmr-form-message--${tone}`}
      role={tone === 'error' ? 'alert' : 'status'}
    >
      {children}
    </p>
  );
}

function bringIntoView(message: HTMLElement | null) {
  message?.scrollIntoView({ block: 'nearest' });
}

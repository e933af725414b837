/*
 * Keeps the typed text in local state and passes it to the parent only on submit, by button or
 * Enter.
 */
import { type FormEvent, useState } from 'react';

interface SendLineProps {
  label: string;
  placeholder: string;
  maxLength: number;
  action: string;
  onSend: (text: string) => void;
}

/** A text field with a send button. It is emptied after sending. */
export function SendLine({ label, placeholder, maxLength, action, onSend }: SendLineProps) {
  const [draft, setDraft] = useState('');
  // Derived on each render: "  Big Roll " is sent as "Big Roll", and spaces alone leave the button
  // disabled.
  const text = draft.trim();
  function submit(event: FormEvent): void {
    // Without this the browser would submit the form itself and reload the page.
    event.preventDefault();
    if (!text) return;
    onSend(text);
    // Clears at once, without waiting for any result of `onSend`.
    setDraft('');
  }
  return (
    <form className="qlmr-production__line" onSubmit={submit}>
      <input
        type="text"
        aria-label={label}
        {...{ placeholder, maxLength }}
        value={draft}
        onChange={({ target }) => setDraft(target.value)}
      />
      <button type="submit" className="qlmr-btn" disabled={!text}>
        {action}
      </button>
    </form>
  );
}

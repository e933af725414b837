import { useId } from 'react';
import './noted-button.css';

interface NotedButtonProps {
  name: string;
  /** Says in two or three words what the button does. */
  note: string;
  /** Why the button is disabled, if no text beside it says so. */
  title?: string | undefined;
  disabled?: boolean;
  onClick: () => void;
}

/** A button with a note below its label. */
export function NotedButton({ name, note, title, disabled, onClick }: NotedButtonProps) {
  const noteId = useId();
  return (
    <button
      type="button"
      className="qlmr-btn qlmr-noted-button"
      aria-label={name}
      aria-describedby={noteId}
      {...{ title, disabled }}
      onClick={() => onClick()}
    >
      {name}
      <small id={noteId}>{note}</small>
    </button>
  );
}

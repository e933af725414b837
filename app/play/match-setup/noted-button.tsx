import { useId } from 'react';
import './noted-button.css';

interface NotedButtonProps {
  name: string;
  /** What comes of it, in two or three words. */
  note: string;
  /** Why it can't be pressed, where that isn't said beside it. */
  title?: string | undefined;
  disabled?: boolean;
  onClick: () => void;
}

/** A button that says below its name what comes of it. */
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

import { type FormEvent, useEffect, useEffectEvent } from 'react';

interface MessageFormProps {
  text: string;
  onChange: (text: string) => void;
  maxLength: number;
  /** Answers whether the message is on its way. Otherwise it stays in the box. */
  onSend: (text: string) => boolean;
  /** What was sent and then refused. It comes back, unless something else is being written by now. */
  refused: string | null;
}

/** Where a message to everybody in a room is written. */
export function MessageForm({ text, onChange, maxLength, onSend, refused }: MessageFormProps) {
  const message = text.trim();
  const takeBack = useEffectEvent((refused: string) => {
    if (!text) onChange(refused);
  });
  useEffect(() => {
    if (refused) takeBack(refused);
  }, [refused]);

  function send(event: FormEvent): void {
    event.preventDefault();
    if (message && onSend(message)) onChange('');
  }
  return (
    <form onSubmit={send}>
      <input
        aria-label="Message"
        placeholder="Type a message..."
        maxLength={maxLength}
        value={text}
        onChange={({ target }) => onChange(target.value)}
      />
      <button type="submit" className="qlmr-btn" disabled={!message}>
        Send
      </button>
    </form>
  );
}

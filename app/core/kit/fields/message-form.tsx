import { type FormEvent, useEffect, useEffectEvent } from 'react';
import { useDraft } from '../../session/use-draft';

interface MessageFormProps {
  /** The code of the room. */
  room: string;
  maxLength: number;
  /** Answers whether the message is on its way. Otherwise it stays in the box. */
  onSend: (text: string) => boolean;
  /** What was sent and then refused. It comes back, unless something else is being written by now. */
  refused: string | null;
}

/** Where a message to everybody in a room is written. */
export function MessageForm({ room, maxLength, onSend, refused }: MessageFormProps) {
  const [text, setText] = useDraft(`message ${room}`);
  const message = text.trim();
  const takeBack = useEffectEvent((refused: string) => {
    if (!text) setText(refused);
  });
  useEffect(() => {
    if (refused) takeBack(refused);
  }, [refused]);

  function send(event: FormEvent): void {
    event.preventDefault();
    if (message && onSend(message)) setText('');
  }
  return (
    <form onSubmit={send}>
      <input
        aria-label="Message"
        placeholder="Type a message..."
        maxLength={maxLength}
        value={text}
        onChange={({ target }) => setText(target.value)}
      />
      <button type="submit" className="qlmr-btn" disabled={!message}>
        Send
      </button>
    </form>
  );
}

import { type FormEvent, useEffect, useEffectEvent } from 'react';
import { useDraft } from '../../session/use-draft';

interface MessageFormProps {
  /** The code of the room, for which the draft is kept. */
  room: string;
  maxLength: number;
  /** Returns whether the message was sent. If not, the text stays in the field. */
  onSend: (text: string) => boolean;
  /**
   * A message that the service refused. It is put back into the field, unless the user is already writing another one.
   */
  refused: string | null;
}

/** The text field for messages to all players in a room. */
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

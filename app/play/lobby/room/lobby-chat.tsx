/*
 * Renders the messages of a lobby, a form to write one and the refusal of the last one. Texts go
 * out through sendToLobby, while messages and errors come back as props, so sending adds nothing
 * to the list by itself. The only state is the last sent text, which is handed to the form as
 * refused when an error arrives.
 */
import { useEffect, useRef, useState } from 'react';
import { LOBBY_CHAT_MAX } from '#shared/chat/message-limits';
import { localTimeText } from '#shared/lib/dates';
import { countText } from '#shared/lib/texts';
import { MessageForm } from '../../../core/kit/fields/message-form';
import { useProfileStore } from '../../../core/profile/profile-store';
import { canReportMessage } from '../../../safety/reports/report-message';
import { ReportMessageButton } from '../../../safety/reports/report-message-button';
import { useLobbyStore } from '../lobby-store';
import type { LobbyChatMessage } from '../lobby-visit';
import { sendToLobby } from '../send-to-lobby';
import './lobby-chat.css';

interface LobbyChatProps {
  /** The code of the lobby in upper case. */
  code: string;
  messages: readonly LobbyChatMessage[];
  /** Why the last message wasn't sent. */
  error: string | null;
  onSend: () => void;
}

/** The chat of the lobby. The player's own messages also appear only after the service has sent them to all. */
export function LobbyChat({ code, messages, error, onSend }: LobbyChatProps) {
  const list = useRef<HTMLDivElement>(null);
  const [sent, setSent] = useState('');
  const count = messages.length;
  // Depends on the count, so a new array of the same length doesn't move the list. An empty list
  // isn't scrolled.
  useEffect(() => {
    if (count > 0) list.current?.scrollTo({ top: list.current.scrollHeight });
  }, [count]);

  function send(text: string): boolean {
    // Gives the parent the chance to drop the old error. If it stayed, refused would become the
    // new text before any answer to it.
    onSend();
    setSent(text);
    sendToLobby('chat_message', { text });
    // Says only that the text was handed to the socket; a refusal comes later through error.
    return true;
  }

  return (
    <section className="qlmr-lobby-chat" aria-labelledby="lobby-chat">
      <header>
        <h2 id="lobby-chat">Lobby Chat</h2>
        <span>{countText(count, 'message')}</span>
      </header>
      <div ref={list} className="qlmr-lobby-chat__messages" role="log" aria-labelledby="lobby-chat">
        {count === 0 && <p className="qlmr-lobby-chat__notice">No messages yet — say hello!</p>}
        {messages.map((message, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: messages are never removed, and some have no id.
          <Message key={index} message={message} />
        ))}
      </div>
      <MessageForm room={code} maxLength={LOBBY_CHAT_MAX} onSend={send} refused={error && sent} />
      {error && (
        <p className="qlmr-field__error" role="alert">
          {error}
        </p>
      )}
    </section>
  );
}

function Message({ message: { id, sender, senderId, text, isSystem, time } }: { message: LobbyChatMessage }) {
  const ownName = useProfileStore(({ profile }) => profile?.displayName ?? null);
  const profileId = useProfileStore(({ profile }) => profile?.id ?? null);
  const playerId = useLobbyStore((store) => store.playerId);
  if (isSystem) return <p className="qlmr-lobby-chat__notice">{text}</p>;
  // Both sides must be of the same kind. With a senderId, it is compared with the player's id in
  // the lobby or, failing that, the profile's id. Without one, the sender's name is compared with
  // the own display name.
  const canReport = canReportMessage({
    messageId: id ?? null,
    senderId: senderId || sender,
    myId: senderId ? (playerId ?? profileId) : ownName,
  });
  return (
    <p className="qlmr-lobby-chat__message">
      <strong data-own={sender === ownName}>{sender}</strong> <span>{text}</span>
      {canReport && id && <ReportMessageButton source="chat" messageId={id} />}
      <time>{localTimeText(time)}</time>
    </p>
  );
}

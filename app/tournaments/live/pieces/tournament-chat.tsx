/*
 * Shows the messages of the tournament in the store and sends new ones. Sending gives no direct
 * answer: `send` hands the text to the store and remembers it, and a later render compares the
 * store's error with the viewer's latest message to find out whether the text was refused. A
 * refused text goes back to `MessageForm`. `Message` draws a single entry and chooses its form by
 * the type of the message.
 */
import { useEffect, useRef, useState } from 'react';
import { displayPlayerName } from '#shared/account/deleted-players';
import type { LiveChatMessage } from '#shared/api/live-tournament-events';
import { classNames } from '#shared/lib/class-names';
import { localTimeText, SECOND_MS } from '#shared/lib/dates';
import { deviceNow } from '#shared/lib/now';
import { TOURNAMENT_CHAT_MAX } from '#shared/tournament/live-tournaments';
import { safeHttpUrl } from '../../../core/dom/safe-url';
import { MessageForm } from '../../../core/kit/fields/message-form';
import { Icon } from '../../../core/kit/icons/icon';
import { OutsideLink } from '../../../core/kit/outside-link';
import { useProfileStore } from '../../../core/profile/profile-store';
import { canReportMessage } from '../../../safety/reports/report-message';
import { ReportMessageButton } from '../../../safety/reports/report-message-button';
import { useLiveTournamentStore } from '../live-tournament-store';
import './tournament-chat.css';

/**
 * The shortest time between two messages sent from this component.
 */
const SEND_INTERVAL_MS = 2 * SECOND_MS;

/**
 * A single shared array, so that renders without a tournament don't each create a new one.
 */
const NO_MESSAGES: readonly LiveChatMessage[] = [];

/** The chat of all players in the tournament. */
export function TournamentChat() {
  const messages = useLiveTournamentStore(({ tournament }) => tournament?.chatMessages) ?? NO_MESSAGES;
  const myId = useProfileStore(({ profile }) => profile?.id ?? null);
  // A ref, because a change needs no render and must be visible to the very next call. With
  // -Infinity as the start, the first message always passes the interval check.
  const sentAt = useRef(-Infinity);
  const list = useRef<HTMLDivElement>(null);
  // Identifies the newest message for the scroll effect below. The length of the list would not do
  // if old messages were dropped while new ones come in.
  const lastId = messages.at(-1)?.id;
  const lastOwnId = messages.findLast(({ senderId }) => senderId === myId)?.id;
  const error = useLiveTournamentStore((store) => store.error);
  const room = useLiveTournamentStore(({ tournament }) => tournament?.code ?? '');
  // `after` is the viewer's latest message at the time of sending. Example: it is "a" when a text
  // is sent. If an error is set and the latest is still "a", the text counts as refused; once the
  // latest is "b", it has arrived and the error is ignored.
  const [sent, setSent] = useState<{ text: string; after: string | undefined } | null>(null);
  // The store's error may belong to another command. If the message has arrived in the chat, it wasn't the refused one.
  const refused = error && sent?.after === lastOwnId ? (sent?.text ?? null) : null;
  // Scrolls to the end when the newest message changes, including on the first render with
  // messages. Other renders leave the scroll position alone, so reading older messages isn't
  // disturbed.
  useEffect(() => {
    if (lastId) list.current?.scrollTo({ top: list.current.scrollHeight });
  }, [lastId]);

  // Returns false, without sending anything, if no profile is loaded or the last message is less
  // than 2 seconds old: 1.5 seconds after it the text is rejected, after exactly 2 it is sent.
  // True only means that the text was handed to the store, not that it was accepted.
  function send(text: string): boolean {
    const now = deviceNow();
    if (!myId || now - sentAt.current < SEND_INTERVAL_MS) return false;
    sentAt.current = now;
    setSent({ text, after: lastOwnId });
    useLiveTournamentStore.getState().sendChat({ playerId: myId, text });
    return true;
  }

  return (
    <section className="qlmr-tourney-chat" aria-labelledby="tournament-chat">
      <h2 id="tournament-chat">Tournament Chat</h2>
      <div ref={list} className="qlmr-tourney-chat__messages" role="log" aria-labelledby="tournament-chat">
        {messages.map((message) => (
          <Message key={message.id} message={message} myId={myId} />
        ))}
      </div>
      <MessageForm room={room} maxLength={TOURNAMENT_CHAT_MAX} onSend={send} refused={refused} />
    </section>
  );
}

/**
 * Tiers that aren't listed give undefined, and their messages have no badge.
 */
const TIER_BADGES: Readonly<Record<string, string | undefined>> = {
  master: 'Master',
  apprentice: 'Apprentice',
};

/**
 * System messages are plain notices without sender, time or report button. Of the others, only
 * those of the type "chat" can have a report button.
 */
function Message({ message, myId }: { message: LiveChatMessage; myId: string | null }) {
  const { id, type, text, senderId, senderName, senderTier, isHost, timestamp, contentUrl } = message;
  if (type === 'system') return <p className="qlmr-tourney-chat__notice">{text}</p>;
  const isMine = senderId === myId;
  const tier = TIER_BADGES[senderTier];
  // An address is used only for shared content. If `safeHttpUrl` returns null, the text is shown
  // without a link.
  const link = type === 'shared_content' ? safeHttpUrl(contentUrl) : null;
  return (
    <article className={classNames('qlmr-tourney-chat__message', isMine && 'is-mine', isHost && 'is-host')}>
      <header>
        {tier && (
          <span role="img" aria-label={tier} title={tier}>
            <Icon name={senderTier === 'master' ? 'crown' : 'star'} />
          </span>
        )}
        <strong>
          {displayPlayerName(senderName)}
          {isHost && ' (Host)'}
        </strong>
        <time>{localTimeText(timestamp)}</time>
        {type === 'chat' && canReportMessage({ messageId: id, senderId, myId }) && (
          <ReportMessageButton source="chat" messageId={id} />
        )}
      </header>
      <p>
        {link ? <OutsideLink href={link}>{text}</OutsideLink> : text}
        {/* The text may look like another address than that of the link, e.g. by a host before an "@". */}
        {link && !text.startsWith(new URL(link).origin) && ` (${new URL(link).host})`}
      </p>
    </article>
  );
}

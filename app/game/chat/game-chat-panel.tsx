/*
 * Draws the chat of the match from the messages in the game store, with a field for new ones
 * below. The panel cuts the list to the latest messages and hands each to a memoized row, together
 * with its age and the shared rule titles. The row then chooses between a note, a button for a
 * shared card and a speech bubble, whose text may hold rule links and cards. Sending goes the
 * other way: the composer checks the text first, and the draft hook sends it and puts it back if
 * it is refused or lost.
 */
import { type FormEvent, memo, useDeferredValue, useEffect, useEffectEvent, useRef, useState } from 'react';
import type { GameChatMessage } from '#shared/api/game-events';
import { GAME_CHAT_MAX } from '#shared/chat/message-limits';
import { segmentMessage } from '#shared/chat/segments';
import { classNames } from '#shared/lib/class-names';
import { HOUR_MS, MINUTE_MS } from '#shared/lib/dates';
import { serviceNow } from '#shared/lib/now';
import { useChatShareTargets } from '../../content/rules/panel/chat-share-targets';
import { useIsNear } from '../../core/dom/use-is-near';
import { useDeviceNow } from '../../core/dom/use-now';
import { FormMessage } from '../../core/kit/notices/form-message';
import { canReportMessage } from '../../safety/reports/report-message';
import { ReportMessageButton } from '../../safety/reports/report-message-button';
import { outgoingMessage } from '../../social/chats/composer/outgoing-message';
import { ShareCard } from '../../social/chats/share-card';
import { useGameStore } from '../session/game-store';
import { isBlockedCardShareImage } from './card-share-image';
import { RuleLinks, type RuleTitles, useRuleTitles } from './rule-links';
import { useChatDraft } from './use-chat-draft';
import './game-chat-panel.css';

/** Number of latest messages drawn at first, and added each time the user scrolls up to the first of them. */
const DRAWN_AT_ONCE = 50;

type ShowCard = (imageUrl: string, title: string) => void;

/** The chat of the match. */
export function GameChatPanel({ onCardShareClick }: { onCardShareClick?: ShowCard }) {
  // Deferred, so that a burst of messages is drawn at once and doesn't delay updates of the table.
  const messages = useDeferredValue(useGameStore((store) => store.chatMessages));
  // Loaded once for the whole list and passed down, so that the rows don't each read the rules.
  const titles = useRuleTitles();
  const list = useRef<HTMLDivElement>(null);
  // Row keys are positions in the full list, so they survive a larger count. With 120 messages,
  // the first 50 drawn have keys 70 to 119; after the next batch the keys run from 20 to 119, and
  // the rows already drawn are kept.
  const [drawnCount, setDrawnCount] = useState(DRAWN_AT_ONCE);
  // Re-renders every minute to update the age of the messages.
  useDeviceNow(messages.length > 0, MINUTE_MS);

  // biome-ignore lint/correctness/useExhaustiveDependencies: scrolls down for each new message.
  useEffect(() => {
    // Runs when the number of messages changes, not when `drawnCount` grows. Otherwise, scrolling
    // up for earlier messages would throw the reader back to the end.
    list.current?.scrollTo({ top: list.current.scrollHeight, behavior: 'smooth' });
  }, [messages.length]);

  return (
    <section className="qlmr-game-chat" aria-label="Match chat">
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: a scrollable list must be focusable. */}
      <div ref={list} className="qlmr-game-chat__list" role="log" tabIndex={0}>
        {messages.length === 0 && <p className="qlmr-game-chat__none">No messages yet</p>}
        {messages.length > drawnCount && (
          <EarlierLines key={drawnCount} onNear={() => setDrawnCount(drawnCount + DRAWN_AT_ONCE)} />
        )}
        {messages.slice(-drawnCount).map((message, place, drawn) => (
          <Message
            // biome-ignore lint/suspicious/noArrayIndexKey: messages are only appended.
            key={messages.length - drawn.length + place}
            {...{ message, titles, onCardShareClick }}
            age={chatMessageAge(message.timestamp)}
          />
        ))}
      </div>
      <Composer />
    </section>
  );
}

/** A sentinel above the first drawn message: calls `onNear` when it scrolls into view. */
function EarlierLines({ onNear }: { onNear: () => void }) {
  const place = useRef<HTMLDivElement>(null);
  const isNear = useIsNear(place);
  // Calls the latest `onNear` without making it a dependency, so a mere re-render of the panel
  // doesn't trigger another batch.
  const draw = useEffectEvent(onNear);
  useEffect(() => {
    // Fires when `isNear` turns true. The panel keys this component by `drawnCount`, so each batch
    // mounts a new sentinel that can fire again even if the list is still scrolled to the top.
    if (isNear) draw();
  }, [isNear]);
  return <div ref={place} />;
}

interface MessageProps {
  message: GameChatMessage;
  /**
   * Passed as finished text rather than computed in the row: the panel re-renders every minute,
   * but the memoized row does so only if its label has changed.
   */
  age: string;
  titles: RuleTitles;
  onCardShareClick: ShowCard | undefined;
}

/** Memoized: a long chat must not re-render completely with each new message. */
const Message = memo(({ message, age, titles, onCardShareClick }: MessageProps) => {
  const { id, type, text, senderId, senderName, cardShare } = message;
  const myId = useGameStore((store) => store.myPlayerId);

  // A card share without its card data falls through and is drawn as an ordinary message.
  if (type === 'card_share' && cardShare) {
    const line = (
      <>
        {senderName} shared: <strong>{cardShare.title}</strong>
      </>
    );
    // Without a click handler or a picture that may be shown, the line stays as plain text, so the
    // title of the card is still readable.
    if (!onCardShareClick || !cardShare.imageUrl || isBlockedCardShareImage(cardShare.imageUrl)) {
      return <p className="qlmr-game-chat__note">{line}</p>;
    }
    return (
      <button
        type="button"
        className="qlmr-game-chat__note qlmr-game-chat__card"
        onClick={() => onCardShareClick(cardShare.imageUrl, cardShare.title)}
      >
        <span aria-hidden="true">↗</span> {line}
      </button>
    );
  }
  if (type === 'system' || type === 'detection') {
    return (
      <p className={classNames('qlmr-game-chat__note', type === 'detection' && 'is-detection')}>{text}</p>
    );
  }
  const isMine = senderId === myId;
  return (
    <div className={classNames('qlmr-game-chat__message', isMine && 'is-mine')}>
      {!isMine && <strong>{senderName}</strong>}
      <div className="qlmr-game-chat__bubble">
        <Body {...{ message, titles }} />
      </div>
      <small>{age}</small>
      {canReportMessage({ messageId: id, senderId, myId }) && (
        <ReportMessageButton source="game" messageId={id} />
      )}
    </div>
  );
});

function Body({ message: { text, meta }, titles }: Pick<MessageProps, 'message' | 'titles'>) {
  const shares = meta?.shares;
  // Messages without shared cards skip the segmentation and are only searched for rule links.
  if (!Array.isArray(shares) || shares.length === 0) return <RuleLinks {...{ text, titles }} />;
  return segmentMessage(text, meta).map((segment, index) => {
    // biome-ignore-start lint/suspicious/noArrayIndexKey: a message never changes.
    if (segment.t === 'share') return <ShareCard key={index} card={segment.card} liveSession />;
    // Segments of any other kind give `false`, which React draws as nothing.
    return segment.t === 'text' && <RuleLinks key={index} text={segment.v} titles={titles} />;
    // biome-ignore-end lint/suspicious/noArrayIndexKey: see above.
  });
}

/**
 * Rounds down to whole units: 150 seconds give "2m ago" and 90 minutes give "1h ago". A timestamp
 * slightly ahead of the service clock gives a negative age and thus "just now".
 */
function chatMessageAge(timestamp: number): string {
  const age = serviceNow() - timestamp;
  if (age < MINUTE_MS) return 'just now';
  return age < HOUR_MS ? `${Math.floor(age / MINUTE_MS)}m ago` : `${Math.floor(age / HOUR_MS)}h ago`;
}

function Composer() {
  const chatError = useGameStore((store) => store.chatError);
  const { sendChat } = useGameStore.getState();
  const { draft, setDraft, send: sendDraft } = useChatDraft();
  const [refusal, setRefusal] = useState<string | undefined>();
  // While the composer is mounted, cards and rules shared elsewhere can be sent to this chat. What
  // `register` returns serves as the cleanup of the effect.
  useEffect(() => useChatShareTargets.getState().register('game', sendChat), [sendChat]);

  function send(event: FormEvent): void {
    event.preventDefault();
    const typed = draft.trim();
    if (!typed) return;
    const message = outgoingMessage(typed, GAME_CHAT_MAX);
    // Also set when the message is fine, as `undefined` then clears the refusal of an earlier
    // attempt.
    setRefusal(message.refusal);
    // Both versions are passed on: the typed one is what returns to the field, and the other is
    // what is sent and compared with the echo. A refused message never gets here, so its draft
    // stays in place.
    if (message.text !== undefined) sendDraft(typed, message.text);
  }

  return (
    <form className="qlmr-game-chat__composer" onSubmit={send}>
      <input
        value={draft}
        maxLength={GAME_CHAT_MAX}
        placeholder="Type a message..."
        aria-label="Message"
        autoComplete="off"
        onKeyDown={(event) => {
          // Enter submits a single-line field even with Shift held, so that combination is stopped
          // here.
          if (event.key === 'Enter' && event.shiftKey) event.preventDefault();
        }}
        onChange={({ target }) => setDraft(target.value)}
      />
      <button type="submit" className="qlmr-btn qlmr-btn--primary qlmr-btn--sm" disabled={!draft.trim()}>
        Send
      </button>
      <FormMessage tone="error">{refusal ?? chatError}</FormMessage>
    </form>
  );
}

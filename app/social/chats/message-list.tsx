import { type UIEvent, useDeferredValue, useLayoutEffect, useRef, useState } from 'react';
import { focusMessageBox } from './composer/message-box';
import { useConversationStore } from './conversation-store';
import { MessageRow } from './message-row';
import { SpokenMessages } from './spoken-messages';
import './message-list.css';

/** Whoever is no further from the end follows what is said. */
const AT_END_PX = 60;

/**
 * What is said in the open conversation. The box is filled from its end, which the style sheet sees to: so it opens
 * there, and stays there while messages arrive.
 */
export function MessageList({ myId }: { myId: string | null }) {
  const messages = useDeferredValue(useConversationStore((store) => store.messages));
  const box = useRef<HTMLElement>(null);
  const isReading = useRef(false);
  const [hasNews, setNews] = useState(false);
  const newest = messages.at(-1);
  const isOwn = newest?.playerId === myId;

  const goToEnd = () => box.current?.scrollTo({ top: 0 });
  const onScroll = ({ currentTarget }: UIEvent<HTMLElement>) => {
    isReading.current = -currentTarget.scrollTop > AT_END_PX;
    if (!isReading.current) setNews(false);
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each message.
  useLayoutEffect(() => {
    if (isReading.current && !isOwn) setNews(true);
    else goToEnd();
  }, [newest?.id]);

  return (
    <div className="qlmr-messages">
      <button type="button" className="qlmr-btn qlmr-btn--sm qlmr-messages__skip" onClick={focusMessageBox}>
        Skip to the message box
      </button>
      <section
        ref={box}
        className="qlmr-messages__box"
        aria-label="Messages"
        // biome-ignore lint/a11y/noNoninteractiveTabindex: the keyboard scrolls what has the focus.
        tabIndex={0}
        onScroll={onScroll}
      >
        <div>
          {messages.map((message) => (
            <MessageRow key={message.id} message={message} myId={myId} />
          ))}
          {!newest && (
            <p className="qlmr-messages__none">
              No messages yet. Say hi — tag friends with @name, post a #announcement.
            </p>
          )}
        </div>
      </section>
      {hasNews && (
        <button type="button" className="qlmr-btn qlmr-btn--sm qlmr-messages__news" onClick={goToEnd}>
          New messages ↓
        </button>
      )}
      <SpokenMessages messages={messages} myId={myId} />
    </div>
  );
}

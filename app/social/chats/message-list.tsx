import { type UIEvent, useDeferredValue, useLayoutEffect, useRef, useState } from 'react';
import { focusMessageBox } from './composer/message-box';
import { useConversationStore } from './conversation-store';
import { MessageRow } from './message-row';
import { SpokenMessages } from './spoken-messages';
import './message-list.css';

/** Within this distance from the end, the list scrolls to new messages. */
const AT_END_PX = 60;

/**
 * The messages of the open conversation. Because of `column-reverse` in the style sheet, the list starts at the end and
 * stays there when messages arrive.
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
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs once for each new message.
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
        // biome-ignore lint/a11y/noNoninteractiveTabindex: it scrolls, so keyboard users must be able to focus it.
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

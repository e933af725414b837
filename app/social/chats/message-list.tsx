import {
  memo,
  type RefObject,
  type UIEvent,
  useDeferredValue,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import type { ConversationMessage } from '#shared/api/conversation-messages';
import { LoadingLine } from '../../core/kit/notices/loading-line';
import { focusMessageBox } from './composer/message-box';
import { useConversationStore } from './conversation-store';
import { MessageRow } from './message-row';
import { SpokenMessages } from './spoken-messages';
import './message-list.css';

/** Whoever is no further from the end follows what is said. */
const AT_END_PX = 60;

/**
 * Older messages are asked for when as much is left above: reading on needs no waiting, and they come where the browser
 * doesn't lay out anything yet.
 */
const AHEAD_PX = 4000;

/** What is said in the open conversation. */
export function MessageList({ myId }: { myId: string | null }) {
  const hasHistory = useConversationStore((store) => store.hasHistory);
  return (
    <div className="qlmr-messages">
      {hasHistory ? <Messages myId={myId} /> : <LoadingLine>Loading messages…</LoadingLine>}
    </div>
  );
}

/**
 * The box is filled from its end, which the style sheet sees to: so it opens there, stays there while messages arrive,
 * and nothing moves when older ones come above. They are drawn bit by bit between the frames of whoever scrolls.
 */
function Messages({ myId }: { myId: string | null }) {
  const loaded = useConversationStore((store) => store.older);
  // Both at once, as messages pass from one to the other.
  const older = useDeferredValue(loaded);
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
    <>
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
          <OlderMessages box={box} isDrawing={older !== loaded} />
          {older.map((page) => (
            <Page key={page[0]?.id} messages={page} myId={myId} />
          ))}
          <Page messages={messages} myId={myId} />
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
    </>
  );
}

interface PageProps {
  messages: readonly ConversationMessage[];
  myId: string | null;
}

/** Pages that others come before, or after, are not drawn again. */
const Page = memo(({ messages, myId }: PageProps) => (
  <div className="qlmr-messages__page">
    {messages.map((message) => (
      <MessageRow key={message.id} message={message} myId={myId} />
    ))}
  </div>
));

interface OlderMessagesProps {
  box: RefObject<HTMLElement | null>;
  /** Whether some are here that don't stand below it yet. */
  isDrawing: boolean;
}

/** Stands above the oldest message that is here, and fetches the ones before it when it comes near. */
function OlderMessages({ box, isDrawing }: OlderMessagesProps) {
  const hasOlder = useConversationStore((store) => store.hasOlder);
  const status = useConversationStore((store) => store.olderStatus);
  const line = useRef<HTMLDivElement>(null);

  useEffect(() => {
    if (!hasOlder || isDrawing || status !== 'idle' || !line.current) return;
    const watch = new IntersectionObserver(
      (entries) => {
        if (entries.at(-1)?.isIntersecting) void useConversationStore.getState().loadOlder();
      },
      { root: box.current, rootMargin: `${AHEAD_PX}px 0px 0px` },
    );
    watch.observe(line.current);
    return () => watch.disconnect();
  }, [hasOlder, isDrawing, status, box]);

  if (!hasOlder) return null;
  return (
    <div ref={line} className="qlmr-messages__older">
      {status === 'failed' ? (
        <button
          type="button"
          className="qlmr-btn qlmr-btn--sm"
          onClick={() => useConversationStore.getState().loadOlder()}
        >
          Older messages could not be loaded. Try again
        </button>
      ) : (
        status === 'loading' && <LoadingLine>Loading older messages…</LoadingLine>
      )}
    </div>
  );
}

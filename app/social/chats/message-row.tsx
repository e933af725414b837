/*
 * Renders one message, either as an announcement with a caption or as an ordinary line with
 * sender, text, time and, where permitted, a report button. Both forms share the sender link,
 * which is built before the kind is checked.
 */
import { memo } from 'react';
import type { ConversationMessage } from '#shared/api/conversation-messages';
import { classNames } from '#shared/lib/class-names';
import { localDayText } from '#shared/lib/dates';
import { twoDigits } from '#shared/lib/numbers';
import { PlayerLink } from '../../players/player-link';
import { canReportMessage } from '../../safety/reports/report-message';
import { ReportMessageButton } from '../../safety/reports/report-message-button';
import { MessageText } from './message-text';
import './message-row.css';

interface MessageRowProps {
  message: ConversationMessage;
  myId: string | null;
}

/** Memoized, so that a new message doesn't render all others again. */
export const MessageRow = memo(({ message, myId }: MessageRowProps) => {
  const { id, playerId, sender, time, kind } = message;
  const isAnnouncement = kind === 'announcement';
  const name = (
    <PlayerLink
      playerId={playerId}
      displayName={sender}
      className={classNames('qlmr-message__sender', playerId === myId && 'is-own')}
    />
  );
  // Announcements return early and so have neither a time nor a report button.
  if (isAnnouncement) {
    return (
      <div className="qlmr-message qlmr-message--announcement">
        <p className="qlmr-message__caption">Announcement · {name}</p>
        <MessageText {...message} />
      </div>
    );
  }
  return (
    <div className="qlmr-message">
      {name} <MessageText {...message} />
      <span className="qlmr-message__tools">
        <SentAt time={time} />
        {canReportMessage({ messageId: id, senderId: playerId, myId }) && (
          <ReportMessageButton source="chat" messageId={id} />
        )}
      </span>
    </div>
  );
});

function SentAt({ time }: { time: string }) {
  const sentAt = new Date(time);
  // A text that can't be read as a date gives NaN here. Only the time is left out then; the
  // message itself still shows.
  if (Number.isNaN(sentAt.getTime())) return null;
  // The hours and minutes are those of the viewer's time zone, so five past nine in the morning
  // there reads 09:05. The day appears only in the tooltip.
  return (
    <time className="qlmr-message__time" dateTime={time} title={localDayText(time, 'long') ?? undefined}>
      {`${twoDigits(sentAt.getHours())}:${twoDigits(sentAt.getMinutes())}`}
    </time>
  );
}

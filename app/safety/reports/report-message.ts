import { ChatReportAnswer, type ChatReportRequest } from '#shared/api/reports';
import { callService, type FailedCall } from '../../core/api/call-service';
import { jsonRequest } from '../../core/api/json-request';

interface MessageToReport {
  messageId?: string | null;
  /** A message by the service and not by a player. */
  isSystem?: boolean;
  senderId?: string | null;
  myId: string | null;
}

export function canReportMessage({ messageId, isSystem = false, senderId, myId }: MessageToReport): boolean {
  return Boolean(messageId && !isSystem && senderId && myId && senderId !== myId);
}

export type MessageReportResult =
  | { ok: true /** The player had already reported the message. */; duplicate: boolean }
  /** `tosRequired`: show no error, because the prompt for the terms is already open. */
  | { ok: false; error: string; tosRequired?: true };

const FAILURE = 'Could not submit the report.';

/** For these statuses, the text of the service is ignored. */
const OWN_TEXTS: Readonly<Record<number, string>> = {
  0: FAILURE,
  404: 'That message is no longer available.',
  429: 'Too many reports. Try again later.',
};

export function reportChatMessage(request: ChatReportRequest): Promise<MessageReportResult> {
  return callService('/api/chat/reports', ChatReportAnswer, {
    ...jsonRequest<ChatReportRequest>('POST', request),
    failure: (status) => (status === 403 ? 'Verify your email to report messages.' : FAILURE),
  }).then(
    ({ duplicate }) => ({ ok: true, duplicate }),
    ({ status, body, message }: FailedCall) =>
      status === 403 && body.code === 'TOS_REQUIRED'
        ? { ok: false, error: '', tosRequired: true }
        : { ok: false, error: OWN_TEXTS[status] ?? message },
  );
}

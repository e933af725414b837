import type { ReportSource } from '#shared/api/reports';
import { ownValue } from '#shared/lib/records';

const SOURCES: Readonly<Record<ReportSource, string>> = {
  chat: 'Chat',
  game: 'Match chat',
  post: 'Post',
  comment: 'Comment',
};

const CHANNELS: Readonly<Record<string, string>> = {
  conversation: 'Conversation',
  lobby: 'Lobby chat',
  tournament: 'Tournament chat',
};

/** Where a reported message was written, or "" if the report isn't about a message. */
export function reportSourceLabel(messageSource: string, channelKind: string): string {
  return ownValue(CHANNELS, channelKind) ?? ownValue(SOURCES, messageSource) ?? '';
}

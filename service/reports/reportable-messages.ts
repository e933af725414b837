import type { PlayerRecord } from '#shared/api/players';
import type { ReportSource } from '#shared/api/reports';

/** Something that a player wrote. */
export interface Written {
  id: string;
  author: PlayerRecord;
  text: string;
  at: Date;
  isDeleted?: boolean;
}

/** Where players write, as in a conversation, a lobby or below a post. */
export interface Channel {
  kind: string;
  /** As they stand now, oldest first. */
  messages(): readonly Written[];
}

export interface ReportedMessage extends Written {
  source: ReportSource;
  channel: Channel;
}

/** Where it was written; null when there is no such message, or none that this reader has seen. */
type FindChannel = (messageId: string, reader: PlayerRecord) => Channel | null;

/** How many are shown before a message, and after it. */
const AROUND = 5;

/** Where the messages are that players can report. Whoever keeps some adds how to find them. */
export function reportableMessages() {
  const finders = new Map<ReportSource, FindChannel[]>();
  return {
    add(source: ReportSource, find: FindChannel): void {
      finders.set(source, [...(finders.get(source) ?? []), find]);
    },
    find(source: ReportSource, messageId: string, reader: PlayerRecord): ReportedMessage | null {
      for (const findChannel of finders.get(source) ?? []) {
        const channel = findChannel(messageId, reader);
        const message = channel?.messages().find(({ id }) => id === messageId);
        if (channel && message && !message.isDeleted) return { ...message, source, channel };
      }
      return null;
    },
    /** What was written around a message. */
    contextOf({ id, channel }: ReportedMessage): readonly Written[] {
      const messages = channel.messages();
      const index = messages.findIndex((message) => message.id === id);
      return index < 0 ? [] : messages.slice(Math.max(0, index - AROUND), index + AROUND + 1);
    },
  };
}

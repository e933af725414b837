import type { PlayerRecord } from '#shared/api/players';
import type { ReportSource } from '#shared/api/reports';

/** A message, post or comment. */
export interface Written {
  id: string;
  author: PlayerRecord;
  text: string;
  at: Date;
  isDeleted?: boolean;
}

/** A place where messages are written, such as a conversation, a lobby or the comments of a post. */
export interface Channel {
  kind: string;
  /** The current messages, oldest first. */
  messages(): readonly Written[];
}

export interface ReportedMessage extends Written {
  source: ReportSource;
  channel: Channel;
}

/** Returns the channel of a message, or null when it doesn't exist or this reader can't see it. */
type FindChannel = (messageId: string, reader: PlayerRecord) => Channel | null;

/** How many messages are shown before and after the reported one. */
const AROUND = 5;

/** Finds messages that players report. Every family that stores messages registers a function for it. */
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
    /** The messages around the reported one. */
    contextOf({ id, channel }: ReportedMessage): readonly Written[] {
      const messages = channel.messages();
      const index = messages.findIndex((message) => message.id === id);
      return index < 0 ? [] : messages.slice(Math.max(0, index - AROUND), index + AROUND + 1);
    },
  };
}

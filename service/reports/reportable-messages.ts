import type { PlayerRecord } from '#shared/api/players';
import type { ReportSource } from '#shared/api/reports';

/** Who wrote it; null when there is no such message, or none that this reader has seen. */
type FindAuthor = (messageId: string, reader: PlayerRecord) => PlayerRecord | null;

/** Where the messages are that players can report. Whoever keeps some adds how to find their author. */
export function reportableMessages() {
  const finders = new Map<ReportSource, FindAuthor[]>();
  return {
    add(source: ReportSource, find: FindAuthor): void {
      finders.set(source, [...(finders.get(source) ?? []), find]);
    },
    authorOf(source: ReportSource, messageId: string, reader: PlayerRecord): PlayerRecord | null {
      for (const find of finders.get(source) ?? []) {
        const author = find(messageId, reader);
        if (author) return author;
      }
      return null;
    },
  };
}

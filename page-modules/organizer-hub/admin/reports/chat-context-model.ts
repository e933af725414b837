import { ChatContextMessage, type ChatContextRow } from '#shared/api/admin-reports';
import { list, readOr } from '#shared/lib/reading';

/** What the console shows of the messages around a reported one, where the host has no way of its own to read them. */
export function chatContextModel(messages: readonly unknown[]): ChatContextRow[] {
  return readOr(list(ChatContextMessage), messages, []).map(
    ({ author, createdAt, text, isReported, isDeleted }) => ({
      name: author.displayName,
      createdAt,
      text,
      reported: isReported,
      deleted: isDeleted,
    }),
  );
}

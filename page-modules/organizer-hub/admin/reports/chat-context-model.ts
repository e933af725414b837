import { ChatContextMessage, type ChatContextRow } from '#shared/api/admin-reports';
import { list, readOr } from '#shared/lib/reading';

/** Converts the messages around a reported one for display. Used if the host has no `chatContextModel` of its own. */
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

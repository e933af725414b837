import { flag, givenText, id, list, orNull, picture, type Read, record, text } from '#shared/lib/reading';

/** Somebody on the staff of a shop or a tournament. */
export const StaffEntry = record({
  playerId: id,
  displayName: text,
  avatarUrl: orNull(picture),
  role: text,
  isPrimary: flag,
  /** "ACTIVE", or "PENDING" for whoever was invited and hasn't accepted yet. */
  status: text,
  /** How the member's actions differ from those of the role. */
  permissions: orNull(record({ add: list(givenText), remove: list(givenText) })),
});
export type StaffEntry = Read<typeof StaffEntry>;

import { flag, givenText, id, list, orNull, picture, type Read, record, text } from '#shared/lib/reading';

/** A staff member of a shop, a House or a tournament. */
export const StaffEntry = record({
  playerId: id,
  displayName: text,
  avatarUrl: orNull(picture),
  role: text,
  isPrimary: flag,
  /** "ACTIVE", or "PENDING" until the invitation is accepted. */
  status: text,
  /** Actions added to and removed from those of the role. */
  permissions: orNull(record({ add: list(givenText), remove: list(givenText) })),
});
export type StaffEntry = Read<typeof StaffEntry>;

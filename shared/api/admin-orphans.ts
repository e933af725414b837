/*
 * Describes the list of ownerless records, each with its kind, its primary and the cause.
 */
import { givenList, id, oneOf, type Read, record, text } from '#shared/lib/reading';

/** Houses, shops and tournaments without an owner: `/api/admin/orphans` */

export const ORPHAN_KINDS = ['house', 'shop', 'tournament'] as const;
/**
 * Derived from the list above, so a kind added there extends both this type and the values that
 * the reader accepts.
 */
export type OrphanKind = (typeof ORPHAN_KINDS)[number];

export const OrphanRecord = record({
  kind: oneOf(ORPHAN_KINDS),
  id,
  name: text,
  primaryId: text,
  primaryName: text,
  /** "keyOnly", "banned" or "missing". */
  cause: text,
  banReason: text,
});
export type OrphanRecord = Read<typeof OrphanRecord>;

export const OrphansAnswer = record({ orphans: givenList(OrphanRecord) });
export type OrphansAnswer = Read<typeof OrphansAnswer>;

import {
  date,
  id,
  idOrNone,
  list,
  oneOf,
  optional,
  orNull,
  picture,
  type Read,
  record,
  text,
} from '#shared/lib/reading';

/** Requests and answers of `/api/me/house-invites` and `/api/groups/<house id>/invites`. */

export const HouseInvite = record({
  id,
  house: record({
    id: idOrNone,
    name: text,
    /** A short tag in capital letters. */
    tag: text,
    emblemColor: text,
    imageUrl: orNull(picture),
  }),
  inviter: record({ displayName: text }),
  /** ISO time. */
  expiresAt: date,
});
export type HouseInvite = Read<typeof HouseInvite>;

/** GET `/api/me/house-invites` */
export const HouseInvitesAnswer = record({ invites: list(HouseInvite) });
export type HouseInvitesAnswer = Read<typeof HouseInvitesAnswer>;

/** POST `/api/me/house-invites/<id>/accept` */
export const AcceptInviteAnswer = record({
  /** "ACTIVE" if the player is a member now, "PENDING" if the House's staff has to approve first. */
  status: oneOf(['ACTIVE', 'PENDING'], 'ACTIVE'),
  houseId: optional(id),
});
export type AcceptInviteAnswer = Read<typeof AcceptInviteAnswer>;

/** POST `/api/groups/<house id>/invites` */
export interface HouseInviteRequest {
  playerId: string;
}

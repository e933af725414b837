import {
  filledText,
  givenNumber,
  givenText,
  id,
  list,
  oneOf,
  orNull,
  picture,
  type Read,
  record,
  text,
} from '#shared/lib/reading';

export const SHOP_STATUSES = ['APPROVED', 'PENDING', 'EMAIL_VERIFIED', 'REJECTED'] as const;
export type ShopStatus = (typeof SHOP_STATUSES)[number];

export const shopRole = oneOf(['OWNER', 'MANAGER', 'ASSISTANT']);

/** GET `/api/me/shops` */
export const MyShopsAnswer = record({
  /** Shops where the signed-in player is staff. */
  shops: list(
    record({
      id,
      name: text,
      city: text,
      logoUrl: orNull(picture),
      role: orNull(filledText),
      screens: record({ total: orNull(givenNumber), offline: orNull(givenNumber) }),
    }),
  ),
  /** Shops that the player submitted and that aren't approved yet. */
  pending: list(
    record({ id, name: givenText, city: text, state: text, status: oneOf(SHOP_STATUSES, 'PENDING') }),
  ),
});
export type MyShopsAnswer = Read<typeof MyShopsAnswer>;

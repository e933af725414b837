/** GET `/api/me/shops`: the shops where the signed-in player is staff. */
export interface MyShopsAnswer {
  shops: { id: string; name: string }[];
}

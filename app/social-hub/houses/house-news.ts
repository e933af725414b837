/*
 * Turns two kinds of answers about Houses, their posts and their activities, into one common
 * shape, `HouseNews`. Both functions keep the order of their input and return an empty list if it
 * is undefined.
 */
import { displayPlayerName } from '#shared/account/deleted-players';
import type { HouseActivity, HouseWords } from '#shared/api/social-summary';

/** An announcement or event of one of the player's Houses. */
export interface HouseNews {
  /**
   * Includes the kind, so a post and an event with equal ids stay apart.
   */
  key: string;
  title: string;
  meta: string;
  /** ISO time. */
  at: string;
  houseId: string;
}

export function latestHousePostItems(words: readonly HouseWords[] = []): HouseNews[] {
  return words.map(({ kind, id, title, houseName, at, houseId }) => ({
    key: `${kind} ${id}`,
    title,
    meta: houseName,
    at,
    houseId,
  }));
}

export function houseActivityItems(happened: readonly HouseActivity[] = []): HouseNews[] {
  return happened.map(({ kind, houseId, houseName, at, memberName, title }, index) => {
    const texts =
      kind === 'join'
        ? {
            title: `${displayPlayerName(memberName) || 'A new member'} joined ${houseName}`,
            meta: 'New member',
          }
        : { title: title || houseName, meta: houseName };
    // Activities carry no id here. The index separates two members who joined the same House at
    // the same time.
    return { key: `${kind} ${houseId} ${at} ${index}`, ...texts, at, houseId };
  });
}

/*
 * Gathers what is new in a player's Houses into two short lists, one of things written and one of
 * things that happened. Both turn the entries of each House into flat records that carry the
 * House's id and name, merge them, and let one shared function sort and cut the result.
 */
import type { HouseActivity, HouseWords } from '#shared/api/social-summary';
import { sortedBy } from '#shared/lib/sorting';
import { cutText } from '#shared/lib/texts';
import type { Account } from '../accounts/account';
import type { Ground } from '../core/family';
import { feeds } from '../social/feeds/feeds';
import { activityOf, type House } from './house';
import { houseBook } from './house-book';

const NEWS_MAX = 6;
const TITLE_MAX = 80;

function latest<News extends { at: string }>(news: readonly News[]): News[] {
  // The times are ISO texts here, so they are parsed to compare them. The cut comes after merging:
  // two Houses with 6 entries each give the 6 newest of 12, possibly all from one House.
  return sortedBy(news, (a, b) => Date.parse(b.at) - Date.parse(a.at)).slice(0, NEWS_MAX);
}

/** News from the player's Houses for the home page. */
export function houseNews({ use }: Ground) {
  const { of: housesOf } = use(houseBook);
  const { postsFor } = use(feeds);

  function wordsIn(account: Account, house: House): HouseWords[] {
    const from = { houseName: house.name, houseId: house.id };
    // Announcements have no title, so the start of their text serves as one.
    return [
      ...house.announcements.map(({ id, text, createdAt }) => ({
        ...from,
        kind: 'announcement',
        id,
        title: cutText(text, TITLE_MAX),
        at: createdAt.toISOString(),
      })),
      ...postsFor(account, { kind: 'house', key: house.id }).map(({ id, title, createdAt }) => ({
        ...from,
        kind: 'post',
        id,
        title,
        at: createdAt.toISOString(),
      })),
    ];
  }

  // In recentActivity, announcements are filtered out before the cut, or six recent ones would
  // hide every join and event. Cutting each House to NEWS_MAX loses nothing, since activityOf
  // returns the latest first and the final list is no longer than that.
  return {
    /** The latest announcements and posts. */
    latestWords: (account: Account): HouseWords[] =>
      latest(housesOf(account.player).flatMap((house) => wordsIn(account, house))),

    /** The latest new members and planned events. */
    recentActivity: ({ player }: Account): HouseActivity[] =>
      latest(
        housesOf(player).flatMap((house) =>
          activityOf(house)
            .filter(({ kind }) => kind !== 'announcement')
            .slice(0, NEWS_MAX)
            .map(({ kind, at, title }) => ({
              kind,
              houseId: house.id,
              houseName: house.name,
              at: at.toISOString(),
              ...(kind === 'join' ? { memberName: title } : { title }),
            })),
        ),
      ),
  };
}

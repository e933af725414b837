/*
 * Builds sample posts for the feeds of a service from a fixed table of texts. Each entry names its
 * feed and its author by key, and seedPosts resolves both against the feed table and the cast it
 * is given. Ages are stored relative to the present, so the posts look equally fresh whenever the
 * service starts with a current date. newPost and addComment create the records, which therefore
 * have the same shape as other posts made through them. The feeds must exist before seedPosts is
 * called, because an entry without its feed is left out.
 */
import type { FeedRef } from '#shared/feed/feed-refs';
import type { GameType } from '#shared/games/game-types';
import { MINUTE_MS } from '#shared/lib/dates';
import type { Cast } from '../../players/players';
import type { feedTable } from './feed-table';
import { addComment, newPost, type Post } from './threads';

/**
 * One row of the table below. The optional flags are handed on to newPost as they are, so a flag
 * that is absent here keeps the default set there.
 */
interface SeedPost extends Partial<Pick<Post, 'pinned' | 'hidden' | 'commentsLocked'>> {
  /** The kind and key of the feed, such as "topic general". */
  feed: `${FeedRef['kind']} ${string}`;
  /**
   * A key of the cast and not a display name, so a misspelt author fails type checking.
   */
  by: keyof Cast;
  /**
   * Age at the moment of seeding. Fractions are fine: 0.4 hours become 24 minutes.
   */
  hoursAgo: number;
  title: string;
  body: string;
  gameType?: GameType;
  isForShop?: boolean;
  /**
   * Listed from the oldest to the newest, because seedPosts derives each comment's time from its
   * position.
   */
  comments?: readonly (readonly [by: keyof Cast, body: string])[];
}

const HOUR_MINUTES = 60;

/**
 * Feeds the "Roll call" post with 24 comments, enough for a long thread. The six rollers take
 * turns, so each of them rolls four times: index 7 is a 14 and belongs to "pim", since 7 % 6 = 1.
 */
const ROLLS = [12, 4, 17, 1, 9, 20, 3, 14, 6, 18, 2, 11, 15, 8, 19, 5, 13, 7, 16, 10, 1, 1, 20, 12];
/**
 * The remainder of index and length stays between 0 and 5, so the fallback "otto" in the mapping
 * is not reached as long as this list has entries.
 */
const ROLLERS = ['otto', 'pim', 'thistle', 'wren', 'basil', 'saffron'] as const;

/**
 * The order of the rows sets the order of the returned array and nothing else. Times come from
 * hoursAgo, so a row can be added anywhere.
 */
const SEED_POSTS: readonly SeedPost[] = [
  {
    feed: 'topic general',
    by: 'hollis',
    hoursAgo: 24 * 21,
    title: 'House rules of this place',
    body: 'Be kind, keep your hands in the picture, and never touch another player’s dice.\n\nWho breaks the third rule buys the snacks.',
    pinned: true,
    commentsLocked: true,
    comments: [['pim', 'Which snacks? Asking for a friend.']],
  },
  {
    feed: 'topic general',
    by: 'wren',
    hoursAgo: 0.4,
    title: 'Looking for a third for tonight',
    body: 'Otto and I have a table at eight. We need somebody who shuffles quietly.',
    comments: [
      ['thistle', 'I shuffle like snow falls.'],
      ['wren', 'You are in. Bring tea.'],
    ],
  },
  {
    feed: 'topic general',
    by: 'pim',
    hoursAgo: 3,
    title: 'I won a game',
    body: 'That is all. I just wanted it written down somewhere.',
    comments: [
      ['otto', 'Screenshot or it did not happen.'],
      ['pim', 'My camera pointed at the cat.'],
      ['saffron', 'Congratulations to the cat.'],
    ],
  },
  {
    feed: 'topic general',
    by: 'basil',
    hoursAgo: 7,
    title: 'How do you light your table?',
    body: 'Mine looks like a crime scene. One lamp from the left, one from above, and my opponent still asks whether I live in a cave.',
    comments: [
      ['marlo', 'Two lamps at the same height, left and right. No lamp above: it makes cards shine.'],
      ['basil', 'Tried it. They can now see the stains, too. Thank you, I think.'],
    ],
  },
  {
    feed: 'topic general',
    by: 'thistle',
    hoursAgo: 11,
    title: 'Roll call',
    body: 'Everybody rolls one d20 and writes it here. No reason. Just fate.',
    comments: ROLLS.map((roll, index) => [
      ROLLERS[index % ROLLERS.length] ?? 'otto',
      roll === 20 ? `${roll}! I knew it.` : `${roll}. ${index % 4 === 0 ? 'Of course.' : ''}`.trim(),
    ]),
  },
  {
    feed: 'topic general',
    by: 'lou',
    hoursAgo: 15,
    title: 'Cheap dice, all lucky!!!',
    body: 'Guaranteed sixes. Ask me how.',
    hidden: true,
    comments: [['hollis', 'Hidden. Lou, we have talked about this.']],
  },
  {
    feed: 'topic general',
    by: 'saffron',
    hoursAgo: 26,
    title: 'Lost: one green meeple',
    body: 'Answers to Gerald. Last seen under a sofa during the third round. Reward: another meeple.',
  },
  {
    feed: 'topic general',
    by: 'otto',
    hoursAgo: 31,
    title: 'A word on bad beats',
    body: 'Nobody has ever lost because of the dice. I have lost because of the dice four hundred times, but nobody else has.',
    comments: [['juniper', 'Four hundred and one. See you on Thursday.']],
  },
  {
    feed: 'topic general',
    by: 'marlo',
    hoursAgo: 24 * 3,
    title: 'What do you play when nobody is around?',
    body: 'I rearrange my shelf by how often I was betrayed by each box.',
  },
  {
    feed: 'topic general',
    by: 'juniper',
    hoursAgo: 24 * 4,
    title: 'First match over a webcam: what I wish I had known',
    body: 'Sleeve the shiny cards. Say what you do while you do it. Turn the camera so that your opponent reads your board and not you.\n\nAnd put the phone away: it hums.',
    comments: [['newt', 'Saved. My first one is tomorrow!']],
  },
  {
    feed: 'topic general',
    by: 'pim',
    hoursAgo: 24 * 6,
    title: 'Is it bad luck to count your wins?',
    body: 'I ran out of fingers at one.',
  },
  {
    feed: 'topic general',
    by: 'thistle',
    hoursAgo: 24 * 8,
    title: 'Tea pairings for long games',
    body: 'Green for openings, black for the middle, chamomile for what comes after.',
  },
  {
    feed: 'topic store-events',
    by: 'marlo',
    hoursAgo: 5,
    title: 'First Roll Friday',
    body: 'Doors open at six. Bring a game that you have never explained to anybody, and explain it.',
    isForShop: true,
    comments: [['otto', 'I will bring the one with the eighty-page rules.']],
  },
  {
    feed: 'topic game-dice-throne',
    by: 'otto',
    hoursAgo: 2,
    title: 'Monk mirror: who blinks first?',
    body: 'Two players full of calm, and a table full of tokens. We stopped after an hour and shook hands.',
    gameType: 'DICE_THRONE',
    comments: [['juniper', 'That is how it is meant to end.']],
  },
  {
    feed: 'topic game-mtg',
    by: 'wren',
    hoursAgo: 9,
    title: 'Seven lands, seven turns, no spell',
    body: 'I now own the calmest kingdom in history.',
    gameType: 'MTG',
  },
  {
    feed: 'house critical-misses',
    by: 'juniper',
    hoursAgo: 24 * 12,
    title: 'Thursdays at eight',
    body: 'Same table, same chairs, same excuses.',
    pinned: true,
  },
  {
    feed: 'house critical-misses',
    by: 'otto',
    hoursAgo: 20,
    title: 'Standings after week nine',
    body: 'Juniper 14, Otto 13, Thistle 9, Pim 1 (under review).',
    comments: [['pim', 'It was a clean win and I have witnesses!']],
  },
  {
    feed: 'house double-sleeved',
    by: 'wren',
    hoursAgo: 30,
    title: 'Draft night needs a sixth',
    body: 'Saffron, this means you.',
  },
  {
    feed: 'shop crooked-lantern',
    by: 'marlo',
    hoursAgo: 18,
    title: 'The kettle is repaired',
    body: 'So is the third table, which no longer leans towards whoever is losing.',
    isForShop: true,
    comments: [['saffron', 'I only ever sat there for the advantage.']],
  },
];

/** Sample posts with comments. */
export function seedPosts(cast: Cast, { feeds }: ReturnType<typeof feedTable>, now: Date): Post[] {
  // Takes the fields that need translating out of the row and leaves the rest in "given". The
  // comments must not stay in there: newPost spreads its argument over the defaults, so the raw
  // pairs would replace the empty list that addComment fills.
  return SEED_POSTS.flatMap(({ feed: ref, by, hoursAgo, isForShop, comments = [], ...given }) => {
    // Joins kind and key in the same form as the row, so "house critical-misses" matches the feed
    // with kind "house" and key "critical-misses". A shop or topic with the same key would not
    // match.
    const feed = feeds().find(({ kind, key }) => `${kind} ${key}` === ref);
    // An empty array makes flatMap drop the row together with its comments, without an error.
    if (!feed) return [];
    // Counts back from the "now" of the caller and not from the system clock, so one call gives
    // all posts and comments the same reference point.
    const minutesAgo = (minutes: number) => new Date(now.getTime() - minutes * MINUTE_MS);
    // In minutes from here on, the unit that minutesAgo expects.
    const age = hoursAgo * HOUR_MINUTES;
    // A post for a shop speaks for "crooked-lantern" whatever feed it stands in, which is how the
    // row in "topic store-events" gets its shop. The result is null if that feed is absent or has
    // no shop.
    const asShop = isForShop ? (feeds().find(({ key }) => key === 'crooked-lantern')?.shop ?? null) : null;
    // The feed object, author record and date come after the spread, so they win over anything of
    // the same name in the row.
    const post = newPost({ ...given, feed, author: cast[by], asShop, createdAt: minutesAgo(age) });
    // Dividing by the number of comments plus one keeps each comment after the post and before
    // now. A post of 3 hours with three comments has an age of 180 minutes, so they are 135, 90
    // and 45 minutes old. addComment does not look at commentsLocked, which lets the locked house
    // rules have a comment too.
    for (const [index, [author, body]] of comments.entries()) {
      // Distribute the comments evenly over the time since the post.
      addComment(post, cast[author], body, minutesAgo(age * (1 - (index + 1) / (comments.length + 1))));
    }
    // Wrapped in an array because flatMap flattens one level.
    return [post];
  });
}

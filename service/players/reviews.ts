/*
 * Keeps the reviews that players give each other in one list and serves their averages and the
 * latest entries. A new review passes its checks in a fixed order: valid scores, an existing
 * opponent, a match played by both, and no earlier review by the same author. It then goes to the
 * front of the list, and the reads rely on that order. When a player is erased, the comments they
 * wrote are emptied while their scores still count.
 */
import { randomUUID } from 'node:crypto';
import type { PlayerRecord } from '#shared/api/players';
import {
  PlayerReview,
  type PlayerReviewSummary,
  REVIEW_COMMENT_MAX,
  type RecentReview,
} from '#shared/api/reviews';
import { DAY_MS } from '#shared/lib/dates';
import { round1 } from '#shared/lib/numbers';
import { read } from '#shared/lib/reading';
import { cutText } from '#shared/lib/texts';
import { sumOf } from '#shared/stats/measures';
import { bans } from '../accounts/bans';
import { sessions } from '../accounts/sessions';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { matchBook } from '../matches/match-book';
import { type Cast, players } from './players';

/**
 * The order matters: the scores in the sample reviews are listed in the same one.
 */
const CATEGORIES = ['sportsmanship', 'attitude', 'knowledge', 'reliability'] as const;
const RECENT_MAX = 20;

/**
 * Adds what the service itself decides about a review. The reviewer is kept as a record and not as
 * a name, so a rename shows in older reviews too.
 */
interface GivenReview extends PlayerReview {
  id: string;
  reviewer: PlayerRecord;
  at: Date;
}

/** The author, the reviewed player, the scores in the order of `CATEGORIES`, and a comment. */
const SEEDS: readonly [by: keyof Cast, to: keyof Cast, scores: readonly number[], comment: string][] = [
  ['otto', 'juniper', [5, 5, 4, 5], 'Explains a rule without making you feel silly.'],
  ['thistle', 'juniper', [5, 4, 4, 4], ''],
  ['pim', 'juniper', [4, 5, 5, 5], 'I lost, and would again.'],
  ['juniper', 'otto', [4, 4, 5, 5], 'Fast hands, fair dice.'],
  ['juniper', 'wren', [5, 3, 5, 5], 'Knows every card by heart.'],
];

/** Reviews that players write about each other after a match. */
export function reviews({ http, use }: Ground) {
  const { cast, existing, find, onErased } = use(players);
  const { hasPlayed } = use(matchBook);
  const { now } = use(clock);
  const { member } = use(sessions);
  const { spoken } = use(bans);
  /** Newest first. */
  const given: GivenReview[] = SEEDS.map(([by, to, scores, comment], index) => {
    // The defaults are there for the types, since each sample review has four scores.
    const [sportsmanship = 0, attitude = 0, knowledge = 0, reliability = 0] = scores;
    // The sample reviews lie 3, 14, 25, 36 and 47 days back, so the list starts out with the
    // newest first.
    const at = new Date(now().getTime() - (3 + 11 * index) * DAY_MS);
    return {
      ...{ id: randomUUID(), at, gameId: '', comment, reviewer: cast[by], reviewedId: cast[to].id },
      ...{ sportsmanship, attitude, knowledge, reliability },
    };
  });
  // Keep the scores, which belong to the reviewed player; only the comment is erased.
  onErased((player) => {
    // An emptied comment is then left out of the recent reviews, while the entry stays.
    for (const review of given) if (review.reviewer === player) review.comment = '';
  });
  // Filtering keeps the order, so the result is newest first as well.
  const reviewsOf = ({ id }: PlayerRecord) => given.filter(({ reviewedId }) => reviewedId === id);

  http.post('/api/reviews', member, async (c) => {
    const reviewer = c.var.account.player;
    const { success, output: review } = read(PlayerReview, await bodyFields(c));
    if (!success) throw new Refusal(400, 'Rate everything from 1 to 5.');
    const { gameId = '', reviewedId, comment = '' } = review;
    const reviewed = find(reviewedId);
    // Reviewing yourself gets the same answer as an unknown player. This comes before the match
    // check, which you would pass for your own games.
    if (!reviewed || reviewed === reviewer) throw new Refusal(404, 'There is no such opponent.');
    // Both have to be in the match; having played it yourself is not enough.
    if (![reviewer, reviewed].every((player) => hasPlayed(gameId, player))) {
      throw new Refusal(403, 'You have not played this match together.');
    }
    // The limit is one review for each reviewer and match, whoever was reviewed.
    if (given.some((earlier) => earlier.gameId === gameId && earlier.reviewer === reviewer)) {
      throw new Refusal(409, 'You have reviewed this match already.');
    }
    // Muted players can still give scores, as long as they write no comment.
    const said = comment.trim() && cutText(spoken(reviewer, comment), REVIEW_COMMENT_MAX);
    // Added last, when nothing can refuse the review anymore, and at the front to keep the newest
    // first. The id, time, reviewer and shortened comment follow the spread, so they win over
    // fields of the same name in the request.
    given.unshift({
      ...review,
      id: randomUUID(),
      at: now(),
      reviewer,
      comment: said,
    });
    return c.json({}, 201);
  });

  http.get('/api/reviews/player/:id', member, (c) => {
    const reviews = reviewsOf(existing(c.req.param('id')));
    // Without reviews the average is 0, because dividing by zero would give NaN. Scores of 5, 5
    // and 4 give 14 / 3, about 4.67 before rounding.
    const averageOf = (scores: readonly number[]) =>
      scores.length > 0 ? round1(sumOf(scores) / scores.length) : 0;
    const averages = CATEGORIES.map((category) => [category, averageOf(reviews.map((one) => one[category]))]);
    // The overall figure is worked out from the single scores and not from the rounded averages,
    // so rounding errors don't add up. Three reviews with sums of 19, 17 and 19 give 55 / 12,
    // about 4.58 before rounding.
    return c.json<PlayerReviewSummary>({
      averages: Object.fromEntries(averages),
      overall: averageOf(reviews.flatMap((one) => CATEGORIES.map((category) => one[category]))),
      totalReviews: reviews.length,
    });
  });

  // Cutting the list keeps the latest reviews, because it is sorted that way already. The
  // reviewer's name is read at the time of the request, and an empty comment is left out of the
  // answer.
  http.get('/api/reviews/player/:id/recent', member, (c) =>
    c.json<RecentReview[]>(
      reviewsOf(existing(c.req.param('id')))
        .slice(0, RECENT_MAX)
        .map(({ id, reviewer, comment, at, sportsmanship, attitude, knowledge, reliability }) => ({
          ...{ id, sportsmanship, attitude, knowledge, reliability },
          reviewerName: reviewer.displayName,
          ...(comment && { comment }),
          createdAt: at.toISOString(),
        })),
    ),
  );

  // The returned function gives a new list but the stored reviews themselves, so callers should
  // treat them as read-only.
  return { reviewsOf };
}

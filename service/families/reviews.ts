/*
 * Takes a player's review of an opponent and keeps it in memory. A review passes only if it reads
 * well, names another player, concerns a match both have played and is the reviewer's first for
 * that match; each failure has its own status.
 */
import type { PlayerRecord } from '#shared/api/players';
import { PlayerReview, REVIEW_COMMENT_MAX } from '#shared/api/reviews';
import { read } from '#shared/lib/reading';
import { cutText } from '#shared/lib/texts';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { matchBook } from '../matches/match-book';
import { players } from '../players/players';

/** What players thought of each other after a match. */
export function reviews({ http, use }: Ground) {
  const { find } = use(players);
  const { hasPlayed } = use(matchBook);
  // Holds the reviewer's record beside the review, since the request body doesn't say who is
  // writing.
  const given: (PlayerReview & { reviewer: PlayerRecord })[] = [];

  http.post('/api/reviews', use(sessions).member, async (c) => {
    const reviewer = c.var.account.player;
    const { success, output: review } = read(PlayerReview, await bodyFields(c));
    if (!success) throw new Refusal(400, 'Rate everything from 1 to 5.');
    const { gameId, reviewedId, comment = '' } = review;
    const reviewed = find(reviewedId);
    // Compares the records themselves, so nobody can review themselves.
    if (!reviewed || reviewed === reviewer) throw new Refusal(404, 'There is no such opponent.');
    // Both have to have been in the match; one of them is not enough.
    if (![reviewer, reviewed].every((player) => hasPlayed(gameId, player))) {
      throw new Refusal(403, 'You have not played this match together.');
    }
    // One review for each match and reviewer, whoever it was about.
    if (given.some((earlier) => earlier.gameId === gameId && earlier.reviewer === reviewer)) {
      throw new Refusal(409, 'You have reviewed this match already.');
    }
    // The comment comes after the spread, so the trimmed and shortened text replaces the one sent.
    // A review without a comment is stored with an empty one.
    given.push({ ...review, reviewer, comment: cutText(comment.trim(), REVIEW_COMMENT_MAX) });
    return c.json({}, 201);
  });
}

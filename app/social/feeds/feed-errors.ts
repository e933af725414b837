/*
 * Chooses the text a player sees when the service refuses a request about feeds. The error code is
 * tried first, then the HTTP status, and a general text comes last, so there is always something
 * to show.
 */
import type { FeedErrorCode } from '#shared/api/feeds';
import { FEED_BODY_MAX, FEED_COMMENT_MAX, FEED_TITLE_MAX } from '#shared/feed/feed-posts';
import { ownValue } from '#shared/lib/records';

export const FEED_LIMITS = { title: FEED_TITLE_MAX, body: FEED_BODY_MAX, comment: FEED_COMMENT_MAX } as const;

/** The fields with a maximum length. */
export type LimitedField = keyof typeof FEED_LIMITS;

const TOO_FAST = "You're posting too fast";

/**
 * The type demands a text for each code, so a new one can't be forgotten. TOO_LONG is left out
 * because its text depends on the field.
 */
const TEXTS: Readonly<Record<Exclude<FeedErrorCode, 'TOO_LONG'>, string>> = {
  EMPTY: 'Write something first.',
  LINK_BLOCKED: "Links aren't allowed in posts",
  FLOOD: 'That looks like spam. Please reword it.',
  MUTED: 'You are muted from posting and commenting right now.',
  INELIGIBLE: 'Verify your email to post and comment.',
  RATE_LIMITED: TOO_FAST,
  DUPLICATE: 'You already posted that.',
  COMMENTS_LOCKED: 'Comments are locked',
  BAD_REACTION: 'That reaction is not available.',
  BAD_FEED: 'That feed is not available.',
  FORBIDDEN: "You don't have permission to do that.",
};

/** The text for a refused request. The service's own text is ignored, because feeds have texts of their own. */
export function feedErrorMessage(code: unknown, status: number, field: LimitedField = 'body'): string {
  if (code === 'TOO_LONG') return `That is too long (limit ${FEED_LIMITS[field]} characters).`;
  // The code may be anything the service sent. With "toString" or 7 nothing is found, and the
  // status decides.
  const text = ownValue(TEXTS, code);
  if (text) return text;
  if (status === 404) return 'That is no longer available.';
  return status === 429 ? TOO_FAST : 'Something went wrong. Try again.';
}

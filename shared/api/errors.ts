import type { MessageRequestErrorCode } from './conversations';
import type { FeedErrorCode } from './feeds';

/** Error codes that make the page do more than show the message. */
export type ApiErrorCode =
  | 'TOS_REQUIRED'
  | 'EMAIL_UNVERIFIED'
  | 'AGE_REQUIRED'
  | 'AGE_RESTRICTED'
  | 'GATE_UNAVAILABLE'
  | 'BAD_PASSWORD'
  | 'CAPTURE_CONSENT_REQUIRED'
  | 'IN_MATCH'
  | 'REQUEST_CLOSED'
  | 'UPLOAD_RESTART'
  | 'bad_order'
  | FeedErrorCode
  | MessageRequestErrorCode;

/** The body of every error response. Some calls add fields. */
export interface ApiError {
  /** A message for the player. */
  error: string;
  code?: ApiErrorCode;
}

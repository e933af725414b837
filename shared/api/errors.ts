import type { MessageRequestErrorCode } from './conversations';
import type { FeedErrorCode } from './feeds';

/** Codes on which the page acts, beside showing what the service says. */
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

/** The body of every refusal; families of calls may add fields of their own. */
export interface ApiError {
  /** For the player to read. */
  error: string;
  code?: ApiErrorCode;
}

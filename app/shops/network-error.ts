/**
 * Holds the wording for a network failure, inviting another try.
 */
export const NETWORK_ERROR = 'Network error. Please try again.';

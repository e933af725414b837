/** What the forms of shops and events say when the service doesn't answer. */
export const NETWORK_ERROR = 'Network error. Please try again.';

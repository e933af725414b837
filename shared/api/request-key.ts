/** Names one thing that is to be made, however often it is asked for: who lost the answer asks again by the same key. */
export const REQUEST_KEY_HEADER = 'Idempotency-Key';

/** With each answer of a service that knows them. */
export const KNOWS_REQUEST_KEYS_HEADER = 'Knows-Idempotency-Keys';

/** Limits for the data that the main process passes to the broadcast window. */
export const BROADCAST_MAX_PLAYERS = 8;
export const BROADCAST_MAX_EFFECTS = 16;
export const BROADCAST_TEXT_MAX = 64;

/** The most active or offered passes for a screen. */
export const MAX_PASSES_PER_SCREEN = 2;
export const MAX_PASS_DAYS = 14;
/** The start may lie this far in the past, as it takes a moment to fill in and send the form. */
export const PASS_START_GRACE_MINUTES = 5;

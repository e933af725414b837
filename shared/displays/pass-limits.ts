/** How many players can have control of a screen, or be offered it. */
export const SCREEN_PASSES_MAX = 2;
export const PASS_DAYS_MAX = 14;
/** Whoever gives control "from now on" takes a moment to say so. */
export const PASS_START_GRACE_MINUTES = 5;

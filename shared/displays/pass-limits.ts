/** How many players can have control of a screen, or be offered it. */
export const MAX_PASSES_PER_SCREEN = 2;
export const MAX_PASS_DAYS = 14;
/** Whoever gives control "from now on" takes a moment to say so. */
export const PASS_START_GRACE_MINUTES = 5;

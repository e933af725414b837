/** The amount by which health can exceed its maximum. */
export const HEALTH_ABOVE_MAX = 10;

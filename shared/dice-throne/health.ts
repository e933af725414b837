/** How far above their full health heroes may be brought. */
export const HEALTH_ABOVE_MAX = 10;

export const BREAKDOWN_PATH = '/game/breakdown';

/** Whoever goes through a match once more is still in its room: the others may want a rematch. */
export const isBreakdownOpen = () => location.hash === `#${BREAKDOWN_PATH}`;

export const BREAKDOWN_PATH = '/game/breakdown';

/** While the breakdown is open, the player stays in the match room, so that the others can still get a rematch. */
export const isBreakdownOpen = () => location.hash === `#${BREAKDOWN_PATH}`;

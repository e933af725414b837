/** Combat points at the start of a game. */
export const CP_START = 2;
export const CP_MAX = 15;

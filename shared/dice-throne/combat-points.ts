/** Combat points of each Dice Throne player when the game starts. */
export const CP_START = 2;
export const CP_MAX = 15;

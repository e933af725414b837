/** The longest message, in characters, tokens included. */
export const TEXT_INPUT_MAX = 300;

/** The longest message in a lobby. */
export const LOBBY_CHAT_MAX = 200;

/** The longest message at a match's table. */
export const GAME_CHAT_MAX = 500;

/** How many lines of a match's chat are kept; the older ones go. */
export const GAME_CHAT_LINES_KEPT = 300;

/** How many tokens of a message count; further ones are plain text. */
export const MESSAGE_MENTIONS_MAX = 5;
export const MESSAGE_SHARES_MAX = 2;

/** The longest name of a group chat. */
export const CHAT_TITLE_MAX = 100;

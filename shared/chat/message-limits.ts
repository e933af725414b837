/** Maximum length of a message, including tokens. */
export const TEXT_INPUT_MAX = 300;

/** Maximum length of a message in a lobby. */
export const LOBBY_CHAT_MAX = 200;

/** Maximum length of a message in a match. */
export const GAME_CHAT_MAX = 500;

/** Number of messages kept in a match's chat. Older ones are removed. */
export const GAME_CHAT_LINES_KEPT = 300;

/** Maximum number of tokens in a message. Further ones are shown as text. */
export const MESSAGE_MENTIONS_MAX = 5;
export const MESSAGE_SHARES_MAX = 2;

/** Maximum length of a group chat's name. */
export const CHAT_TITLE_MAX = 100;

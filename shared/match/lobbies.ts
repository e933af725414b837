/**
 * Holds the two lobby visibility values and the maximum length of a lobby name.
 */
export const LobbyVisibility = {
  PUBLIC: 'public',
  PRIVATE: 'private',
} as const;

export type LobbyVisibility = (typeof LobbyVisibility)[keyof typeof LobbyVisibility];

export const LOBBY_NAME_MAX = 40;

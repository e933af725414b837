/** Without letters and digits that look alike, such as O and 0. */
export const LOBBY_CODE_LETTERS = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789';

export const LOBBY_CODE_LENGTH = 4;

const LOBBY_CODE = new RegExp(`^[${LOBBY_CODE_LETTERS}]{${LOBBY_CODE_LENGTH}}$`);

/** True if the text has the form of a lobby code. */
export function isLobbyCode(text: unknown): text is string {
  return typeof text === 'string' && LOBBY_CODE.test(text);
}

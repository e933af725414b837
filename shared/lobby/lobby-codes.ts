/** Without the letters and digits that are taken for each other. */
export const LOBBY_CODE_LETTERS = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789';

export const LOBBY_CODE_LENGTH = 4;

const LOBBY_CODE = new RegExp(`^[${LOBBY_CODE_LETTERS}]{${LOBBY_CODE_LENGTH}}$`);

/** Whether a lobby may go by this code. */
export function isLobbyCode(text: unknown): text is string {
  return typeof text === 'string' && LOBBY_CODE.test(text);
}

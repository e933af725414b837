import { SECOND_MS } from '#shared/lib/dates';
import { PUBLIC_WEB_ORIGIN } from '#shared/links/origins';
import { isLobbyCode } from '#shared/lobby/lobby-codes';

export const INVITE_RESEND_MS = 30 * SECOND_MS;

/** The code in upper case, or null if it is invalid. */
export function normalizeLobbyCode(code: unknown): string | null {
  const written = typeof code === 'string' ? code.toUpperCase() : null;
  return isLobbyCode(written) ? written : null;
}

/** The URL of a web page that explains the invitation to people without the client. */
export function lobbyInviteUrl(code: unknown): string | null {
  const written = normalizeLobbyCode(code);
  return written && `${PUBLIC_WEB_ORIGIN}/invite/${written}`;
}

export function inviteButtonState(
  invitedAt: number | undefined,
  now: number,
): 'invite' | 'invited' | 'resend' {
  if (invitedAt === undefined) return 'invite';
  return now - invitedAt < INVITE_RESEND_MS ? 'invited' : 'resend';
}

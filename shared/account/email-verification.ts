/*
 * Provides the texts of the verification banner, the wait between two e-mails and the masked form
 * of an address.
 */
import { textOf } from '#shared/lib/texts';

export const VERIFY_BANNER_TEXT = 'Verify your email to join, post, chat and play.';
export const VERIFY_BANNER_ACTION = 'Resend email';
export const RESEND_COOLDOWN_SECONDS = 60;

/** "j***@example.com": recognisable for the owner only. "" for an invalid address. */
export function maskEmail(email: unknown): string {
  const text = textOf(email).trim();
  const at = text.lastIndexOf('@');
  if (at < 1 || at === text.length - 1 || /\s/.test(text)) return '';
  return `${text.charAt(0)}***${text.slice(at)}`;
}

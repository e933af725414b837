/*
 * Holds the texts of account deletion and the small decisions around them: whether the
 * confirmation is complete, how the deletion day is worded and which error is shown. The number of
 * days, the word to type and the placeholder name are inserted from constants, so texts and checks
 * can't drift apart. Both notices get their day from the same function.
 */
import { localDayText } from '#shared/lib/dates';
import { isRecord } from '#shared/lib/records';
import { DELETED_PLAYER_NAME } from './deleted-players';

/** Days until a deleted account is erased permanently. */
export const ACCOUNT_RESTORE_DAYS = 14;

/** The word that players must type to confirm. The service requires the same one. */
export const DELETE_CONFIRM_WORD = 'DELETE';

export const ACCOUNT_DELETION_COPY = {
  title: 'Delete account',
  summary: `Schedule your account for deletion. You have ${ACCOUNT_RESTORE_DAYS} days to change your mind.`,
  erased: {
    title: 'What gets erased',
    items: [
      'Your email, name, avatar, bio and birth date',
      'Your decks and collection',
      'Your friends, messages and posts',
    ],
  },
  kept: {
    title: 'What is kept',
    items: [
      `Match results stay in other players’ history, shown as “${DELETED_PLAYER_NAME}”`,
      'Payment and safety records',
    ],
  },
  consequences: `Your account is locked and signed out everywhere right away. Houses and shops you own pass to a successor. For ${ACCOUNT_RESTORE_DAYS} days you can sign back in and restore your account. After that your data is erased for good.`,
  continueButton: 'Continue',
  confirmPrompt: `Enter your password and type ${DELETE_CONFIRM_WORD} to confirm.`,
  passwordLabel: 'Password',
  wordLabel: `Type ${DELETE_CONFIRM_WORD}`,
  submitButton: 'Delete my account',
  failure: 'Could not delete the account. Try again shortly.',
  wrongPassword: 'Incorrect password.',
} as const;

/**
 * The word is compared exactly, without trimming or ignoring case. The password only has to be
 * non-empty; whether it is the right one shows in the answer that `deletionErrorMessage` turns
 * into text.
 */
export function deletionConfirmValid(password: unknown, word: unknown): boolean {
  return typeof password === 'string' && password !== '' && word === DELETE_CONFIRM_WORD;
}

/**
 * The fallback is worded to fit after "on", because both callers place the result there.
 */
export function deletionDateText(deletesOn: unknown): string {
  return localDayText(deletesOn, 'long') ?? 'the scheduled date';
}

export function deletionScheduledNotice(deletesOn: unknown): string {
  return `Your account is scheduled for deletion on ${deletionDateText(deletesOn)}. Sign in before then to restore it.`;
}

export function restorePromptText(deletesOn: unknown): string {
  return `Your account is scheduled for deletion on ${deletionDateText(deletesOn)}. Restore it?`;
}

/** The error text after a failed deletion: the service's own, if it sends one. */
export function deletionErrorMessage(status: number, body: unknown): string {
  // A body that isn't a record, such as null, becomes an empty one, so that destructuring can't
  // throw.
  const { error, code } = isRecord(body) ? body : {};
  // An empty error text counts as none and falls through to the cases below.
  if (typeof error === 'string' && error) return error;
  // Must come before the status check: a wrong password answered with 429 is still reported as a
  // wrong password.
  if (code === 'BAD_PASSWORD') return ACCOUNT_DELETION_COPY.wrongPassword;
  if (status === 429) return 'Too many attempts. Try again in a while.';
  return ACCOUNT_DELETION_COPY.failure;
}

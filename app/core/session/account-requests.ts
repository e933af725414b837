/*
 * Sends the account requests that change something at the service or trigger an e-mail. Submitting
 * a birth date and deleting the account resolve to a result with an error text, while the two
 * e-mail actions reject instead. Successful answers are written to the auth state where they
 * affect it.
 */
import { DELETE_CONFIRM_WORD, deletionErrorMessage } from '#shared/account/deletion';
import {
  AgeAnswer,
  type BirthDateRequest,
  DeleteAccountAnswer,
  type DeleteAccountRequest,
  ForgotPasswordAnswer,
  type ForgotPasswordRequest,
} from '#shared/api/accounts';
import { nothing } from '#shared/lib/reading';
import { callService, FailedCall } from '../api/call-service';
import { jsonRequest } from '../api/json-request';
import { authFlagsFromMe } from './age-flags';
import type { AuthSlice } from './auth-state';

type RequestAction = 'submitBirthDate' | 'resendVerification' | 'requestPasswordReset' | 'deleteAccount';

export const accountRequestActions: AuthSlice<RequestAction> = (set, get) => ({
  async submitBirthDate(birthDate) {
    if (!get().token) return { ok: false, status: 401, error: 'Sign in to continue.' };
    // A failed call becomes a value instead of an exception, so that the code below can look at
    // its status.
    const answer = await callService('/api/me/birth-date', AgeAnswer, {
      ...jsonRequest<BirthDateRequest>('POST', { birthDate }),
      failure: (status) =>
        status === 429
          ? 'Too many attempts. Try again later.'
          : 'Could not save your date of birth. Please try again.',
    }).catch((error: FailedCall) => error);
    if (answer instanceof FailedCall) {
      const { status, message } = answer;
      // The date can be set only once. If the answer to an earlier attempt was lost, it may already be saved, so this
      // refusal isn't an error.
      const wasMissing = get().birthDateSet === false;
      // A status of 0 means that there was no response, so asking again would be pointless. The
      // refresh overwrites `birthDateSet`, which is why its old value is read first. Example:
      // after a 409 with `birthDateSet` false, the refresh loads true and the result is a success.
      if (status && wasMissing && (await get().refreshPostalCode()) && get().birthDateSet)
        return { ok: true };
      return { ok: false, status, error: status ? message : 'Server unavailable. Check your connection.' };
    }
    // `birthDateSet` is set here because the answer may contain only `webcamEligible`.
    set({ ...authFlagsFromMe(answer), birthDateSet: true });
    // Not awaited: the date is saved already, and a failed refresh only resolves to false.
    void get().refreshPostalCode();
    return { ok: true };
  },

  async resendVerification() {
    if (!get().token) throw new Error('Sign in to resend the email.');
    const failure = 'Could not resend the email.';
    await callService('/api/auth/resend-verification', nothing, { method: 'POST', failure });
  },

  async requestPasswordReset(email) {
    const { message } = await callService('/api/auth/forgot-password', ForgotPasswordAnswer, {
      ...jsonRequest<ForgotPasswordRequest>('POST', { email }),
      via: fetch,
      failure: 'Could not send the reset link. Please try again shortly.',
    });
    return message || 'If an account exists for that email, a reset link is on its way.';
  },

  async deleteAccount(password) {
    const answer = await callService(
      '/api/me/delete-account',
      DeleteAccountAnswer,
      jsonRequest<DeleteAccountRequest>('POST', { password, confirm: DELETE_CONFIRM_WORD }),
    ).catch((error: FailedCall) => error);
    if (answer instanceof FailedCall) {
      const { status, message, body } = answer;
      return { ok: false, error: status ? deletionErrorMessage(status, body) : message };
    }
    // The notice is set after signing out, so that nothing `logout` resets can remove it.
    get().logout();
    set({ deletionNotice: { deletesOn: answer.deletesOn } });
    return { ok: true };
  },
});

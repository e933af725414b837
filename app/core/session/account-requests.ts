import { DELETE_CONFIRM_WORD, deletionErrorMessage } from '#shared/account/deletion';
import type { BirthDateRequest, DeleteAccountRequest, ForgotPasswordRequest } from '#shared/api/accounts';
import { textOf } from '#shared/lib/texts';
import { acceptedRecord, errorText, reached, readRecord, SERVER_UNAVAILABLE } from '../api/answers';
import { authedFetch } from '../api/authed-fetch';
import { jsonRequest } from '../api/json-request';
import { SERVER_ORIGIN } from '../api/origin';
import { authFlagsFromMe } from './age-flags';
import type { AuthSlice } from './auth-state';
import { sameSession } from './session';

type RequestAction = 'submitBirthDate' | 'resendVerification' | 'requestPasswordReset' | 'deleteAccount';

export const accountRequestActions: AuthSlice<RequestAction> = (set, get) => ({
  async submitBirthDate(birthDate) {
    if (!get().token) return { ok: false, status: 401, error: 'Sign in to continue.' };
    const isSameSession = sameSession();
    const response = await authedFetch(
      `${SERVER_ORIGIN}/api/me/birth-date`,
      jsonRequest<BirthDateRequest>('POST', { birthDate }),
    ).catch(() => null);
    if (!response) {
      return { ok: false, status: 0, error: 'Server unavailable. Check your connection.' };
    }
    const body = await readRecord(response);
    if (!response.ok) {
      const fallback =
        response.status === 429
          ? 'Too many attempts. Try again later.'
          : 'Could not save your date of birth. Please try again.';
      return { ok: false, status: response.status, error: errorText(body, fallback) };
    }
    if (isSameSession()) {
      set({ ...authFlagsFromMe(body), birthDateSet: true });
      void get().refreshPostalCode();
    }
    return { ok: true };
  },

  async resendVerification() {
    if (!get().token) throw new Error('Sign in to resend the email.');
    const url = `${SERVER_ORIGIN}/api/auth/resend-verification`;
    await acceptedRecord(await reached(authedFetch(url, { method: 'POST' })), 'Could not resend the email.');
  },

  async requestPasswordReset(email) {
    const url = `${SERVER_ORIGIN}/api/auth/forgot-password`;
    const { message } = await acceptedRecord(
      await reached(fetch(url, jsonRequest<ForgotPasswordRequest>('POST', { email }))),
      'Could not send the reset link. Please try again shortly.',
    );
    return textOf(message) || 'If an account exists for that email, a reset link is on its way.';
  },

  async deleteAccount(password) {
    const isSameSession = sameSession();
    const response = await authedFetch(
      `${SERVER_ORIGIN}/api/me/delete-account`,
      jsonRequest<DeleteAccountRequest>('POST', { password, confirm: DELETE_CONFIRM_WORD }),
    ).catch(() => null);
    if (!response) return { ok: false, error: SERVER_UNAVAILABLE };
    const body = await readRecord(response);
    if (!response.ok || body.ok !== true) {
      return { ok: false, error: deletionErrorMessage(response.status, body) };
    }
    if (isSameSession()) {
      get().logout();
      set({ deletionNotice: { deletesOn: textOf(body.deletesOn) } });
    }
    return { ok: true };
  },
});

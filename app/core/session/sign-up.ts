/*
 * Creates accounts and keeps track of the onboarding that follows. `register` checks the input,
 * sends it through `createAccount` and enters the new session with the answer. The last unanswered
 * request is remembered between calls, so that a player who simply tries again gets into the
 * account that the first try may have created.
 */
import { TERMS_VERSION } from '#shared/account/legal';
import { normalizeTheme } from '#shared/account/look';
import { normalizePostalCode } from '#shared/account/postal-code';
import { type LoginRequest, LoginResponse, type RegisterRequest } from '#shared/api/accounts';
import { callService, isRefusal } from '../api/call-service';
import { jsonRequest } from '../api/json-request';
import { ageFlagsFromBirthDate } from './age-flags';
import { type AuthSlice, storedOnboarding } from './auth-state';
import { attemptSignIn, sessionFromLogin } from './enter-session';

export const signUpActions: AuthSlice<'register' | 'completeOnboarding'> = (set, get) => {
  /** The last request to sign up that got no answer. The service may have created the account nevertheless. */
  let unanswered = '';

  async function createAccount(request: RegisterRequest): Promise<LoginResponse> {
    const content = JSON.stringify(request);
    // Compares the whole request. If the first try got no answer and the second is identical, a
    // 409 leads to a login. With another e-mail address in the second try, the 409 is shown as an
    // error.
    const isSameTry = content === unanswered;
    unanswered = '';
    try {
      return await callService('/api/auth/register', LoginResponse, {
        ...jsonRequest('POST', request),
        via: fetch,
        failure: 'Registration failed',
      });
    } catch (error) {
      if (!isRefusal(error) || error.status >= 500) unanswered = content;
      if (!isSameTry || !isRefusal(error) || error.status !== 409) throw error;
      const { username, password } = request;
      // 409 after a lost answer: if this password signs in, the account is the one we just created.
      return await callService('/api/auth/login', LoginResponse, {
        ...jsonRequest<LoginRequest>('POST', { username, password }),
        via: fetch,
      }).catch(() => {
        // Remembered again, so that one more identical try can repeat the login. The player sees
        // the 409, not the error of the login.
        unanswered = content;
        throw error;
      });
    }
  }

  return {
    register: (username, email, password, acceptedTos = false, postalCode, birthDate, theme) =>
      attemptSignIn(set, async () => {
        const postal = normalizePostalCode(postalCode);
        // Thrown before anything is sent. `attemptSignIn` puts the message into the state.
        if (!postal.ok) throw new Error(postal.error);
        const chosenTheme = normalizeTheme(theme);

        const request: RegisterRequest = { username, email, password, acceptedTos, birthDate };
        if (chosenTheme) request.theme = chosenTheme;
        if (postal.value) request.postalCode = postal.value;
        const { token, player } = await createAccount(request);

        // Where the answer leaves out the terms version or the theme, the current version and the
        // chosen theme fill the gap.
        const complete = {
          ...player,
          tosVersion: player.tosVersion ?? TERMS_VERSION,
          themePreference: player.themePreference ?? chosenTheme,
        };
        return () => {
          storedOnboarding.write(false);
          // The order matters: `sessionFromLogin` starts from `NOBODY`, so the values known from
          // the form must come after it to be kept.
          set({
            ...sessionFromLogin({ token, player: complete }, true),
            ...ageFlagsFromBirthDate(birthDate),
            email,
            postalCode: postal.value,
            isNewUser: true,
            hasCompletedOnboarding: false,
          });
          void get().refreshServerTosVersion();
          void get().refreshSafetyCaptureConsent();
        };
      }),

    completeOnboarding() {
      // Stored on the device as well as in the state, replacing the false that `register` wrote.
      storedOnboarding.write(true);
      set({ hasCompletedOnboarding: true, isNewUser: false });
    },
  };
};

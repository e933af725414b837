import { TERMS_VERSION } from '#shared/account/legal';
import { normalizeTheme } from '#shared/account/look';
import { normalizePostalCode } from '#shared/account/postal-code';
import type { RegisterRequest } from '#shared/api/accounts';
import { postUnsigned } from '../api/json-request';
import { ageFlagsFromBirthDate } from './age-flags';
import { type AuthSlice, storedOnboarding } from './auth-state';
import { attemptSignIn, readSignIn, sessionFromLogin } from './enter-session';

export const signUpActions: AuthSlice<'register' | 'completeOnboarding'> = (set, get) => ({
  register: (username, email, password, acceptedTos = false, postalCode, birthDate, theme) =>
    attemptSignIn(set, async () => {
      const postal = normalizePostalCode(postalCode);
      if (!postal.ok) throw new Error(postal.error);
      const chosenTheme = normalizeTheme(theme);

      const failure = 'Registration failed';
      const request: RegisterRequest = { username, email, password, acceptedTos, birthDate };
      if (chosenTheme) request.theme = chosenTheme;
      if (postal.value) request.postalCode = postal.value;
      const { token, account } = readSignIn(
        await postUnsigned('/api/auth/register', request, failure),
        failure,
      );

      const complete = {
        ...account,
        tosVersion: account.tosVersion ?? TERMS_VERSION,
        themePreference: normalizeTheme(account.themePreference) ?? chosenTheme,
      };
      return () => {
        storedOnboarding.write(false);
        set({
          ...sessionFromLogin({ token, account: complete }, true),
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
    storedOnboarding.write(true);
    set({ hasCompletedOnboarding: true, isNewUser: false });
  },
});

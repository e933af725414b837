import { TERMS_VERSION } from '#shared/account/legal';
import { normalizeTheme } from '#shared/account/look';
import { normalizePostalCode } from '#shared/account/postal-code';
import { LoginResponse, type RegisterRequest } from '#shared/api/accounts';
import { callService } from '../api/call-service';
import { jsonRequest } from '../api/json-request';
import { plainFetch } from '../api/plain-fetch';
import { ageFlagsFromBirthDate } from './age-flags';
import { type AuthSlice, storedOnboarding } from './auth-state';
import { attemptSignIn, sessionFromLogin } from './enter-session';

export const signUpActions: AuthSlice<'register' | 'completeOnboarding'> = (set, get) => ({
  register: (username, email, password, acceptedTos = false, postalCode, birthDate, theme) =>
    attemptSignIn(set, async () => {
      const postal = normalizePostalCode(postalCode);
      if (!postal.ok) throw new Error(postal.error);
      const chosenTheme = normalizeTheme(theme);

      const request: RegisterRequest = { username, email, password, acceptedTos, birthDate };
      if (chosenTheme) request.theme = chosenTheme;
      if (postal.value) request.postalCode = postal.value;
      const { token, player } = await callService('/api/auth/register', LoginResponse, {
        ...jsonRequest('POST', request),
        via: plainFetch,
        failure: 'Registration failed',
      });

      const complete = {
        ...player,
        tosVersion: player.tosVersion ?? TERMS_VERSION,
        themePreference: player.themePreference ?? chosenTheme,
      };
      return () => {
        storedOnboarding.write(false);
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
    storedOnboarding.write(true);
    set({ hasCompletedOnboarding: true, isNewUser: false });
  },
});

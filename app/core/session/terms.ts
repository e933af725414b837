import { TERMS_VERSION } from '#shared/account/legal';
import { acceptedRecord, reached } from '../api/answers';
import { authHeader } from '../api/authed-fetch';
import { textOrNull } from '../api/fields';
import { fetchLegalVersion } from '../api/legal-requests';
import { SERVER_ORIGIN } from '../api/origin';
import { singleFlight } from '../async/single-flight';
import { type AuthSlice, storedTosVersion } from './auth-state';
import { sameSession } from './session';

type TermsAction = 'needsTosAcceptance' | 'markTosRequired' | 'acceptTerms' | 'refreshServerTosVersion';

export const termsActions: AuthSlice<TermsAction> = (set, get) => ({
  needsTosAcceptance() {
    const { isAuthenticated, tosRequired, tosVersion, serverTosVersion } = get();
    // Until the service has told which terms are current, those that the player has accepted may well be.
    const isOutdated = !tosVersion || (serverTosVersion !== null && tosVersion !== serverTosVersion);
    return isAuthenticated && (tosRequired || isOutdated);
  },

  markTosRequired: () => set({ tosRequired: true }),

  async acceptTerms() {
    if (!get().token) return;
    const isSameSession = sameSession();
    const request = fetch(`${SERVER_ORIGIN}/api/auth/accept-terms`, {
      method: 'POST',
      headers: authHeader(),
    });
    const body = await acceptedRecord(await reached(request), 'Failed to record acceptance');
    if (!isSameSession()) return;
    const version = textOrNull(body.tosVersion) ?? get().serverTosVersion ?? TERMS_VERSION;
    storedTosVersion.write(version);
    set({ tosVersion: version, serverTosVersion: version, tosRequired: false });
  },

  refreshServerTosVersion: singleFlight(async () => {
    const serverTosVersion = await fetchLegalVersion();
    if (serverTosVersion) set({ serverTosVersion });
  }),
});

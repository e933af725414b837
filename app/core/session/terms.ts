/*
 * Decides whether a signed-in player has to accept the terms, and records the acceptance. The
 * accepted version is compared with the server's version, or with the bundled `TERMS_VERSION`
 * while the server's is unknown. Accepting stores one version for both sides, which ends the
 * demand.
 */
import { TERMS_VERSION } from '#shared/account/legal';
import { AcceptTermsAnswer } from '#shared/api/accounts';
import { singleFlight } from '#shared/lib/single-flight';
import { quietFetch } from '../api/authed-fetch';
import { callService } from '../api/call-service';
import { fetchLegalVersion } from '../api/legal-requests';
import { type AuthSlice, storedTosVersion } from './auth-state';

type TermsAction = 'needsTosAcceptance' | 'markTosRequired' | 'acceptTerms' | 'refreshServerTosVersion';

export const termsActions: AuthSlice<TermsAction> = (set, get) => ({
  needsTosAcceptance() {
    const { isAuthenticated, tosRequired, tosVersion, serverTosVersion } = get();
    // Any difference counts, not just an older version, because the two are compared for
    // inequality.
    const isOutdated = tosVersion !== (serverTosVersion ?? TERMS_VERSION);
    return isAuthenticated && (tosRequired || isOutdated);
  },

  markTosRequired: () => set({ tosRequired: true }),

  async acceptTerms() {
    if (!get().token) return;
    const { tosVersion } = await callService('/api/auth/accept-terms', AcceptTermsAnswer, {
      method: 'POST',
      via: quietFetch,
      failure: 'Failed to record acceptance',
    });
    // The service's answer wins, then the known server version, then the bundled one.
    const version = tosVersion ?? get().serverTosVersion ?? TERMS_VERSION;
    storedTosVersion.write(version);
    set({ tosVersion: version, serverTosVersion: version, tosRequired: false });
  },

  refreshServerTosVersion: singleFlight(async () => {
    const serverTosVersion = await fetchLegalVersion();
    if (serverTosVersion) set({ serverTosVersion });
  }),
});

/*
 * Combines the slices of session actions into one store, all sharing the same `set` and `get`, and
 * then connects that store to the rest of the client. The connections are made once, when the
 * module is first imported: handlers for required terms, age flags, consent, the theme and
 * sessions from other windows. The token itself is kept in `./session`, so a change of session has
 * to be made there as well as in this state.
 */
import { succeeds } from '../api/call-service';
import { patchPlayer } from '../api/player-requests';
import { setTosRequiredHandler } from '../api/refusals';
import { createDeviceStore } from '../device/device-store';
import { setThemeSaver } from '../theme/theme-store';
import { accountRefreshActions } from './account-refresh';
import { accountRequestActions } from './account-requests';
import { setAgeGateStateSink } from './age-gate';
import { type AuthStore, initialAuthState, NOBODY } from './auth-state';
import { followSession } from './other-windows';
import { notifySessionChange, setSafetyConsentProvider } from './safety-consent';
import { beginSession, endSession, sameSession } from './session';
import { sessionCheckActions } from './session-check';
import { signInActions } from './sign-in';
import { signUpActions } from './sign-up';
import { termsActions } from './terms';

/** The session with the data of the signed-in player. */
export const useAuthStore = createDeviceStore<AuthStore>()((set, get) => ({
  ...initialAuthState(),
  ...sessionCheckActions(set, get),
  ...signInActions(set, get),
  ...signUpActions(set, get),
  ...termsActions(set, get),
  ...accountRefreshActions(set, get),
  ...accountRequestActions(set, get),
  isAdmin: () => get().role === 'admin',
  getToken: () => get().token,
  clearError: () => set({ error: null }),
  clearDeletionNotice: () => set({ deletionNotice: null }),
  setPostalCode: (postalCode) => set({ postalCode }),
  setSafetyCaptureConsentVersion: (version) => set({ safetyCaptureConsentVersion: version }),
}));

const { getState, setState, subscribe } = useAuthStore;

// Returns nothing if the terms need no acceptance after the mark. Otherwise the promise stays open
// until `tosRequired` is cleared, and resolves to false if the session has changed by then.
setTosRequiredHandler(() => {
  getState().markTosRequired();
  if (!getState().needsTosAcceptance()) return;
  const isSameSession = sameSession();
  return new Promise((resolve) => {
    const stop = subscribe(({ tosRequired }) => {
      if (tosRequired) return;
      stop();
      resolve(isSameSession());
    });
  });
});

setAgeGateStateSink((flags) => setState(flags));

setSafetyConsentProvider({
  consentVersion: () => getState().safetyCaptureConsentVersion,
  isAuthenticated: () => getState().isAuthenticated,
  setConsentVersion: (version) => getState().setSafetyCaptureConsentVersion(version),
  refreshConsent: () => getState().refreshSafetyCaptureConsent(),
});

// Runs on every state change, so it compares before telling the listeners: a new `error`, for
// example, doesn't concern them.
subscribe((now, before) => {
  const consentChanged = now.safetyCaptureConsentVersion !== before.safetyCaptureConsentVersion;
  if (consentChanged || now.isAuthenticated !== before.isAuthenticated) notifySessionChange();
});

setThemeSaver(async (themePreference) => {
  const { token, playerId } = getState();
  // Without an account there is nowhere to save the theme.
  if (!token || !playerId) return true;
  const isSameSession = sameSession();
  const isSaved = await succeeds(patchPlayer(playerId, { themePreference }));
  // Another player has signed in: no error for them.
  if (!isSameSession()) return true;
  // Set only after the service has saved it, so a failed request leaves the old preference in the
  // state.
  if (isSaved) setState({ themePreference });
  return isSaved;
});

// The session is replaced before the state, because the check that follows reads its token from
// there. It isn't shared again: the sending window has already reached the others.
followSession((session) => {
  if (session) beginSession(session);
  else endSession();
  // `isInitializing` makes the gate check the session, as it does at the start.
  setState({ ...NOBODY, isInitializing: session !== null });
});

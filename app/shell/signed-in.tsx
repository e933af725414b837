import { useEffect } from 'react';
import { isMainWindow } from '../core/device/which-window';
import { Apart } from '../core/failures/apart';
import { RejoinPrompt } from '../core/live-game/rejoin-prompt';
import { inPart } from '../core/parts/in-part';
import { useProfileStore } from '../core/profile/profile-store';
import { handleEvents } from '../core/realtime/handle-events';
import { getSocket } from '../core/realtime/socket';
import { SafetyConsentDialog } from '../safety/consent/safety-consent-dialog';
import { AppRoutes } from './routes/app-routes';

/** Loaded on demand, because the first screen doesn't need it. */
const TournamentCalls = inPart(() => import('../tournaments/live/tournament-calls'), 'TournamentCalls');

/** The screens, and the notices and dialogs that may appear above any of them. */
export function SignedIn() {
  useEffect(() => handleEvents(getSocket(), { connect_error: checkRefusedSession }), []);
  return (
    <>
      {/* Matches and tournaments can only be joined in the main window. */}
      {isMainWindow() && (
        <Apart>
          <RejoinPrompt />
          <TournamentCalls />
        </Apart>
      )}
      <AppRoutes />
      <Apart>
        <SafetyConsentDialog />
      </Apart>
    </>
  );
}

/** If the session has ended, e.g. because of a new password on another device, `loadProfile` signs the player out. */
function checkRefusedSession(): void {
  // After a network error the socket stays active and tries again. It isn't active if the service refused the
  // connection.
  if (!getSocket().active) void useProfileStore.getState().loadProfile();
}

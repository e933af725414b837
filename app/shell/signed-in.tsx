import { isMainWindow } from '../core/device/which-window';
import { Apart } from '../core/failures/apart';
import { RejoinPrompt } from '../core/live-game/rejoin-prompt';
import { inPart } from '../core/parts/in-part';
import { SafetyConsentDialog } from '../safety/consent/safety-consent-dialog';
import { AppRoutes } from './routes/app-routes';

/** Loaded on demand, because the first screen doesn't need it. */
const TournamentCalls = inPart(() => import('../tournaments/live/tournament-calls'), 'TournamentCalls');

/** The screens, and the notices and dialogs that may appear above any of them. */
export function SignedIn() {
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

import { isMainWindow } from '../core/device/which-window';
import { Apart } from '../core/failures/apart';
import { RejoinPrompt } from '../core/live-game/rejoin-prompt';
import { inPart } from '../core/parts/in-part';
import { SafetyConsentDialog } from '../safety/consent/safety-consent-dialog';
import { AppRoutes } from './routes/app-routes';

/** The first screen doesn't wait for it. */
const TournamentCalls = inPart(() => import('../tournaments/live/tournament-calls'), 'TournamentCalls');

/** The screens, and what may come up above any of them. */
export function SignedIn() {
  return (
    <>
      {/* Coming back to a match or a tournament is the main window's business alone. */}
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

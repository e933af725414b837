import { isMainWindow } from '../core/device/which-window';
import { Apart } from '../core/failures/apart';
import { RejoinPrompt } from '../core/live-game/rejoin-prompt';
import { SafetyConsentDialog } from '../safety/consent/safety-consent-dialog';
import { AppRoutes } from './routes/app-routes';

/** The screens, and what may come up above any of them. */
export function SignedIn() {
  return (
    <>
      {/* Coming back to a match is the main window's business alone. */}
      {isMainWindow() && (
        <Apart>
          <RejoinPrompt />
        </Apart>
      )}
      <AppRoutes />
      <Apart>
        <SafetyConsentDialog />
      </Apart>
    </>
  );
}

import { OnboardingGate } from '../account/onboarding/onboarding-gate';
import { UpdateReadyToast } from './frame/updates/update-ready-toast';
import { RejoinPrompt } from './live-game/rejoin-prompt';
import { AppRoutes } from './routes/app-routes';
import { AuthGate } from './sign-in/gates/auth-gate';

/** What stands between the start of the page and its screens, outermost first. */
export function App() {
  return (
    <>
      <UpdateReadyToast />
      <AuthGate>
        <OnboardingGate>
          <RejoinPrompt />
          <AppRoutes />
        </OnboardingGate>
      </AuthGate>
    </>
  );
}

import { Suspense, useEffect } from 'react';
import { OnboardingGate } from '../account/onboarding/onboarding-gate';
import { Apart } from '../core/failures/apart';
import { RouteErrorBoundary } from '../core/failures/route-error-boundary';
import { loadPartsAhead, pageInPart, quietMoment } from '../core/parts/in-part';
import { sessionToken } from '../core/session/session';
import { UpdateReadyToast } from './frame/updates/update-ready-toast';
import { useStartAnew } from './routes/use-start-anew';
import { AuthGate } from './sign-in/gates/auth-gate';
import { LoadingView } from './sign-in/gates/loading-view';

const SignedIn = pageInPart(() => import('./signed-in'), 'SignedIn');

async function loadAhead(): Promise<void> {
  // The development server would have to build every screen for it.
  if (!import.meta.env.PROD) return;
  // Whoever has yet to sign in waits for the page to do it on, and for nothing else.
  if (sessionToken() === null) await quietMoment();
  await loadPartsAhead(SignedIn);
}

/** What stands between the start of the page and its screens, outermost first. */
export function App() {
  useEffect(() => void loadAhead(), []);
  useStartAnew();
  return (
    <RouteErrorBoundary>
      <Apart>
        <UpdateReadyToast />
      </Apart>
      {/* Navigation keeps what is on screen until the next part has come, so this shows at the start only. */}
      <Suspense fallback={<LoadingView />}>
        <AuthGate>
          <OnboardingGate>
            <SignedIn />
          </OnboardingGate>
        </AuthGate>
      </Suspense>
    </RouteErrorBoundary>
  );
}

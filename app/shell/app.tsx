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
  // In development, the server would have to build every screen first.
  if (!import.meta.env.PROD) return;
  // For a signed-in player, load the screens immediately. On the sign-in page, wait until the browser is idle.
  if (sessionToken() === null) await quietMoment();
  await loadPartsAhead(SignedIn);
}

/** The wrappers between the root of the page and its screens, from the outside in. */
export function App() {
  useEffect(() => void loadAhead(), []);
  useStartAnew();
  return (
    <RouteErrorBoundary>
      <Apart>
        <UpdateReadyToast />
      </Apart>
      {/* Only shown at the start: navigation keeps the old screen until the new one is loaded. */}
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

import { type ReactNode, useEffect } from 'react';
import { usePackStore } from '../../content/packs/pack-store';
import { pageInPart } from '../../core/parts/in-part';
import { useAuthStore } from '../../core/session/auth-store';

const OnboardingWizard = pageInPart(() => import('./onboarding-wizard'), 'OnboardingWizard');

/** Leads players who have just created their account through the onboarding before they see the client. */
export function OnboardingGate({ children }: { children: ReactNode }) {
  const isDue = useAuthStore((store) => store.isNewUser && !store.hasCompletedOnboarding);

  useEffect(() => {
    void usePackStore.getState().startPreselectedDownloads();
  }, []);

  return isDue ? <OnboardingWizard /> : children;
}

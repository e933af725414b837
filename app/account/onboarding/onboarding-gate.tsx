import { type ReactNode, useEffect } from 'react';
import { usePackStore } from '../../content/packs/pack-store';
import { useAuthStore } from '../../core/session/auth-store';
import { OnboardingWizard } from './onboarding-wizard';

/** Leads players who have just created their account through the onboarding before they see the client. */
export function OnboardingGate({ children }: { children: ReactNode }) {
  const isDue = useAuthStore((store) => store.isNewUser && !store.hasCompletedOnboarding);

  useEffect(() => {
    void usePackStore.getState().startPreselectedDownloads();
  }, []);

  return isDue ? <OnboardingWizard /> : children;
}

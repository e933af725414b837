import { type ReactNode, useEffect, useState } from 'react';
import { usePackStore } from '../../content/packs/pack-store';
import { pageInPart } from '../../core/parts/in-part';
import { useAuthStore } from '../../core/session/auth-store';
import { interruptedOnboarding } from './interrupted-onboarding';

const OnboardingWizard = pageInPart(() => import('./onboarding-wizard'), 'OnboardingWizard');

/** Leads players who have just created their account through the onboarding before they see the client. */
export function OnboardingGate({ children }: { children: ReactNode }) {
  const [isInterrupted] = useState(() => interruptedOnboarding.read() !== null);
  const isDue = useAuthStore((store) => (store.isNewUser || isInterrupted) && !store.hasCompletedOnboarding);

  useEffect(() => {
    void usePackStore.getState().startPreselectedDownloads();
  }, []);

  return isDue ? <OnboardingWizard /> : children;
}

import { type ReactNode, useEffect, useState } from 'react';
import { pageInPart } from '../../core/parts/in-part';
import { useAuthStore } from '../../core/session/auth-store';
import { interruptedOnboarding } from './interrupted-onboarding';

const OnboardingWizard = pageInPart(() => import('./onboarding-wizard'), 'OnboardingWizard');

/** Imported on demand, because the sign-in page doesn't need the code for packs. */
async function startDownloads(): Promise<void> {
  const { usePackStore } = await import('../../content/packs/pack-store');
  await usePackStore.getState().startPreselectedDownloads();
}

/** Shows the onboarding to players who have just created their account, and the client afterwards. */
export function OnboardingGate({ children }: { children: ReactNode }) {
  const [isInterrupted] = useState(() => interruptedOnboarding.read() !== null);
  const isDue = useAuthStore((store) => (store.isNewUser || isInterrupted) && !store.hasCompletedOnboarding);

  useEffect(() => void startDownloads(), []);

  return isDue ? <OnboardingWizard /> : children;
}

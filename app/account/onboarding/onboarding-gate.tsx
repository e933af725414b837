import { type ReactNode, useEffect, useState } from 'react';
import { pageInPart } from '../../core/parts/in-part';
import { useAuthStore } from '../../core/session/auth-store';
import { interruptedOnboarding } from './interrupted-onboarding';

const OnboardingWizard = pageInPart(() => import('./onboarding-wizard'), 'OnboardingWizard');

/** Nobody who has yet to sign in waits for what packs take. */
async function startDownloads(): Promise<void> {
  const { usePackStore } = await import('../../content/packs/pack-store');
  await usePackStore.getState().startPreselectedDownloads();
}

/** Leads players who have just created their account through the onboarding before they see the client. */
export function OnboardingGate({ children }: { children: ReactNode }) {
  const [isInterrupted] = useState(() => interruptedOnboarding.read() !== null);
  const isDue = useAuthStore((store) => (store.isNewUser || isInterrupted) && !store.hasCompletedOnboarding);

  useEffect(() => void startDownloads(), []);

  return isDue ? <OnboardingWizard /> : children;
}

/*
 * Holds the state of the onboarding and the actions that move through it. The current step isn't
 * stored but derived by wizardPosition from stepIndex and the choices, so a choice can add or
 * remove later steps. next hands games and heroes to the saver as their steps are left. After each
 * change the choices are kept for a reload, and each way of ending the onboarding passes through
 * leaveFor, which removes them again.
 */
import { createStore } from 'zustand';
import { useAuthStore } from '../../core/session/auth-store';
import { grantSafetyConsentOrWarn } from '../../safety/consent/grant-consent';
import { interruptedOnboarding } from './interrupted-onboarding';
import { NO_CHOICES, type OnboardingChoices } from './onboarding-choices';
import { ONBOARDING_STEPS, type OnboardingStep } from './onboarding-steps';
import { choiceSaver } from './save-choices';
import { shopOwnerPath } from './shop-owner-path';

interface WizardState extends OnboardingChoices {
  stepIndex: number;
  /** 1 after a step forward, -1 after a step back. */
  direction: 1 | -1;
  unverified: boolean;
  /** The last step was finished and its request is running. */
  isFinishing: boolean;
}

export interface Wizard extends WizardState {
  choose(choices: Partial<OnboardingChoices>): void;
  next(): void;
  back(): void;
  /** Ends the onboarding and saves the choices made so far. */
  goHome(): void;
  setUpCameras(): void;
  finishAsShopOwner(): Promise<void>;
}

/** The current step. The list of steps depends on the choices. */
export function wizardPosition({ stepIndex, unverified, shopOwnerOnly, selectedGames }: WizardState) {
  const diceThrone = selectedGames.includes('DICE_THRONE');
  const steps = ONBOARDING_STEPS({ unverified, shopOwnerOnly, diceThrone });
  const lastIndex = steps.length - 1;
  // Choices can shorten the list while stepIndex stays: with three steps and stepIndex 5, the step
  // at index 2 is shown and isLast is true.
  const step: OnboardingStep = steps[Math.min(stepIndex, lastIndex)] ?? 'welcome';
  return { steps, step, isLast: stepIndex >= lastIndex };
}

function keepForReload(wizard: WizardState): void {
  const selectedGames = [...wizard.selectedGames];
  const selectedPackIds = [...wizard.selectedPackIds];
  // The set becomes an array here, and createWizard turns it back into a set.
  const ownedHeroes = [...wizard.ownedHeroes];
  const chosen = [...selectedGames, ...selectedPackIds, ...ownedHeroes];
  if (chosen.length === 0 && !wizard.shopOwnerOnly) interruptedOnboarding.clear();
  else interruptedOnboarding.write({ ...wizard, selectedGames, selectedPackIds, ownedHeroes });
}

export function createWizard(navigate: (path: string) => void) {
  const interrupted = interruptedOnboarding.read();
  const wizard = createStore<Wizard>()((set, get) => {
    const saver = choiceSaver();

    function leaveFor(path: string): void {
      useAuthStore.getState().completeOnboarding();
      interruptedOnboarding.clear();
      navigate(path);
    }

    return {
      ...NO_CHOICES,
      stepIndex: 0,
      direction: 1,
      // Not updated later: verifying the address would otherwise remove the step that the player is looking at.
      unverified: useAuthStore.getState().emailVerified === false,
      isFinishing: false,
      ...(interrupted && { ...interrupted, ownedHeroes: new Set(interrupted.ownedHeroes) }),

      choose: set,

      next() {
        const { step, isLast } = wizardPosition(get());
        if (isLast) return;
        if (step === 'gamePacks') saver.savePreferredGames(get());
        if (step === 'characters') saver.saveOwnedCharacters(get().ownedHeroes);
        set({ direction: 1, stepIndex: get().stepIndex + 1 });
      },

      back() {
        const { stepIndex } = get();
        if (stepIndex > 0) set({ direction: -1, stepIndex: stepIndex - 1 });
      },

      goHome() {
        // Not sent again if unchanged since the last save; a new saver has sent nothing yet, so
        // skipping at the start still saves the account intent.
        if (!saver.isSent(get())) saver.savePreferredGames(get());
        saver.saveOwnedCharacters(get().ownedHeroes);
        void grantSafetyConsentOrWarn(get().consentChecked);
        leaveFor('/');
      },

      setUpCameras() {
        // Not awaited: the player leaves whether or not the consent could be stored.
        void grantSafetyConsentOrWarn(get().consentChecked);
        leaveFor('/settings/camera');
      },

      async finishAsShopOwner() {
        if (get().isFinishing) return;
        // Set before the wait, so a second click during the lookup returns above.
        set({ isFinishing: true });
        leaveFor(await shopOwnerPath());
      },
    };
  });
  // Subscribed after creation, so merely opening the wizard writes nothing; the first change does.
  wizard.subscribe(keepForReload);
  return wizard;
}

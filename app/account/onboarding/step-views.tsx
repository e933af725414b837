/*
 * Maps each onboarding step to a function that draws it from the wizard. A view takes only the
 * state and actions it needs; what the player picks goes back through choose, which changes the
 * wizard's state and so the values passed at the next render. The choices also decide which steps
 * follow: picking DICE_THRONE, for example, adds the characters step. The record type makes a
 * forgotten step a type error.
 */
import type { ReactNode } from 'react';
import { VerifyStep } from '../signup/verify-step';
import { CameraQualityStep } from './camera/camera-quality-step';
import { CameraSetupStep } from './camera/camera-setup-step';
import { OwnedCharactersPicker } from './heroes/owned-characters-picker';
import type { OnboardingStep } from './onboarding-steps';
import { GamePackInstallStep } from './packs/game-pack-install-step';
import { ConsentStep } from './steps/consent-step';
import { GuidelinesStep } from './steps/guidelines-step';
import { MatchmakingStep } from './steps/matchmaking-step';
import { OnboardingStepHeader } from './steps/onboarding-step-header';
import { WelcomeStep } from './steps/welcome-step';
import type { Wizard } from './wizard';

/** The content of each step. It reports the player's choices to the wizard. */
export const STEP_VIEWS: Readonly<Record<OnboardingStep, (wizard: Wizard) => ReactNode>> = {
  // Continues through its own callback, since WizardControls shows no Next button on this step.
  verify: ({ next }) => <VerifyStep onContinue={next} />,
  welcome: () => <WelcomeStep />,
  // Passes the earlier choices in again, so that coming back to the step or reloading starts from
  // them.
  gamePacks: ({ choose, selectedPackIds, shopOwnerOnly }) => (
    <>
      <OnboardingStepHeader title="What Do You Play?">
        Nothing is installed by default. Pick the games you play and we'll download those packs — or skip this
        and add games anytime from Settings.
      </OnboardingStepHeader>
      <GamePackInstallStep
        initialSelectedPackIds={selectedPackIds}
        initialShopOwnerOnly={shopOwnerOnly}
        onPackIdsChange={(packIds) => choose({ selectedPackIds: packIds })}
        onShopOwnerChange={(isShopOwner) => choose({ shopOwnerOnly: isShopOwner })}
        onSelectionChange={(games) => choose({ selectedGames: games })}
      />
    </>
  ),
  characters: ({ choose, ownedHeroes }) => (
    <OwnedCharactersPicker owned={ownedHeroes} onChange={(owned) => choose({ ownedHeroes: owned })} />
  ),
  cameraSetup: () => <CameraSetupStep />,
  cameraQuality: () => <CameraQualityStep />,
  matchmaking: () => <MatchmakingStep />,
  guidelines: () => <GuidelinesStep />,
  // The last step for players: both buttons end the onboarding, and until then the checkbox only
  // records the choice.
  consent: ({ choose, consentChecked, setUpCameras, goHome }) => (
    <ConsentStep
      checked={consentChecked}
      onChange={(checked) => choose({ consentChecked: checked })}
      onSetUpCameras={setUpCameras}
      onGoHome={goHome}
    />
  ),
};

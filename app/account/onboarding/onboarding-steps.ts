/**
 * Decides which onboarding steps a player gets and in which order. STEPS is the single source for
 * this: the result keeps its order, the condition of an entry decides from the flags whether it
 * stays, and the type of the step names is derived from it.
 */
interface OnboardingFlags {
  /** The e-mail address wasn't verified when the onboarding started. */
  unverified: boolean;
  shopOwnerOnly: boolean;
  /** Dice Throne is one of the selected games. */
  diceThrone: boolean;
}

type Condition = (flags: OnboardingFlags) => boolean;

const always: Condition = () => true;
const forPlayers: Condition = ({ shopOwnerOnly }) => !shopOwnerOnly;

const STEPS = [
  { step: 'verify', isShown: ({ unverified }) => unverified },
  { step: 'welcome', isShown: always },
  { step: 'gamePacks', isShown: always },
  { step: 'characters', isShown: ({ diceThrone, shopOwnerOnly }) => diceThrone && !shopOwnerOnly },
  { step: 'cameraSetup', isShown: forPlayers },
  { step: 'cameraQuality', isShown: forPlayers },
  { step: 'matchmaking', isShown: forPlayers },
  { step: 'guidelines', isShown: always },
  { step: 'consent', isShown: forPlayers },
] as const satisfies readonly { step: string; isShown: Condition }[];

export type OnboardingStep = (typeof STEPS)[number]['step'];

/**
 * A player who only runs a shop and has a verified address gets welcome, gamePacks and guidelines.
 */
export function ONBOARDING_STEPS(flags: OnboardingFlags): OnboardingStep[] {
  return STEPS.filter(({ isShown }) => isShown(flags)).map(({ step }) => step);
}

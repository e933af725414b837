import { kept } from '#modules/kit/frame/kept';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { PAIR_CODE_LENGTH } from '#shared/displays/pair-code';
import type { Markup } from '#shared/lib/markup';

/** A step of the pairing wizard with the choices made so far. */
export interface Step {
  name: 'brand' | 'home' | 'code' | 'look';
  brand: string | null;
  home: string | null;
  /** Whether the user has plugged in a streaming stick, which TVs without a browser need. */
  isPlugged: boolean;
}

export interface PairWizardState {
  /** The history of steps. The last one is shown. */
  steps: Step[];
  /** One character for each input. */
  code: string[];
  name: string;
  theme: string;
  layout: string;
  problem: string;
  isSending: boolean;
}

/** Title, content and buttons of a step. */
export interface DrawnStep {
  title: string;
  sub?: string;
  content: Markup;
  /** The button that continues, next to "Back". */
  next?: Markup;
}

const FIRST: Step = { name: 'brand', brand: null, home: null, isPlugged: false };

export const pairing = kept((_: StoreVisit) => ({
  /** Null while the wizard is closed. */
  wizard: null as PairWizardState | null,
}));

export function openWizard(visit: StoreVisit): void {
  pairing(visit).wizard = {
    steps: [FIRST],
    code: Array.from({ length: PAIR_CODE_LENGTH }, () => ''),
    name: '',
    theme: 'neon',
    layout: 'A',
    problem: '',
    isSending: false,
  };
}

export function currentStep({ steps }: PairWizardState): Step {
  return steps.at(-1) ?? FIRST;
}

export function goOn(visit: StoreVisit, next: Partial<Step> & Pick<Step, 'name'>): void {
  const { wizard } = pairing(visit);
  if (!wizard) return;
  wizard.steps.push({ ...currentStep(wizard), ...next });
  wizard.problem = '';
}

/** On the first step, closes the wizard. */
export function goBack(visit: StoreVisit): void {
  const own = pairing(visit);
  if (!own.wizard || own.wizard.steps.length === 1) {
    own.wizard = null;
    return;
  }
  own.wizard.steps.pop();
  own.wizard.problem = '';
}

/** Returns to the code step, because the code was rejected. */
export function returnToCode(wizard: PairWizardState): void {
  while (wizard.steps.length > 1 && currentStep(wizard).name !== 'code') wizard.steps.pop();
  wizard.problem = "That code didn't match. Codes last 10 minutes.";
}

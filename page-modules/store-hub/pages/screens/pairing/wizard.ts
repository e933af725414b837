import { kept } from '#modules/kit/frame/kept';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { PAIR_CODE_LENGTH } from '#shared/displays/pair-code';
import type { Markup } from '#shared/lib/markup';

/** Where somebody is on the way from a TV to a screen of the shop. */
export interface Step {
  name: 'brand' | 'home' | 'code' | 'look';
  brand: string | null;
  home: string | null;
  /** They have put in a stick, which TVs without a browser need. */
  isPlugged: boolean;
}

export interface PairWizardState {
  /** All steps so far; the last one is shown. */
  steps: Step[];
  /** One for each box of the code. */
  code: string[];
  name: string;
  theme: string;
  layout: string;
  problem: string;
  isSending: boolean;
}

/** What a step says and holds. */
export interface DrawnStep {
  title: string;
  sub?: string;
  content: Markup;
  /** What leads on from it, beside the way back. */
  next?: Markup;
}

const FIRST: Step = { name: 'brand', brand: null, home: null, isPlugged: false };

export const pairing = kept((_: StoreVisit) => ({
  /** Null while it's closed. */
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

/** The first step has nothing before it: going back from there is to give up. */
export function goBack(visit: StoreVisit): void {
  const own = pairing(visit);
  if (!own.wizard || own.wizard.steps.length === 1) {
    own.wizard = null;
    return;
  }
  own.wizard.steps.pop();
  own.wizard.problem = '';
}

/** The code is to be corrected, which may have to be said on a later step. */
export function returnToCode(wizard: PairWizardState): void {
  while (wizard.steps.length > 1 && currentStep(wizard).name !== 'code') wizard.steps.pop();
  wizard.problem = "That code didn't match. Codes last 10 minutes.";
}

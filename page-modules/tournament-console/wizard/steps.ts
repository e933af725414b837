import { feeStep } from '#modules/tournament-console/paid-entry/fee-step';
import { bans } from './bans';
import { basics } from './basics';
import { format } from './format';
import { prizes } from './prizes';
import { registration } from './registration';
import type { Wizard, WizardStep } from './wizard';

/** The steps of the wizard, in order. */
export const STEPS = {
  basics,
  format,
  bans,
  prizes,
  registration,
  fee: feeStep,
} satisfies Record<string, WizardStep>;

/** The steps that apply to the planned tournament. */
export function wizardSteps(wizard: Wizard): [id: string, step: WizardStep][] {
  return Object.entries<WizardStep>(STEPS).filter(([, { isPart }]) => isPart?.(wizard) ?? true);
}

/** Everything that prevents the tournament from being created. */
export function problemsOf(wizard: Wizard): string[] {
  const problems = wizardSteps(wizard).flatMap(([, step]) => step.problems?.(wizard) ?? []);
  return [...new Set([...problems, ...wizard.fieldErrors.map(({ message }) => message)])];
}

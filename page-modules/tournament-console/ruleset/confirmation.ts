/*
 * Draws the control for how many players confirm a result. Nothing is kept here: the caller passes
 * the current `value`, and `on` supplies the markup that ties an option to the caller's own
 * handler.
 */
import { choice } from '#modules/tournament-console/choice';
import type { ResultConfirmMode } from '#shared/api/tournaments';
import type { Markup } from '#shared/lib/markup';

const OPTIONS: { value: ResultConfirmMode; label: string }[] = [
  { value: 'single', label: '1 Player Confirms' },
  { value: 'both', label: 'Both Confirm' },
];

/** Selects who has to confirm a reported result. */
export function confirmationChoice(
  value: ResultConfirmMode,
  on: (value: ResultConfirmMode) => Markup,
): Markup {
  return choice({
    name: 'result-confirmation',
    label: 'Results',
    options: OPTIONS,
    value,
    on,
    hint: '1 Player Confirms applies only when the opponent is a guest or walk-in. A report against an account-linked player always waits for that player to confirm.',
  });
}

/*
 * Sums up the planned tournament, lists what still prevents its creation, and creates it on
 * request. A submit passes through the check for unread input, the reset of old errors and the
 * check of the steps' problems before createTournament runs. Errors are kept on the wizard, from
 * which the next draw shows them.
 */
import { refuseUnread } from '#modules/kit/dom/refuse-unread';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { facts } from '#modules/kit/pieces/facts';
import { message } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import { formatPreset, gameTitle } from '#modules/tournament-console/host-choices';
import { plannedFee } from '#modules/tournament-console/paid-entry/entry-fee';
import { formatCents } from '#modules/tournament-console/tournament-texts';
import { html, type Markup } from '#shared/lib/markup';
import { SIMPLE_FORMATS } from '#shared/tournament/formats/simple-format';
import { createTournament } from './create-tournament';
import { format } from './format';
import { problemsOf } from './steps';
import { isDiceThrone, type Wizard } from './wizard';

/**
 * Exported for showWizard to register, because the review is not among STEPS and its events would
 * otherwise be left out.
 */
export const reviewEvents = pageEvents<Wizard>()({
  actions: {
    async 'builder-submit'(_, wizard) {
      // Stops before anything is reset, so messages of an earlier attempt stay.
      if (refuseUnread(wizard.frame.root)) return;
      // Must come before problemsOf, which counts fieldErrors too: a refusal by the service would
      // otherwise block the next attempt before it is sent.
      Object.assign(wizard, { fieldErrors: [], submitError: null });
      if (problemsOf(wizard).length === 0) await submitCreateTournament(wizard);
      // Opens the format fields if they have errors, since they can only be fixed there.
      if (format.problems?.(wizard).length) wizard.isCustomizing = true;
    },
  },
});

/**
 * The flag disables the button during the request, against creating the tournament twice. It is
 * reset even if createTournament throws, and the error still reaches the caller.
 */
async function submitCreateTournament(wizard: Wizard): Promise<void> {
  wizard.isCreating = true;
  try {
    await createTournament(wizard);
  } finally {
    wizard.isCreating = false;
  }
}

/** A summary of the planned tournament, with the button that creates it. */
export function drawReview(wizard: Wizard): Markup {
  const { isCreating, submitError } = wizard;
  return panel(
    { title: 'Preview Summary', key: 'review', className: 'qlmr-tn-section qlmr-tn-review' },
    html`
      ${facts(factsOf(wizard))}
      ${problemsOf(wizard).map((text) => message({ tone: 'error', text }))}
      ${message(submitError ? { tone: 'error', text: submitError } : null)}
      ${button(isCreating ? 'Creating…' : 'Create Tournament', {
        look: 'primary',
        size: 'lg',
        disabled: isCreating,
        on: reviewEvents.action('builder-submit'),
      })}`,
  );
}

/**
 * Spreading null or false adds no entry, so the shop and fee rows are simply absent when they
 * don't apply. A cap of 0 reads 'None', and a fee of null reads 'Free'.
 */
function factsOf(wizard: Wizard): Record<string, string | number> {
  const { gameType, requireApproval, playerCap, shop } = wizard.plan;
  const fee = plannedFee(wizard);
  return {
    Game: gameTitle(gameType),
    ...formatFacts(wizard),
    Approval: requireApproval ? 'On' : 'Off',
    'Player cap': playerCap || 'None',
    ...(shop && { 'Hosted at': shop.name }),
    ...(wizard.console.host.shop && { 'Entry:': fee === null ? 'Free' : formatCents(fee) }),
  };
}

/**
 * A preset that can't be found falls back to the format's own name.
 */
function formatFacts(wizard: Wizard): Record<string, string> {
  const { format: planned, simpleStructure } = wizard.plan;
  if (!isDiceThrone(wizard)) return { Format: SIMPLE_FORMATS[simpleStructure].name };
  return {
    Format: formatPreset(planned.preset)?.displayName ?? planned.name,
    'Bring / Ban': `${planned.bring} / ${planned.ban}`,
    Rounds: planned.swissRounds === 'auto' ? 'Auto' : String(planned.swissRounds),
    Match: planned.gamesPerMatch === 3 ? 'Bo3' : 'Bo1',
  };
}

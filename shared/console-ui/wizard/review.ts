/*
 * Closes the wizard with a summary of the plan, the problems that stand in its way and the button
 * that creates the tournament. Drawing and submitting use the same check, and creation starts only
 * when it finds nothing. The handler reports through fields of the wizard, which the drawing reads
 * for the button and the message.
 */
import { facts } from '#shared/console-ui/facts';
import { plannedFee } from '#shared/console-ui/paid-entry/entry-fee';
import { formatCents } from '#shared/console-ui/tournament-texts';
import { TABLE } from '#shared/games/catalog';
import { html, type Markup } from '#shared/lib/markup';
import { SIMPLE_FORMATS } from '#shared/tournament/formats/simple-format';
import { button } from '#shared/ui/kit/button';
import { message } from '#shared/ui/kit/notices';
import { panel } from '#shared/ui/kit/panel';
import { pageEvents } from '#shared/ui/page-module/page-events';
import { createTournament } from './create-tournament';
import { problemsOf } from './steps';
import { isDiceThrone, type Wizard } from './wizard';

export const reviewEvents = pageEvents<Wizard>()({
  actions: {
    async 'builder-submit'(_, wizard) {
      // What the last attempt left is cleared before the check, so an old message does not stand
      // beside new ones.
      Object.assign(wizard, { refusals: [], problem: null });
      if (problemsOf(wizard).length > 0) {
        // Whatever has to be mended must be there to be seen.
        wizard.isCustomizing = true;
        return;
      }
      // Set before the wait, so the button can be drawn as disabled during the request. The
      // finally block lowers it even if creating throws, or the button would stay disabled.
      wizard.isCreating = true;
      try {
        await createTournament(wizard);
      } finally {
        wizard.isCreating = false;
      }
    },
  },
});

/** What the tournament is going to be, and the button that creates it. */
export function drawReview(wizard: Wizard): Markup {
  // Two kinds of errors are shown: those found in the plan, worked out again at each draw, and the
  // one problem stored on the wizard.
  const { isCreating, problem } = wizard;
  return panel(
    { title: 'Preview Summary', key: 'review', className: 'qlmr-tn-section qlmr-tn-review' },
    html`
      ${facts(factsOf(wizard))}
      ${problemsOf(wizard).map((text) => message({ tone: 'error', text }))}
      ${message(problem ? { tone: 'error', text: problem } : null)}
      ${button(isCreating ? 'Creating…' : 'Create Tournament', {
        look: 'primary',
        size: 'lg',
        disabled: isCreating,
        on: reviewEvents.action('builder-submit'),
      })}`,
  );
}

/**
 * The shop has a row only if the plan names one, and the entry fee only if the console's host has
 * a shop. A fee of null reads "Free", and a cap of 0 reads "None".
 */
function factsOf(wizard: Wizard): [string, string | number][] {
  const { gameType, requireApproval, playerCap, shop } = wizard.plan;
  const fee = plannedFee(wizard);
  return [
    ['Game', TABLE[gameType].label],
    ...formatFacts(wizard),
    ['Approval', requireApproval ? 'On' : 'Off'],
    ['Player cap', playerCap || 'None'],
    ...(shop ? [['Hosted at', shop.name] satisfies [string, string]] : []),
    ...(wizard.console.host.shop
      ? [['Entry', fee === null ? 'Free' : formatCents(fee)] satisfies [string, string]]
      : []),
  ];
}

/**
 * Games other than Dice Throne have only the name of their format to show. For Dice Throne, a
 * format with bring 3, ban 1, 5 Swiss rounds and 3 games per match gives "3 / 1", "5" and "Bo3";
 * any other number of games reads "Bo1".
 */
function formatFacts(wizard: Wizard): [string, string][] {
  const { format, structure } = wizard.plan;
  if (!isDiceThrone(wizard)) return [['Format', SIMPLE_FORMATS[structure].name]];
  return [
    ['Format', format.name],
    ['Bring / Ban', `${format.bring} / ${format.ban}`],
    ['Rounds', format.swissRounds === 'auto' ? 'Auto' : String(format.swissRounds)],
    ['Match', format.gamesPerMatch === 3 ? 'Bo3' : 'Bo1'],
  ];
}

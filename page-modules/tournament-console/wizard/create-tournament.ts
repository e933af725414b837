/*
 * Turns the wizard's plan into requests. The tournament has to be created first, since the paths
 * of the other requests contain its id, and the shop comes before the fee, which is sent only if
 * the shop was accepted. A refused creation leaves its errors on the wizard. Later refusals become
 * notices instead, because by then the tournament exists.
 */
import { broughtBy } from '#modules/kit/frame/host-api';
import { hostRules } from '#modules/kit/frame/host-rules';
import type { Console } from '#modules/tournament-console/console';
import { shopTournamentPath, tournamentPath } from '#modules/tournament-console/console-links';
import { keepNotice } from '#modules/tournament-console/creation-notices';
import { hostShopRefusal } from '#modules/tournament-console/host-shop';
import { feeRefusal, plannedFee } from '#modules/tournament-console/paid-entry/entry-fee';
import { namedPrizes } from '#modules/tournament-console/ruleset/prize-list';
import { errorText } from '#shared/api/refusal';
import { FieldErrors, NewTournamentAnswer } from '#shared/api/tournament-calls';
import { read } from '#shared/lib/reading';
import { zonedWallToUtc } from '#shared/times/wall-times';
import { viewerTimeZone } from '#shared/times/zones';
import { simpleFormat } from '#shared/tournament/formats/simple-format';
import type { TournamentPlan, Wizard } from './wizard';

const FAILED = 'Could not create tournament';

/** The default name. */
export function usualName({ gameType }: TournamentPlan): string {
  return gameType === 'DICE_THRONE' ? 'Dice Throne Tournament' : 'Tournament';
}

function startOf({ startsDate, startsTime }: TournamentPlan): string | null {
  // A missing time counts as midnight, and the result is read in the viewer's time zone, not the
  // shop's.
  return zonedWallToUtc(`${startsDate}T${startsTime || '00:00'}`, viewerTimeZone());
}

function newTournamentBody(plan: TournamentPlan) {
  const { gameType, format, playerCap, banList } = plan;
  // The list and its text form are made from the same rows, so they can't disagree.
  const prizeList = namedPrizes(plan.prizeRows);
  // A name of only spaces becomes the default, and a cap of 0 is sent as null. The ban list goes
  // along only for Dice Throne, so bans entered before switching to another game are dropped.
  return {
    name: plan.name.trim() || usualName(plan),
    gameType,
    startsAt: startOf(plan),
    playerCap: playerCap || null,
    requireApproval: plan.requireApproval,
    resultConfirmMode: plan.resultConfirmMode,
    lateRegistration: plan.lateRegistration,
    prizeList,
    prizes: hostRules.formatPrizeList(prizeList),
    ...(gameType === 'DICE_THRONE' ? { formatConfig: format, banList } : { formatConfig: otherFormat(plan) }),
  };
}

/**
 * Other games use the simple structure and rules. Of the detailed format they take either the
 * external timer mode or the extra turns, not both.
 */
function otherFormat({ simpleStructure, simpleRules, format: { timerMode, extraTurns } }: TournamentPlan) {
  const format = simpleFormat(simpleStructure, simpleRules);
  return timerMode === 'external' ? { ...format, timerMode } : { ...format, extraTurns };
}

/**
 * Creates the tournament, then sets its shop and its entry fee, and opens it. These requests are completed even if the
 * user leaves the wizard meanwhile.
 */
export async function createTournament(wizard: Wizard): Promise<void> {
  const { console, plan, frame } = wizard;
  const { host } = console;
  // Worked out before the first request, so edits made while waiting for the answer don't affect
  // the fee.
  const cents = plannedFee(wizard);
  const answer = await host.api('POST', '/tournament/tournaments', newTournamentBody(plan));
  const made = broughtBy(answer, NewTournamentAnswer);
  if (!made) {
    const { success, output } = read(FieldErrors, answer.data);
    // Errors for single fields are shown at those fields. Anything else, even a 400 with an empty
    // list, becomes one general message.
    if (answer.status === 400 && success && output.errors.length > 0) wizard.fieldErrors = output.errors;
    else wizard.submitError = errorText(answer.data, FAILED);
    return;
  }
  // Kept before the next requests and before the check for a closed wizard, so leaving early
  // doesn't lose the key.
  if (made.ownerKey) host.keepOwnerKey(made.id, made.ownerKey);
  const isHosted = await setHostShop(console, plan, made.id);
  if (cents !== null) await setEntryFee(console, made.id, cents, isHosted);
  // If the user has left the wizard, the tournament is complete but the view they are in now stays
  // open.
  if (!frame.isOpen) return;
  console.activeTab = host.tabAfterCreate;
  console.switchConsoleView('console', made.id);
}

/**
 * False if no shop was planned as well as if it was refused, but only a refusal leaves a notice.
 */
async function setHostShop(console: Console, { shop }: TournamentPlan, id: string): Promise<boolean> {
  if (!shop) return false;
  const answer = await console.host.api('PUT', `${tournamentPath(id)}/host-shop`, { shopId: shop.id });
  if (!answer.ok) keepNotice('host-shop-refused', { tournamentId: id, text: hostShopRefusal(answer) });
  return answer.ok;
}

async function setEntryFee(console: Console, id: string, cents: number, isHosted: boolean): Promise<void> {
  const { api, shop } = console.host;
  const path = `${shopTournamentPath(shop?.id ?? '', id)}/entry-fee`;
  // Without an accepted host no request is made, and the null leads to the notice that names the
  // shop as the reason.
  const answer = isHosted ? await api('PUT', path, { cents }) : null;
  if (answer?.ok) return;
  const reason = answer ? feeRefusal(answer) : 'the shop could not be set as the host';
  keepNotice('fee-not-set', {
    tournamentId: id,
    text: `Tournament created. The entry fee wasn't set: ${reason}. Set it from the Store Hub.`,
  });
}

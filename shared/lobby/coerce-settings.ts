import type { GameType } from '#shared/games/game-types';
import { numberOr } from '#shared/lib/numbers';
import { recordOf } from '#shared/lib/records';
import type { LobbySettings } from './lobby-settings';
import { fitChoice, fitNumber, type NumberConstraint } from './setting-constraint';
import { defaultStartingHealth } from './start-values';
import { lobbySettingsConstraints } from './tier-rules';
import type { LobbyTierId } from './tiers';
import { defaultTimer, STANDBY_TIMER_DURATION } from './timers';

/** The settings brought within what the match type allows; settings that it has no rule for stay as they are. */
export function coerceLobbySettings(
  tier: LobbyTierId,
  gameType: GameType,
  formatId: string,
  settings: LobbySettings | null,
): LobbySettings {
  const given = recordOf(settings);
  const retiered = { ...given, tier, ranked: tier === 'ranked', format: formatId };
  const constraints = lobbySettingsConstraints(tier, gameType, formatId);
  if (!constraints) return retiered;

  const { deckMode, ...common } = retiered;
  const { selectionMode, diceInputMethod } = constraints;
  return {
    ...common,
    startingHealth: fitNumber(
      constraints.startingHealth,
      given.startingHealth,
      defaultStartingHealth(gameType, formatId),
    ),
    ...coerceTimer(constraints.timer, given, defaultTimer(gameType, formatId, tier)),
    matchLength: fitChoice(constraints.matchLength, given.matchLength),
    ...(selectionMode && { selectionMode: fitChoice(selectionMode, given.selectionMode) }),
    ...(diceInputMethod && { diceInputMethod: fitChoice(diceInputMethod, given.diceInputMethod) }),
    ...(constraints.deckMode && { deckMode: fitChoice(constraints.deckMode, deckMode) }),
  };
}

function coerceTimer(
  constraint: NumberConstraint,
  { timerEnabled, timerDuration }: LobbySettings,
  fallback: number,
): Pick<LobbySettings, 'timerEnabled' | 'timerDuration'> {
  const wanted = timerEnabled === false ? 0 : numberOr(timerDuration, fallback);
  // The bounds of a free timer are those of a running one: it may always be switched off.
  const isOff = constraint.kind === 'free' && wanted === 0;
  const timer = isOff ? 0 : fitNumber(constraint, wanted, fallback);
  if (timer > 0) return { timerEnabled: true, timerDuration: timer };

  const kept = numberOr(timerDuration, 0);
  return { timerEnabled: false, timerDuration: kept > 0 ? kept : STANDBY_TIMER_DURATION };
}

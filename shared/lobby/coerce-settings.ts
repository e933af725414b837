/*
 * Fits lobby settings to a tier, game and format. The tier, the ranked flag and the format are
 * written first; then the constraints of that combination decide which fields are refitted. The
 * timer has its own step because its switch and its duration depend on each other.
 */
import type { GameType } from '#shared/games/game-types';
import { numberOr } from '#shared/lib/numbers';
import { recordOf } from '#shared/lib/records';
import type { LobbySettings } from './lobby-settings';
import { fitChoice, fitNumber, type NumberConstraint } from './setting-constraint';
import { defaultStartingHealth } from './start-values';
import { lobbySettingsConstraints } from './tier-rules';
import type { LobbyTierId } from './tiers';
import { defaultTimer, STANDBY_TIMER_DURATION } from './timers';

/** Replaces values that the match type doesn't allow. Settings without a rule stay as they are. */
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

  // `deckMode` is taken out of the spread so that it comes back only if there is a rule for it.
  // Otherwise a value from a card game would stay in a Dice Throne lobby.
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
  // Reduces switch and duration to one number, with 0 for off. Only an explicit `false` switches
  // off: `{ timerDuration: 90 }` wants 90, and `{}` wants the default.
  const wanted = timerEnabled === false ? 0 : numberOr(timerDuration, fallback);
  // The limits apply only to a running timer; switching it off is always allowed.
  const isOff = constraint.kind === 'free' && wanted === 0;
  // If the constraint isn't free, a wanted 0 is fitted like any other number, which can turn the
  // timer on again.
  const timer = isOff ? 0 : fitNumber(constraint, wanted, fallback);
  if (timer > 0) return { timerEnabled: true, timerDuration: timer };

  // The duration is kept while the timer is off; zero, negative or missing values become the
  // standby duration.
  const kept = numberOr(timerDuration, 0);
  return { timerEnabled: false, timerDuration: kept > 0 ? kept : STANDBY_TIMER_DURATION };
}

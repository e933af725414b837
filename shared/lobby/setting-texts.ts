import type { GamePlayer } from '#shared/api/game-state';
import type { DeckStartKind } from '#shared/cards/deck-rules';
import type { LobbySettings } from './lobby-settings';
import { deckStartSourceText } from './start-values';
import type { SummaryRow } from './summary-row';
import { lobbySettingsConstraints } from './tier-rules';
import { STANDBY_TIMER_DURATION, type TimerUnit } from './timers';

export function timerLabel(value: number, unit: TimerUnit): string {
  if (value === 0) return 'Off';
  return `${value} ${unit === 'sec' ? 's' : 'min'}`;
}

/** The timer's duration; 0 while it is off. */
export function timerValue({ timerEnabled, timerDuration = 0 }: LobbySettings): number {
  return timerEnabled && timerDuration > 0 ? timerDuration : 0;
}

/**
 * The changes that set the timer to this value. When it is turned off, the duration is kept, so that it can be turned
 * on again.
 */
export function timerPatch(
  value: number,
  { timerDuration = 0 }: LobbySettings,
): Pick<LobbySettings, 'timerEnabled' | 'timerDuration'> {
  if (value > 0) return { timerEnabled: true, timerDuration: value };
  return { timerEnabled: false, timerDuration: timerDuration > 0 ? timerDuration : STANDBY_TIMER_DURATION };
}

/** The kind of card in a player's deck that determines the start value, or null. */
export function startFromDeckRule(tier: unknown, gameType: unknown, formatId: unknown): DeckStartKind | null {
  return lobbySettingsConstraints(tier, gameType, formatId)?.startFromDeck ?? null;
}

export function startFromDeckLabel(tier: unknown, gameType: unknown, formatId: unknown): string | null {
  const rule = startFromDeckRule(tier, gameType, formatId);
  return rule && deckStartSourceText(rule);
}

export function withStartFact<Row extends SummaryRow>(facts: readonly Row[], label: string | null): Row[] {
  return facts.map((fact) => (label && fact.key === 'start' ? { ...fact, value: label } : fact));
}

type StartingPlayer = Pick<GamePlayer, 'id' | 'maxHealth' | 'deck'>;

const hasStartValue = ({ maxHealth }: StartingPlayer) => Number.isFinite(maxHealth) && maxHealth >= 1;

export function deckStartText(player: StartingPlayer, rule: DeckStartKind): string | null {
  if (!hasStartValue(player)) return null;
  const value = rule === 'base' ? `${player.maxHealth} HP` : `Life ${player.maxHealth}`;
  return player.deck?.anchorName ? `${player.deck.anchorName} · ${value}` : value;
}

/** For example "You 20 · Opponent 25"; null while a player's value isn't known. */
export function startValuesSummary(
  players: readonly StartingPlayer[],
  myPlayerId: string | null,
): string | null {
  if (players.length === 0 || !players.every(hasStartValue)) return null;
  const opponents = players.filter(({ id }) => id !== myPlayerId);
  const nameOf = (player: StartingPlayer) => {
    if (player.id === myPlayerId) return 'You';
    return players.length > 2 ? `Opponent ${opponents.indexOf(player) + 1}` : 'Opponent';
  };
  return players.map((player) => `${nameOf(player)} ${player.maxHealth}`).join(' · ');
}

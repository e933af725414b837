import type { GamePlayer, HealthChange } from '#shared/api/game-state';
import { isOneOf } from '#shared/lib/records';
import { sumOf } from '#shared/stats/measures';

const HEALTH_EVENT_TYPES = ['damage', 'heal'] as const;

export interface HealthTimelineEvent {
  turn: number;
  /** The player whose health changed. */
  playerId: string;
  type: (typeof HEALTH_EVENT_TYPES)[number];
  amount: number;
  hpAfter: number;
  damageType?: string;
  timestamp: number;
  /** Player id → health after this event. */
  hpSnapshot: ReadonlyMap<string, number>;
}

type Healthy = Pick<GamePlayer, 'id' | 'maxHealth'>;

/** Converts the log into hits and heals with the health of all players after each. Everybody starts at full health. */
export function buildHealthTimeline(
  log: readonly HealthChange[],
  players: readonly Healthy[],
): HealthTimelineEvent[] {
  const health = new Map(players.map(({ id, maxHealth }) => [id, maxHealth]));
  return log.flatMap(({ type, targetId, amount, healthAfter, damageType, turnNumber, timestamp }) => {
    if (!isOneOf(HEALTH_EVENT_TYPES, type)) return [];
    health.set(targetId, healthAfter);
    const event = { turn: turnNumber, playerId: targetId, type, amount, hpAfter: healthAfter, timestamp };
    return [{ ...event, ...(type === 'damage' && { damageType }), hpSnapshot: new Map(health) }];
  });
}

export const eventsOf = (
  events: readonly HealthTimelineEvent[],
  type: HealthTimelineEvent['type'],
  playerId?: string,
) => events.filter((event) => event.type === type && (playerId ?? event.playerId) === event.playerId);

export const amountOf = (events: readonly HealthTimelineEvent[]) => sumOf(events.map(({ amount }) => amount));

/** The number of ultimates with which a player has dealt damage. */
export function ultimatesOf(log: readonly HealthChange[], playerId: string): number {
  return log.filter(
    ({ type, damageType, changedBy }) =>
      type === 'damage' && damageType === 'ultimate' && changedBy === playerId,
  ).length;
}

import type { GameLogEvent } from '#shared/api/game-events';
import { TURN_PHASE_LABELS } from '#shared/dice-throne/turn-phases';
import { ownValue } from '#shared/lib/records';

/** Formats the turn and the phase of an event. Card games have no phases. */
export function turnText({ turnNumber, phase }: Pick<GameLogEvent, 'turnNumber' | 'phase'>): string {
  return [`Turn ${turnNumber}`, ownValue(TURN_PHASE_LABELS, phase) ?? phase].filter(Boolean).join(' • ');
}

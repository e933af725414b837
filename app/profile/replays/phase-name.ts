/*
 * Turns a phase key into its label; an unknown key is returned unchanged.
 */
import { TURN_PHASE_LABELS } from '#shared/dice-throne/turn-phases';
import { ownValue } from '#shared/lib/records';

export const phaseName = (phase: string): string => ownValue(TURN_PHASE_LABELS, phase) ?? phase;

import { COMMON_STATUS_EFFECTS } from '#shared/dice-throne/common-status-effects';
import { DamageType } from '#shared/dice-throne/damage-types';
import { TURN_PHASE_ORDER } from '#shared/dice-throne/turn-phases';
import { ARCHETYPE_KITS } from '../../content/packs/archetype-kits';
import type { Match } from './match';

/** The official names of abilities, status effects, damage types and phases. */
const KNOWN = new Set<string>([
  ...Object.values(ARCHETYPE_KITS).flatMap(({ abilities, ultimate, status }) =>
    [...abilities, ultimate, status].flatMap(({ name, type }) => [name, type]),
  ),
  ...COMMON_STATUS_EFFECTS,
  '',
  ...Object.values(DamageType),
  ...TURN_PHASE_ORDER,
  ...['DMG', 'POW', 'BAM', 'WHAM', 'CRACK', 'BOOM', 'ZAP', 'SLAM', 'POISON'],
  ...['green', 'blue', 'yellow'],
  'Disputed',
]);

/**
 * Reads a name that other players will see. A name that isn't official counts as a chat message, so muted players may
 * not use it.
 */
export function givenName(match: Match, senderId: string, name: string): string {
  const isKnown = KNOWN.has(name) || match.state.players.some(({ displayName }) => displayName === name);
  return isKnown ? name : match.spoken(senderId, name);
}

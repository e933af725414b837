import { COMMON_STATUS_EFFECTS } from '#shared/dice-throne/common-status-effects';
import { DamageType } from '#shared/dice-throne/damage-types';
import { TURN_PHASE_ORDER } from '#shared/dice-throne/turn-phases';
import { ARCHETYPE_KITS } from '../../content/packs/archetype-kits';
import type { Match } from './match';

/** What the game itself calls its abilities, effects, blows and phases. */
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

/** Reads a name that others will see. Players may give their own, which is as good as saying something. */
export function givenName(match: Match, senderId: string, name: string): string {
  const isKnown = KNOWN.has(name) || match.state.players.some(({ displayName }) => displayName === name);
  return isKnown ? name : match.spoken(senderId, name);
}

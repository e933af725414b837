import type { ExtraTurnsRule } from '#shared/api/round-clocks';
import type { PlayableGameType } from '#shared/games/game-types';
import { numberOr } from '#shared/lib/numbers';
import { isRecord, ownValue } from '#shared/lib/records';
import { countText, textOf } from '#shared/lib/texts';
import { clampExtraTurns } from './round-clock';

const EQUAL_TURNS: ExtraTurnsRule = { kind: 'equal_turns' };
const THREE_TURNS: ExtraTurnsRule = { kind: 'turns', n: 3, unit: 'turns' };
const ONE_ROUND: ExtraTurnsRule = { kind: 'turns', n: 1, unit: 'rounds' };

export const EXTRA_TURNS_DEFAULT: Readonly<Record<PlayableGameType, Readonly<ExtraTurnsRule>>> = {
  DICE_THRONE: EQUAL_TURNS,
  MTG: { kind: 'turns', n: 5, unit: 'turns' },
  POKEMON_TCG: THREE_TURNS,
  LORCANA: THREE_TURNS,
  YU_GI_OH: THREE_TURNS,
  ONE_PIECE_TCG: THREE_TURNS,
  RIFTBOUND: THREE_TURNS,
  STAR_WARS_UNLIMITED: ONE_ROUND,
  ALPHA_STRIKE: ONE_ROUND,
  HEAVY_GEAR_BLITZ: ONE_ROUND,
  WARHAMMER_40K: ONE_ROUND,
  STARCRAFT_TMG: ONE_ROUND,
  STARGRAVE: ONE_ROUND,
  STAR_WARS_LEGION: ONE_ROUND,
  KAPOW: ONE_ROUND,
  MARVEL_DICE_MASTERS: ONE_ROUND,
  SUMMONER_WARS_2E: ONE_ROUND,
  SKULK_HOLLOW: ONE_ROUND,
  UNMATCHED: ONE_ROUND,
};

function defaultRuleOf(gameType: unknown): ExtraTurnsRule {
  return ownValue(EXTRA_TURNS_DEFAULT, gameType) ?? THREE_TURNS;
}

/** True if organizers can set the number of extra turns for this game. */
export function usesExtraTurnsNumber(gameType: unknown): boolean {
  return defaultRuleOf(gameType).kind === 'turns';
}

export function extraTurnsRuleFor(gameType: unknown, extraTurns?: unknown): ExtraTurnsRule {
  const rule = defaultRuleOf(gameType);
  return rule.kind === 'turns' ? { ...rule, n: clampExtraTurns(extraTurns) ?? rule.n } : { ...rule };
}

export function extraTurnsDetail(rule: ExtraTurnsRule): string {
  if (!isRecord(rule)) return '';
  if (rule.kind === 'equal_turns') {
    return 'Finish the current turn. If the first player is up, the second player gets 1 more turn.';
  }
  const n = numberOr(rule.n, 0);
  if (n === 0) return 'No extra turns';
  return `Finish in ${countText(n, rule.unit === 'rounds' ? 'extra round' : 'extra turn')}`;
}

/** The text next to a clock at 0. Like `extraTurnsDetail`, but the rule for equal turns also says that time is up. */
export function extraTurnsLabel(rule: ExtraTurnsRule): string {
  return isRecord(rule) && rule.kind === 'equal_turns'
    ? 'TIME — finish the current turn. If the first player is up, the second player gets 1 more turn.'
    : extraTurnsDetail(rule);
}

interface Player {
  id: string;
  name: string;
}

/** Which turns are left in a match with equal turns when time is up. Null if it isn't known whose turn it is. */
export function equalTurnsOutcome(first: Player, second: Player, onTurn: string | null): string | null {
  if (!isRecord(first) || !isRecord(second) || textOf(onTurn) === '') return null;
  if (onTurn === first.id)
    return `${textOf(first.name)} finishes, then ${textOf(second.name)} gets 1 more turn`;
  return onTurn === second.id ? 'Last turn' : null;
}

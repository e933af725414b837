/*
 * Describes the editable fields of a tournament format as two tables, one for choices and one for
 * numbers. An entry works in both directions: `chosen` or `shown` reads the format for drawing,
 * and `changes` gives the partial format to apply when the user picks or enters something.
 * `fitted` then completes the changes of a choice with those it implies for other fields.
 * Game-specific rules and some labels are asked from `hostRules` when they are needed, not when
 * the module loads.
 */
import { hostRules } from '#modules/kit/frame/host-rules';
import type { GameType } from '#shared/games/game-types';
import { clamp } from '#shared/lib/numbers';
import {
  EXTRA_TURNS_MAX,
  EXTRA_TURNS_MIN,
  ROUND_MINUTES_MAX,
  ROUND_MINUTES_MIN,
} from '#shared/tournament/clock/round-clock';
import {
  type FormatConfigV2,
  HERO_RULES,
  type HeroRule,
  PICK_REVEALS,
  SEEDINGS,
  STRUCTURES,
} from '#shared/tournament/formats/format-config';

type FormatChanges = Partial<FormatConfigV2>;

interface FormatChoice {
  label: string;
  /**
   * Gives the `value` of the option that fits the format. It has to be the same text as in
   * `options`, or no option would appear as selected.
   */
  chosen(format: FormatConfigV2): string;
  options: readonly { value: string; label: string; changes: FormatChanges }[];
}

/** A choice whose options are the values of the field itself. */
function oneOf<Field extends keyof FormatConfigV2>(
  field: Field,
  label: string,
  values: readonly FormatConfigV2[Field][],
  changesOf = (value: FormatConfigV2[Field]) => ({ [field]: value }) as FormatChanges,
): FormatChoice {
  return {
    label,
    // Numbers become text here and in the options alike, so a team size of 2 matches the option
    // "2".
    chosen: (format) => String(format[field]),
    options: values.map((value) => ({
      value: String(value),
      // A getter, because hosts install their labels after this module has loaded.
      get label() {
        return hostRules.formatFieldLabel(field, value);
      },
      changes: changesOf(value),
    })),
  };
}

export const FORMAT_CHOICES = {
  // Without a top cut its match type is hidden, so reset it: it would still apply.
  structure: oneOf('structure', 'Structure', STRUCTURES, (structure) =>
    structure.endsWith('_topcut') ? { structure } : { structure, topCutGamesPerMatch: undefined },
  ),
  swissRounds: {
    label: 'Swiss rounds',
    // The field holds either 'auto' or a number, so any number counts as "Manual". Picking
    // "Manual" starts at 4 rounds, which the number field can then change.
    chosen: ({ swissRounds }) => (swissRounds === 'auto' ? 'auto' : 'manual'),
    options: [
      { value: 'auto', label: 'Auto', changes: { swissRounds: 'auto' } },
      { value: 'manual', label: 'Manual', changes: { swissRounds: 4 } },
    ],
  },
  topCut: {
    label: 'Top cut',
    // The kind of cut is read from the member that is set: no object is "None", `{ size: 8 }` is
    // "Size" and `{ percent: 50 }` is "Percent".
    chosen: ({ topCut }) => (topCut ? (topCut.size === undefined ? 'percent' : 'size') : 'none'),
    options: [
      { value: 'none', label: 'None', changes: { topCut: undefined } },
      { value: 'size', label: 'Size', changes: { topCut: { size: 8 } } },
      { value: 'percent', label: 'Percent', changes: { topCut: { percent: 50 } } },
    ],
  },
  seeding: oneOf('seeding', 'Seeding', SEEDINGS),
  teamSize: oneOf('teamSize', 'Team size', [1, 2]),
  heroRule: oneOf('heroRule', 'Hero rule', Object.keys(HERO_RULES) as HeroRule[]),
  pickReveal: oneOf('pickReveal', 'Pick reveal', PICK_REVEALS),
  gamesPerMatch: oneOf('gamesPerMatch', 'Games per match', [1, 3]),
  topCutGamesPerMatch: {
    label: 'Top cut match type',
    // An absent value means the same match type as in Swiss, which is why "Same as Swiss" stores
    // undefined and not the word 'same'.
    chosen: ({ topCutGamesPerMatch = 'same' }) => String(topCutGamesPerMatch),
    options: [
      { value: 'same', label: 'Same as Swiss', changes: { topCutGamesPerMatch: undefined } },
      { value: '1', label: 'Bo1', changes: { topCutGamesPerMatch: 1 } },
      { value: '3', label: 'Bo3', changes: { topCutGamesPerMatch: 3 } },
    ],
  },
  timerMode: {
    label: 'Timer mode',
    // A format without a timer mode counts as using the built-in clock.
    chosen: ({ timerMode = 'builtin' }) => timerMode,
    options: [
      { value: 'builtin', label: 'Built-in clock', changes: { timerMode: 'builtin' } },
      { value: 'external', label: 'External clock', changes: { timerMode: 'external' } },
    ],
  },
} satisfies Record<string, FormatChoice>;
/**
 * `satisfies` checks the table but keeps its literal keys, so this type is the exact list of names
 * and a misspelled field does not compile.
 */
export type FormatChoiceName = keyof typeof FORMAT_CHOICES;

interface FormatNumber {
  label: string;
  min: number;
  max: number;
  /** The current value, or the default if the format has none. */
  shown(format: FormatConfigV2, gameType: GameType): number;
  changes(value: number): FormatChanges;
}

export const FORMAT_NUMBERS = {
  swissRounds: {
    label: 'Rounds',
    min: 1,
    max: 20,
    // 'auto' has no number to show, so 1 takes its place. The editor draws this field only after
    // "Manual" has been chosen.
    shown: ({ swissRounds }) => (swissRounds === 'auto' ? 1 : swissRounds),
    changes: (swissRounds) => ({ swissRounds }),
  },
  topCutSize: {
    label: 'Players in the top cut',
    min: 2,
    max: 64,
    shown: ({ topCut }) => topCut?.size ?? 4,
    // Replaces the whole object, so a percentage can't remain next to the size. The change for the
    // percentage does the same the other way round.
    changes: (size) => ({ topCut: { size } }),
  },
  topCutPercent: {
    label: 'Percent of the players',
    min: 1,
    max: 100,
    shown: ({ topCut }) => topCut?.percent ?? 50,
    changes: (percent) => ({ topCut: { percent } }),
  },
  groupSize: {
    label: 'Group size',
    min: 2,
    max: 16,
    shown: ({ groupSize = 4 }) => groupSize,
    changes: (groupSize) => ({ groupSize }),
  },
  bring: { label: 'Bring', min: 0, max: 8, shown: ({ bring }) => bring, changes: (bring) => ({ bring }) },
  ban: { label: 'Ban', min: 0, max: 8, shown: ({ ban }) => ban, changes: (ban) => ({ ban }) },
  roundMinutes: {
    label: 'Round timer (minutes)',
    min: ROUND_MINUTES_MIN,
    max: ROUND_MINUTES_MAX,
    shown: ({ roundMinutes }) => roundMinutes,
    changes: (roundMinutes) => ({ roundMinutes }),
  },
  extraTurns: {
    label: 'Extra turns at time',
    min: EXTRA_TURNS_MIN,
    max: EXTRA_TURNS_MAX,
    shown({ extraTurns }, gameType) {
      // The number depends on the game as well as on the format, so the host's rule decides. A
      // rule that is not a number of turns is shown as 0.
      const rule = hostRules.extraTurnsRuleFor(gameType, extraTurns);
      return rule.kind === 'turns' ? rule.n : 0;
    },
    changes: (extraTurns) => ({ extraTurns }),
  },
} satisfies Record<string, FormatNumber>;
export type FormatNumberName = keyof typeof FORMAT_NUMBERS;

/**
 * Adds the changes that `given` implies for other fields. Otherwise fields that it hides could keep values that are
 * invalid now.
 */
export function fitted(format: FormatConfigV2, given: FormatChanges): FormatChanges {
  // Copies `given` in both cases, because the lines below write to `changes` and `given` may be an
  // object of the shared option table. For teams the forced fields come last, so they win over
  // what was given.
  const changes: FormatChanges =
    given.teamSize === 2 ? { ...given, structure: 'swiss', heroRule: 'single' } : { ...given };
  // Runs after the team rule above, so a hero rule forced by it is fitted too.
  if (changes.heroRule) {
    const { bring, ban } = HERO_RULES[changes.heroRule];
    changes.bring = clamp(format.bring, bring.min, bring.max);
    // Uses the bring count that was just fitted, so that at least one hero is left after the bans.
    // With a bring of 3, a ban of 5 becomes 2 and a ban of 0 becomes 1.
    changes.ban = ban === 'none' ? 0 : clamp(format.ban, 1, changes.bring - 1);
  }
  // The switch for distinct winners is drawn only for three games, so it could not be turned off
  // by hand after this change.
  if (changes.gamesPerMatch === 1) changes.bo3DistinctWinners = false;
  return changes;
}

import {
  either,
  givenNumber,
  oneOf,
  optional,
  orNull,
  type Read,
  record,
  withDefault,
} from '#shared/lib/reading';
import { DEFAULT_ROUND_MINUTES, TIMER_MODES } from '#shared/tournament/clock/round-clock';

/** The clock of a tournament round, by the service's time. Times are in milliseconds since the epoch. */
export const RoundClock = record({
  mode: oneOf(TIMER_MODES, 'builtin'),
  durationSec: withDefault(givenNumber, DEFAULT_ROUND_MINUTES * 60),
  startedAt: orNull(givenNumber),
  pausedRemainingSec: orNull(givenNumber),
  /** If it is missing, the game's default applies. */
  extraTurns: optional(givenNumber),
});

/** How a match ends when time is called: after equal turns for both players, or after `n` more turns or rounds. */
export const ExtraTurnsRule = either(
  record({ kind: oneOf(['turns']), n: givenNumber, unit: oneOf(['turns', 'rounds'], 'turns') }),
  record({ kind: oneOf(['equal_turns']) }),
);
export type ExtraTurnsRule = Read<typeof ExtraTurnsRule>;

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

/** The clock of a round, by the service's own. Instants are in milliseconds since the epoch. */
export const RoundClock = record({
  mode: oneOf(TIMER_MODES, 'builtin'),
  durationSec: withDefault(givenNumber, DEFAULT_ROUND_MINUTES * 60),
  startedAt: orNull(givenNumber),
  pausedRemainingSec: orNull(givenNumber),
  /** Where it is missing the game decides. */
  extraTurns: optional(givenNumber),
});

/** How a match ends whose time is called: with as many turns for both players, or after some more turns or rounds. */
export const ExtraTurnsRule = either(
  record({ kind: oneOf(['turns']), n: givenNumber, unit: oneOf(['turns', 'rounds'], 'turns') }),
  record({ kind: oneOf(['equal_turns']) }),
);
export type ExtraTurnsRule = Read<typeof ExtraTurnsRule>;

import type { FormatConfigV2 } from '#shared/tournament/formats/format-config';

/** Adapts a format for games without heroes, in which players make no choices in the system. */
export function withoutHeroes(format: FormatConfigV2): FormatConfigV2 {
  return { ...format, heroRule: 'open', bring: 0, ban: 0, bo3DistinctWinners: false };
}

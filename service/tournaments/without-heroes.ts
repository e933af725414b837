import type { FormatConfigV2 } from '#shared/tournament/formats/format-config';

/** The format for other games than Dice Throne, whose players choose nothing in the system. */
export function withoutHeroes(format: FormatConfigV2): FormatConfigV2 {
  return { ...format, heroRule: 'open', bring: 0, ban: 0, bo3DistinctWinners: false };
}

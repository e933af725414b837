import type { Markup } from '#shared/lib/markup';
import type { Content } from '#shared/ui/kit/button';
import { stat } from '#shared/ui/kit/stat';
import { library } from '#shared/ui/page-module/libraries';
import { clockOf, formatClock, runningTime } from './clock';
import type { Desk } from './desk';

/** What players do once their time is up: in place of the clock, and beside it. */
export function timeCalledTexts({ tournament }: Desk): { head: string; detail: string } {
  const { gameType, timer } = tournament;
  const { extraTurnsRuleFor, extraTurnsLabel } = library('roundClock');
  const rule = timer.extraTurnsRule ?? extraTurnsRuleFor?.(gameType, timer.clock.extraTurns);
  const label = (rule && extraTurnsLabel?.(rule)) || timer.extraTurnsLabel;
  return rule?.kind === 'equal_turns' ? { head: label, detail: '' } : { head: 'TIME', detail: label };
}

/** How far a tournament is whose time is kept outside the system. */
export function progressText({ tournament }: Desk): string {
  const { stage, currentRound, formatConfigV2 } = tournament;
  if (stage === 'elimination' && formatConfigV2.structure !== 'single_elim') return 'Top cut';
  return currentRound > 0 ? `Round ${currentRound} in progress` : 'Round not started';
}

export function clockCaption(desk: Desk): Content {
  const { state, remainingSec } = clockOf(desk);
  if (state === 'running') return runningTime();
  if (state === 'paused') return `Paused ${formatClock(remainingSec)}`;
  if (state === 'time') return timeCalledTexts(desk).head;
  return state === 'external' ? progressText(desk) : 'Not started';
}

/** The same for where there is little room. */
export function shortClock(desk: Desk): Content {
  const { state } = clockOf(desk);
  if (state === 'running' || state === 'paused') return clockCaption(desk);
  return state === 'time' ? 'TIME' : 'Timer';
}

const TILE_LABELS = {
  running: 'Round in progress',
  paused: 'Clock paused',
  time: 'Time called',
  external: 'External clock',
};

/** The clock of the round as one of a row of figures; nothing before it is started. */
export function clockTile(desk: Desk): Markup | null {
  const { state } = clockOf(desk);
  if (state === 'idle') return null;
  const { head, detail } = timeCalledTexts(desk);
  return stat({
    value: state === 'time' ? 'TIME' : clockCaption(desk),
    label: TILE_LABELS[state],
    hint: state === 'time' && (detail || head),
    accent: state === 'time' ? 'gold' : 'cyan',
    icon: 'clock',
  });
}

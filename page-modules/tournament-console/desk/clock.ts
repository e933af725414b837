import { library } from '#modules/kit/frame/libraries';
import type { TournamentTimer } from '#shared/api/tournaments';
import { formatTimer } from '#shared/lib/clock-times';
import { html, type Markup } from '#shared/lib/markup';
import { serviceNow } from '#shared/lib/now';
import { clockState as ownClockState, type TimerMode } from '#shared/tournament/clock/round-clock';
import type { Desk } from './desk';

export interface ClockReading {
  state: 'idle' | 'running' | 'paused' | 'time' | 'external';
  remainingSec: number;
  mode: TimerMode;
  durationSec: number;
}

/** The state of the round clock at `now`, in service time. */
export function consoleClockReading({ clock, isOlder }: TournamentTimer, now: number): ClockReading {
  const { mode, durationSec } = clock;
  const { clockState = isOlder ? ownClockState : undefined } = library('roundClock');
  const status = clockState?.(clock, now);
  return { state: 'idle', remainingSec: durationSec, ...status, mode, durationSec };
}

export function clockOf({ tournament }: Desk): ClockReading {
  return consoleClockReading(tournament.timer, serviceNow());
}

/** The placeholder that `showTime` fills with the remaining time every second, without a redraw of the page. */
export function runningTime(): Markup {
  return html`<span data-timer-display data-key="running-time"></span>`;
}

export function showTime(desk: Desk): void {
  const text = formatTimer(clockOf(desk).remainingSec);
  for (const display of desk.frame.root.querySelectorAll('[data-timer-display]')) {
    if (display.textContent !== text) display.textContent = text;
  }
}

/** Once the time is up, more than the digits changes: redraw the page. */
export function countDown(desk: Desk): void {
  if (!desk.frame.root.querySelector('[data-timer-display]')) return;
  if (clockOf(desk).state === 'running') showTime(desk);
  else desk.frame.redraw();
}

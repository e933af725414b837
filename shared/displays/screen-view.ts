import { epochMsOrNull, toEpochMs } from '#shared/lib/dates';
import { listOf } from '#shared/lib/lists';
import { recordOf } from '#shared/lib/records';
import { compareCodeUnits, sortedBy } from '#shared/lib/sorting';
import { resolveEventTimeZone, zonedParts } from '#shared/times/zones';
import { type ScheduleSlot, slotMinutesSinceStart } from './schedule-slot';
import type { ScreenBlockKey, ScreenTakeoverMode } from './screen-choices';

/** Blocks that aren't listed are enabled. */
export type ScreenBlocks = Partial<Record<ScreenBlockKey, { enabled?: boolean; max?: number }>>;

export interface ScreenDesign {
  /** Themes and layouts that this client knows are listed in `SCREEN_THEMES` and `SCREEN_LAYOUTS`. */
  theme: string;
  layout: string;
  blocks: ScreenBlocks;
}

export interface DisplayPreset extends ScreenDesign {
  id: string;
}

/** A time slot with its design. If `presetId` refers to an existing preset, that is shown instead. */
export interface ScheduledDesign extends ScheduleSlot, Pick<ScreenDesign, 'theme' | 'layout'> {
  id: string;
  createdAt: string;
  presetId?: string | null;
}

/** A tournament that is shown instead of the screen's own content. */
export interface ScreenTakeover {
  theme?: string | null;
  mode: ScreenTakeoverMode;
}

export interface ScreenView extends ScreenDesign {
  source: 'takeover' | 'schedule' | 'default';
  takeoverMode: ScreenTakeoverMode | null;
  scheduleId: string | null;
}

export interface ScreenSituation {
  screen: ScreenDesign;
  schedules?: readonly (ScheduledDesign | null)[] | null;
  presets?: readonly (DisplayPreset | null)[] | null;
  takeover?: ScreenTakeover | null;
  now: Date | number;
  /** The time zone of the shop. */
  timezone?: unknown;
}

/** The slot that is running now. If there are several, the one that started last. */
function currentSlot({ schedules, now, timezone }: Partial<ScreenSituation>): ScheduledDesign | null {
  const time = epochMsOrNull(now);
  if (time === null) return null;
  const { weekday, hour, minute } = zonedParts(time, resolveEventTimeZone(timezone));
  const running = listOf(schedules).flatMap((slot) => {
    const since = slotMinutesSinceStart(slot, weekday, hour * 60 + minute);
    return slot && since !== null ? [{ slot, since }] : [];
  });
  const [first] = sortedBy(
    running,
    (a, b) => a.since - b.since,
    (a, b) => toEpochMs(a.slot.createdAt) - toEpochMs(b.slot.createdAt),
    (a, b) => compareCodeUnits(a.slot.id, b.slot.id),
  );
  return first?.slot ?? null;
}

/** What the screen shows now: a tournament, else the design of the current time slot, else its own design. */
export function resolveScreenView(situation: ScreenSituation): ScreenView {
  const known = recordOf(situation);
  const { theme = 'neon', layout = 'A', blocks = {} } = recordOf(known.screen);
  const { takeover } = known;
  if (takeover) {
    return {
      source: 'takeover',
      theme: takeover.theme || theme,
      layout,
      blocks,
      takeoverMode: takeover.mode,
      scheduleId: null,
    };
  }

  const slot = currentSlot(known);
  if (!slot) return { source: 'default', theme, layout, blocks, takeoverMode: null, scheduleId: null };
  const preset = slot.presetId && listOf(known.presets).find((saved) => saved?.id === slot.presetId);
  const design = preset || { ...slot, blocks };
  return {
    source: 'schedule',
    theme: design.theme,
    layout: design.layout,
    blocks: design.blocks,
    takeoverMode: null,
    scheduleId: slot.id,
  };
}

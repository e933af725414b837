import type { StatsWindow } from '#shared/stats/measures';

/** The options of a `SegmentedControl` for the period of statistics. */
export const STATS_WINDOW_OPTIONS: readonly { value: StatsWindow; label: string }[] = [
  { value: '7d', label: '7D' },
  { value: '30d', label: '30D' },
  { value: '90d', label: '90D' },
  { value: 'all', label: 'ALL' },
];

import type { StatsWindow } from '#shared/stats/measures';

/** The options of a `SegmentedControl` whose default is all time. */
export const LONG_WINDOWS: readonly { value: StatsWindow; label: string }[] = [
  { value: 'all', label: 'All Time' },
  { value: '90d', label: '90D' },
  { value: '30d', label: '30D' },
  { value: '7d', label: '7D' },
];

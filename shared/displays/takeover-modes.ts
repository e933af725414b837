import type { ScreenTakeoverMode } from './screen-choices';

/** What a tournament can show on a screen, in the order of the menu. */
export const TAKEOVER_MODES: readonly { value: ScreenTakeoverMode; label: string }[] = [
  { value: 'pairings', label: 'Pairings' },
  { value: 'standings', label: 'Standings' },
  { value: 'bracket', label: 'Bracket' },
  { value: 'break', label: 'Break' },
  { value: 'auto', label: 'Auto' },
];

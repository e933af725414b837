/*
 * Holds the fixed texts and lists from which overlay settings can be displayed: widgets with label
 * and icon name, presets with name and description. The records are typed by the shared enums, so
 * a new widget or preset doesn't compile until it has its entry here.
 */
import { OverlayPreset, OverlayWidget } from '#shared/broadcast/overlay-widgets';

/**
 * Follows the order in which the shared enum declares its members.
 */
export const ALL_OVERLAY_WIDGETS = Object.values(OverlayWidget);

export const OVERLAY_WIDGET_LABELS: Readonly<Record<OverlayWidget, string>> = {
  player_stats: 'Player Stats',
  scoreboard: 'Scoreboard',
  draft_results: 'Draft Results',
  turn_phase: 'Turn Phase',
  player_cameras: 'Player Cameras',
  character_portrait: 'Character Portraits',
  ability_cards: 'Ability Cards',
  timer: 'Match Timer',
  nameplates: 'Nameplates',
};

/** Icon names by widget. Only their first letters are displayed. */
export const OVERLAY_WIDGET_ICONS: Readonly<Record<OverlayWidget, string>> = {
  player_stats: 'bar-chart',
  scoreboard: 'trophy',
  draft_results: 'clipboard',
  turn_phase: 'clock',
  player_cameras: 'video',
  character_portrait: 'user',
  ability_cards: 'cards',
  timer: 'timer',
  nameplates: 'tag',
};

/**
 * Display texts only. Which widgets a preset switches on is decided by `OVERLAY_PRESET_WIDGETS`,
 * so a change there may call for a new description here.
 */
export const OVERLAY_PRESET_INFO: Readonly<Record<OverlayPreset, { name: string; description: string }>> = {
  full_stats: { name: 'Full Stats', description: 'All overlay elements for detailed broadcast' },
  clean_view: { name: 'Clean View', description: 'Minimal — nameplates, phase, timer only' },
  draft_view: { name: 'Draft View', description: 'Draft/ban results with portraits' },
  replay_view: { name: 'Replay View', description: 'Stats + scoreboard for replays' },
  custom: { name: 'Custom', description: 'Your own element selection' },
};

/**
 * Leaves out `custom`, which stands for the player's own selection and has no fixed widgets to
 * offer.
 */
export const BUILTIN_OVERLAY_PRESETS = [
  OverlayPreset.FULL_STATS,
  OverlayPreset.CLEAN_VIEW,
  OverlayPreset.DRAFT_VIEW,
  OverlayPreset.REPLAY_VIEW,
] as const;

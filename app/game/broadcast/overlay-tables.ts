import { OverlayPreset, OverlayWidget } from '#shared/broadcast/overlay-widgets';
import type { IconName } from '#shared/ui/kit/icon';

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

export const OVERLAY_WIDGET_ICONS: Readonly<Record<OverlayWidget, IconName>> = {
  player_stats: 'chart',
  scoreboard: 'trophy',
  draft_results: 'check',
  turn_phase: 'dice',
  player_cameras: 'camera',
  character_portrait: 'mask',
  ability_cards: 'cards',
  timer: 'clock',
  nameplates: 'badge',
};

export const OVERLAY_PRESET_INFO: Readonly<Record<OverlayPreset, { name: string; description: string }>> = {
  full_stats: { name: 'Full Stats', description: 'All overlay elements for detailed broadcast' },
  clean_view: { name: 'Clean View', description: 'Minimal — nameplates, phase, timer only' },
  draft_view: { name: 'Draft View', description: 'Draft/ban results with portraits' },
  replay_view: { name: 'Replay View', description: 'Stats + scoreboard for replays' },
  custom: { name: 'Custom', description: 'Your own element selection' },
};

export const BUILTIN_OVERLAY_PRESETS = [
  OverlayPreset.FULL_STATS,
  OverlayPreset.CLEAN_VIEW,
  OverlayPreset.DRAFT_VIEW,
  OverlayPreset.REPLAY_VIEW,
] as const;

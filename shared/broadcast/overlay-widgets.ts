/** The elements of the broadcast overlay. */
export const OverlayWidget = {
  PLAYER_STATS: 'player_stats',
  SCOREBOARD: 'scoreboard',
  DRAFT_RESULTS: 'draft_results',
  TURN_PHASE: 'turn_phase',
  PLAYER_CAMERAS: 'player_cameras',
  CHARACTER_PORTRAIT: 'character_portrait',
  ABILITY_CARDS: 'ability_cards',
  TIMER: 'timer',
  NAMEPLATES: 'nameplates',
} as const;

/**
 * The type shares its name with the constant and is the union of its values, such as
 * 'player_stats', not of its keys. Without `as const` on the object it would widen to `string`.
 */
export type OverlayWidget = (typeof OverlayWidget)[keyof typeof OverlayWidget];

export const OverlayPreset = {
  FULL_STATS: 'full_stats',
  CLEAN_VIEW: 'clean_view',
  DRAFT_VIEW: 'draft_view',
  REPLAY_VIEW: 'replay_view',
  CUSTOM: 'custom',
} as const;

/**
 * These values are also the keys of `OVERLAY_PRESET_WIDGETS`, so a new preset doesn't compile
 * until it has a widget list there. `OverlayPreset.CLEAN_VIEW`, for example, looks up three
 * widgets.
 */
export type OverlayPreset = (typeof OverlayPreset)[keyof typeof OverlayPreset];

/** The widgets of each preset. "custom" has none, because the user selects them. */
export const OVERLAY_PRESET_WIDGETS: Readonly<Record<OverlayPreset, readonly OverlayWidget[]>> = {
  full_stats: ['player_stats', 'scoreboard', 'turn_phase', 'character_portrait', 'timer', 'nameplates'],
  clean_view: ['nameplates', 'turn_phase', 'timer'],
  draft_view: ['draft_results', 'timer', 'nameplates', 'character_portrait'],
  replay_view: ['player_stats', 'scoreboard', 'turn_phase'],
  custom: [],
};

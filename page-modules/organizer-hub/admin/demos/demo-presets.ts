/*
 * Reads the demo rules and format presets from the host's libraries at every call and keeps no
 * copy. The builder's formats depend on the game, and the names of formats fall back step by step
 * to the bare id.
 */
import { library } from '#modules/kit/frame/libraries';
import type { PlayableGameType } from '#shared/games/game-types';
import { ownValue, recordOf } from '#shared/lib/records';
import type { demoBuilderModule } from '#shared/tournament/page-modules';

type Rules = typeof demoBuilderModule;
export type DemoPreset = Rules['DEMO_BUILDER_PRESETS'][number];
export type DemoSize = Rules['DEMO_SIZES'][number];

/**
 * An empty preset list fails like a missing one, but an empty size list passes.
 */
function isWhole(rules: Partial<Rules>): rules is Rules {
  return (
    Array.isArray(rules.DEMO_SIZES) &&
    Array.isArray(rules.DEMO_BUILDER_PRESETS) &&
    rules.DEMO_BUILDER_PRESETS.length > 0 &&
    typeof rules.defaultDemoName === 'function' &&
    typeof rules.validateDemoBuild === 'function'
  );
}

/** The host's rules for demos, or null if it lacks any of the libraries. */
export function demoRules(): Rules | null {
  const rules = library('tournamentDemoBuilder');
  return library('tournamentFormats').FORMAT_PRESETS_V2 && isWhole(rules) ? rules : null;
}

const presetOf = (id: string) => ownValue(recordOf(library('tournamentFormats').FORMAT_PRESETS_V2), id);

export const isTeamPreset = (id: string) => {
  const preset = presetOf(id);
  // For an id that the host has no preset for, only "teams_2v2" counts as a team format.
  return preset ? preset.config?.teamSize === 2 : id === 'teams_2v2';
};
export function presetDisplayName(id: string): string {
  const preset: { displayName?: string; name?: string; config?: { name?: string } } | undefined =
    presetOf(id);
  return preset?.displayName || preset?.name || preset?.config?.name || id || 'Custom';
}
/**
 * Without rules the list is empty. Games other than Dice Throne lose the team formats.
 */
export const demoPresetsForGame = (game: PlayableGameType): readonly DemoPreset[] =>
  (demoRules()?.DEMO_BUILDER_PRESETS ?? []).filter((id) => game === 'DICE_THRONE' || !isTeamPreset(id));

/*
 * Looks up demo presets by their ids and narrows the builder's list to those that suit a game.
 */
import type { PlayableGameType } from '#shared/games/game-types';
import { hasHeroes } from '#shared/games/has-heroes';
import { ownValue } from '#shared/lib/records';
import { FORMAT_PRESETS_V2 } from '#shared/tournament/formats/format-presets';
import { DEMO_BUILDER_PRESETS } from '#shared/tournament/setup/demo-tournaments';

export type DemoPreset = (typeof DEMO_BUILDER_PRESETS)[number];

export const isTeamPreset = (id: string) => ownValue(FORMAT_PRESETS_V2, id)?.config.teamSize === 2;
export const presetDisplayName = (id: string) =>
  ownValue(FORMAT_PRESETS_V2, id)?.displayName ?? (id || 'Custom');
/**
 * Games without heroes lose the presets with a team size of 2. An id that has no format does not
 * count as a team preset and stays.
 */
export const demoPresetsForGame = (game: PlayableGameType): readonly DemoPreset[] =>
  DEMO_BUILDER_PRESETS.filter((id) => hasHeroes(game) || !isTeamPreset(id));

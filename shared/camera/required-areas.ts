/*
 * Holds the checklist of table areas for each game and decides whether a list of confirmed ids
 * covers it. The table is the single source: the lookup takes a game's list from it, and the check
 * goes through that same list. Both functions accept unknown values, so callers can pass unchecked
 * input and get an empty list or false instead of an exception. Only ids take part in the
 * comparison, while labels and hints are texts for people.
 */
import type { GameType } from '#shared/games/game-types';
import { isOneOf, ownValue } from '#shared/lib/records';

/** A part of the table that the camera must show before a webcam match can start. */
export interface RequiredCameraArea {
  /**
   * Unique within a game but not across games: "deck" occurs in several lists. A confirmation
   * therefore only has a meaning together with its game. If two areas of one game shared an id, a
   * single entry would confirm both, and after a rename, lists with the old id no longer count as
   * complete.
   */
  id: string;
  /**
   * Can be reworded freely, because confirmations are matched by id.
   */
  label: string;
  /** One sentence that explains what must be visible. */
  hint: string;
}

/**
 * Keeps each area in the table to one short call. All three parameters are strings, so the
 * compiler can't notice a swapped label and hint.
 */
function area(id: string, label: string, hint: string): RequiredCameraArea {
  return { id, label, hint };
}

/** In the order of the checklist. Games without webcam matches have no areas. */
export const REQUIRED_CAMERA_AREAS: Readonly<Record<GameType, readonly RequiredCameraArea[]>> = {
  DICE_THRONE: [
    area('dice_tray', 'Dice tray / roll area', 'The surface where you roll your dice must be in frame.'),
    area(
      'hero_board',
      'Hero board',
      'Your hero board, including its health and combat point tracks, must be visible.',
    ),
    area('deck', 'Deck', 'Your draw deck must be in frame.'),
    area('discard', 'Discard', 'Your discard pile must be in frame.'),
    area('status_effects', 'Your status effects', 'Status tokens on your own board must be visible.'),
    area(
      'opponent_status_effects',
      "Opponent's status effects (on your board)",
      'Status tokens your opponent has placed on your board must be visible.',
    ),
  ],
  MTG: [
    area('battlefield', 'Battlefield (cards in play)', 'Every permanent you control must be visible.'),
    area('library', 'Library', 'Your library must be in frame.'),
    area('graveyard', 'Graveyard', 'Your graveyard must be in frame.'),
    area('counters_dice', 'Counters & dice', 'Life, loyalty and other counters or dice must be readable.'),
    area('tokens', 'Tokens / placed pieces', 'Tokens and any other placed pieces must be visible.'),
  ],
  POKEMON_TCG: [
    area('active', 'Active', 'Your Active Pokémon and its attached cards must be visible.'),
    area('bench', 'Bench', 'Your whole Bench must be visible.'),
    area('prizes', 'Prizes', 'Your Prize cards must be in frame.'),
    area('deck', 'Deck', 'Your deck must be in frame.'),
    area('discard', 'Discard', 'Your discard pile must be in frame.'),
    area('counters', 'Counters', 'Damage counters and Special Condition markers must be readable.'),
  ],
  LORCANA: [
    area('play_area', 'Play area', 'All characters, items and locations you have in play must be visible.'),
    area('inkwell', 'Inkwell', 'Your inkwell must be in frame.'),
    area('deck', 'Deck', 'Your deck must be in frame.'),
    area('discard', 'Discard', 'Your discard pile must be in frame.'),
    area('lore_counter', 'Lore counter', 'Your lore total must be readable.'),
  ],
  YU_GI_OH: [
    area('spell_monster_zones', 'Monster/Spell zones', 'Your Monster and Spell/Trap zones must be visible.'),
    area('field_zone', 'Field Zone', 'Your Field Spell zone must be visible.'),
    area('deck', 'Deck', 'Your Main Deck must be in frame.'),
    area('graveyard', 'Graveyard', 'Your Graveyard must be in frame.'),
    area('banished', 'Banished', 'Your banished cards must be in frame.'),
    area('extra_deck', 'Extra Deck', 'Your Extra Deck must be in frame.'),
    area('lp_counter', 'LP counter', 'Your Life Points total must be readable.'),
  ],
  ONE_PIECE_TCG: [
    area('leader', 'Leader', 'Your Leader card must be visible.'),
    area('characters', 'Characters', 'All Characters in your Character area must be visible.'),
    area('don_area', 'DON!! area', 'Your DON!! cards, active and rested, must be visible.'),
    area('life', 'Life', 'Your Life cards must be in frame.'),
    area('deck', 'Deck', 'Your deck must be in frame.'),
    area('trash', 'Trash', 'Your trash must be in frame.'),
  ],
  STAR_WARS_UNLIMITED: [
    area('base', 'Base', 'Your base and its damage must be visible.'),
    area('ground_arena', 'Ground arena', 'Your units in the ground arena must be visible.'),
    area('space_arena', 'Space arena', 'Your units in the space arena must be visible.'),
    area('resources', 'Resources', 'Your resource cards must be in frame.'),
    area('deck', 'Deck', 'Your deck must be in frame.'),
    area('discard', 'Discard', 'Your discard pile must be in frame.'),
  ],
  RIFTBOUND: [
    area('battlefields', 'Battlefields', 'The battlefields and the units on them must be visible.'),
    area('base', 'Base', 'Your base area and the units in it must be visible.'),
    area('runes', 'Runes', 'Your runes, ready and exhausted, must be visible.'),
    area('deck', 'Deck', 'Your main deck must be in frame.'),
    area('trash', 'Trash', 'Your trash must be in frame.'),
    area('score', 'Score', 'Your score tracker must be readable.'),
  ],
  ALPHA_STRIKE: [],
  HEAVY_GEAR_BLITZ: [],
  WARHAMMER_40K: [],
  STARCRAFT_TMG: [],
  STARGRAVE: [],
  STAR_WARS_LEGION: [],
  KAPOW: [],
  MARVEL_DICE_MASTERS: [],
  SUMMONER_WARS_2E: [],
  SKULK_HOLLOW: [],
  UNMATCHED: [],
  OTHER: [],
};

/**
 * An unknown game and a game with an empty list give the same result, so a caller can't tell them
 * apart by it. The key can be any value: a plain index with "toString" would reach the function
 * inherited from `Object.prototype` instead of a list.
 */
export function requiredAreasFor(gameType: unknown): readonly RequiredCameraArea[] {
  return ownValue(REQUIRED_CAMERA_AREAS, gameType) ?? [];
}

/** False for games without required areas, because there is nothing to confirm. */
export function allRequiredAreasConfirmed(gameType: unknown, confirmedIds: unknown): boolean {
  const areas = requiredAreasFor(gameType);
  // The length has to be checked, because `every` is true for an empty list and would confirm a
  // game like KAPOW with any array. The loop runs over the required areas and not over the
  // confirmed ids, so unknown entries, duplicates and order don't matter. DICE_THRONE has six
  // areas: its six ids plus "sofa" pass, five of them don't.
  return (
    areas.length > 0 && Array.isArray(confirmedIds) && areas.every(({ id }) => isOneOf(confirmedIds, id))
  );
}

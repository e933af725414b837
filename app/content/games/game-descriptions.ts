import type { GameType } from '#shared/games/game-types';

/** The description of each game for its tile in the arena. */
export const GAME_DESCRIPTIONS: Readonly<Record<GameType, string>> = {
  DICE_THRONE:
    'The original Dice Throne experience — 44 characters across multiple seasons. Roll dice, activate abilities, and dethrone your opponents.',
  MTG: 'Cast spells onto a shared stack your opponent can respond to, then attack to burn their life total to zero.',
  POKEMON_TCG:
    'Evolve and attack with your Pokémon to knock out your opponent’s, claiming prize cards until all six are gone.',
  LORCANA:
    'Ink cards face-down to fund your hand, then quest with characters to race to your lore goal — no eliminations.',
  YU_GI_OH:
    'Set traps and spells face-down to ambush your opponent’s plays, then attack to drain their Life Points to zero.',
  ONE_PIECE_TCG:
    'Spend Don!! to play characters and attack your opponent’s Leader, chipping through their Life cards for the finishing hit.',
  STAR_WARS_UNLIMITED:
    'Alternate actions while holding initiative, attacking units or the enemy base directly to bring their base HP to zero.',
  RIFTBOUND:
    'Channel Runes to power your Champion and Units, then hold or conquer Battlefields to race to the Victory Score.',
  ALPHA_STRIKE:
    'Fast-play BattleTech: command mechs and vehicles on the tabletop, tracking each unit on a single card.',
  HEAVY_GEAR_BLITZ: 'Lead Gears and support units in tabletop skirmishes on the world of Terra Nova.',
  WARHAMMER_40K:
    'Field armies of miniatures across a battlefield, shooting and charging to score Victory Points.',
  STARCRAFT_TMG: 'Command Terran, Zerg and Protoss forces in tabletop miniatures battles.',
  STARGRAVE:
    'Lead a small crew of adventurers through a hostile sci-fi world, hunting for treasure and glory.',
  STAR_WARS_LEGION: 'Command squads, vehicles and heroes in tabletop battles across the Star Wars galaxy.',
  KAPOW: 'Track your Kapow! games at the table.',
  MARVEL_DICE_MASTERS: 'Track your Dice Masters games at the table.',
  SUMMONER_WARS_2E: 'Track your Summoner Wars games at the table.',
  SKULK_HOLLOW: 'Track your Skulk Hollow games at the table.',
  UNMATCHED: 'Track your Unmatched games at the table.',
  OTHER: 'A custom tournament that is not one of the listed games.',
};

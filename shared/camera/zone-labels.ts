/*
 * Builds the default name of a new zone from a fixed label for its type and the number of zones
 * that already have this type.
 */
import type { ZoneType } from './zone-types';

/**
 * The `Record` over `ZoneType` makes the compiler demand a label for every type. Labels aren't
 * unique, "Hand" belongs to several games, so a label can't be turned back into a type.
 */
const ZONE_LABELS: Readonly<Record<ZoneType, string>> = {
  dice: 'Dice Tray',
  dice_lock_in: 'Dice Lock-In',
  status: 'Status Effects',
  companion: 'Companions',
  health: 'HP Tracker',
  cp: 'CP Tracker',
  board: 'Character Board',
  items: 'Character Items',
  cards: 'Card Scanner',
  pokemon_active: 'Active Pokemon',
  pokemon_bench: 'Pokemon Bench',
  pokemon_prizes: 'Prize Cards',
  pokemon_deck: 'Pokemon Deck',
  pokemon_discard: 'Discard Pile',
  mtg_battlefield: 'Battlefield',
  mtg_hand: 'Hand',
  mtg_library: 'Library',
  mtg_graveyard: 'Graveyard',
  mtg_exile: 'Exile',
  lorcana_play: 'Play Area',
  lorcana_inkwell: 'Inkwell',
  lorcana_hand: 'Hand',
  lorcana_deck: 'Deck',
  lorcana_discard: 'Discard',
  yugioh_field: 'Field',
  yugioh_hand: 'Hand',
  yugioh_deck: 'Deck',
  yugioh_graveyard: 'Graveyard',
  yugioh_banished: 'Banished',
  yugioh_extra_deck: 'Extra Deck',
  onepiece_leader: 'Leader Zone',
  onepiece_character: 'Character Area',
  onepiece_don: 'DON!! Area',
  onepiece_hand: 'Hand',
  onepiece_deck: 'Deck',
  onepiece_trash: 'Trash',
  swu_ground: 'Ground Arena',
  swu_space: 'Space Arena',
  swu_hand: 'Hand',
  swu_deck: 'Deck',
  swu_discard: 'Discard',
  swu_resource: 'Resources',
};

/** The default name of a new zone: "Dice Tray", then "Dice Tray 2". */
export function zoneLabel(type: ZoneType, zones: readonly { type: string }[]): string {
  // Compares types, not labels: an `mtg_hand` zone doesn't affect the number of a new
  // `lorcana_hand` zone.
  const count = zones.filter((zone) => zone.type === type).length;
  // The new zone counts itself: with two dice zones present, the next is "Dice Tray 3".
  return count === 0 ? ZONE_LABELS[type] : `${ZONE_LABELS[type]} ${count + 1}`;
}

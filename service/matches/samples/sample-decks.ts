/*
 * Supplies invented decks for the sample matches of card games. `samplePlay` takes the list of its
 * game and draws a deck from it for each seat. The record type demands an entry for every
 * `DeckGame`, and the tuple type at least one deck in it, so a newly added card game doesn't
 * compile until it has decks here.
 */
import type { DeckGame } from '#shared/cards/deck-rules';
import type { PlayedDeck } from '../played-match';

/**
 * Collects the arguments after the name into the identity: `deck('Mill at Midnight', 'U', 'B')`
 * gets `['U', 'B']`, and a deck with one key still gets a list.
 */
const deck = (name: string, ...identity: string[]): PlayedDeck => ({ name, identity });

/** The decks that sample players use in each card game, strongest first. */
export const SAMPLE_DECKS: Readonly<Record<DeckGame, readonly [PlayedDeck, ...PlayedDeck[]]>> = {
  MTG: [
    deck('Lanternlight Lifegain', 'W', 'G'),
    deck('Mill at Midnight', 'U', 'B'),
    deck('Goblins, Probably', 'R'),
    deck('Slow Tide', 'W', 'U'),
    deck('Bonfire Night', 'B', 'R'),
    deck('Hedge Maze', 'U', 'G'),
  ],
  POKEMON_TCG: [
    deck('Rain Dance Again', 'Water'),
    deck('Porchlight', 'Lightning', 'Metal'),
    deck('Campfire Stories', 'Fire'),
    deck('Moss and Stone', 'Grass', 'Fighting'),
  ],
  LORCANA: [
    deck('Songs Before Supper', 'Amber', 'Steel'),
    deck('Borrowed Books', 'Amethyst', 'Sapphire'),
    deck('Quick Hands', 'Emerald', 'Ruby'),
    deck('Long Walk Home', 'Ruby', 'Sapphire'),
  ],
  YU_GI_OH: [
    deck('Paper Lanterns', 'LIGHT'),
    deck('Cellar Door', 'DARK'),
    deck('Fishpond', 'WATER'),
    deck('Rockery', 'EARTH'),
  ],
  ONE_PIECE_TCG: [
    deck('Early Landfall', 'Red', 'Green'),
    deck('Long Anchor', 'Blue'),
    deck('Second Wind', 'Purple', 'Yellow'),
    deck('Ballast', 'Black'),
  ],
  STAR_WARS_UNLIMITED: [
    deck('Smugglers Only', 'Cunning', 'Villainy'),
    deck('Hold the Harbour', 'Vigilance', 'Heroism'),
    deck('First to the Gate', 'Aggression', 'Villainy'),
    deck('Chain of Hands', 'Command', 'Heroism'),
  ],
  RIFTBOUND: [
    deck('Hot Kettle', 'Fury', 'Chaos'),
    deck('Still Water', 'Calm', 'Mind'),
    deck('Ledger', 'Order'),
  ],
};

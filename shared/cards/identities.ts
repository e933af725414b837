/*
 * Maps the identities of a deck, such as a Magic colour or a Lorcana ink, to a colour and a
 * readable name. Both functions look up the game first and then the identity. An unknown identity
 * has no colour, but its label falls back to the text that was passed in, so a legend can still
 * show it.
 */
import { ownValue } from '#shared/lib/records';

/**
 * The template type makes the compiler insist on the leading "#", but not on the six digits after
 * it.
 */
type IdentityColors = Readonly<Record<string, `#${string}`>>;

/** The colour of each identity, by its name in the card data. Legends use this order. */
export const CARD_COLOR_IDENTITIES = {
  MTG: { W: '#F8E7B9', U: '#3D8FD6', B: '#9C8FA8', R: '#E0443A', G: '#2FA35A' },
  POKEMON_TCG: {
    Grass: '#4CAF50',
    Fire: '#F4511E',
    Water: '#2196F3',
    Lightning: '#FBC02D',
    Psychic: '#AB47BC',
    Fighting: '#B5652B',
    Darkness: '#4A5568',
    Metal: '#9AA5B1',
    Dragon: '#B8963E',
    Fairy: '#EC6FA9',
  },
  LORCANA: {
    Amber: '#F4B223',
    Amethyst: '#8E4FB5',
    Emerald: '#2E9E5B',
    Ruby: '#D3273E',
    Sapphire: '#2A7FC9',
    Steel: '#8C99A6',
  },
  ONE_PIECE_TCG: {
    Red: '#D9342B',
    Green: '#2E9E5B',
    Blue: '#2F7FD1',
    Purple: '#8B4FB8',
    Black: '#4B5058',
    Yellow: '#F2C230',
  },
  STAR_WARS_UNLIMITED: {
    Vigilance: '#3F7FD0',
    Command: '#3A9D54',
    Aggression: '#D13B36',
    Cunning: '#E8B62C',
    Heroism: '#E9E4D4',
    Villainy: '#8A8A96',
  },
  RIFTBOUND: {
    Fury: '#D63E35',
    Calm: '#3FA66B',
    Mind: '#3B82CF',
    Body: '#E07B2C',
    Chaos: '#8A52BD',
    Order: '#E3BC3A',
  },
  YU_GI_OH: {
    LIGHT: '#F2DE8A',
    DARK: '#7B4F9E',
    EARTH: '#A0713F',
    WATER: '#3391D1',
    FIRE: '#DE4B2B',
    WIND: '#45A668',
    DIVINE: '#C9A227',
  },
} satisfies Record<string, IdentityColors>;

const MAGIC_COLOR_NAMES = { W: 'White', U: 'Blue', B: 'Black', R: 'Red', G: 'Green' };

export function identityColor(gameType: unknown, identity: unknown): string | null {
  // An unknown game gives undefined here, which skips the second lookup and ends as null. The type
  // argument allows a lookup by any name, not just by the keys in the table.
  const colors = ownValue<IdentityColors>(CARD_COLOR_IDENTITIES, gameType);
  return (colors && ownValue(colors, identity)) ?? null;
}

export function identityLabel(gameType: unknown, identity: string): string {
  if (gameType === 'MTG') return ownValue(MAGIC_COLOR_NAMES, identity) ?? identity;
  // The card data has these names in capitals, so "LIGHT" becomes "Light".
  if (gameType === 'YU_GI_OH') return identity.slice(0, 1) + identity.slice(1).toLowerCase();
  return identity;
}

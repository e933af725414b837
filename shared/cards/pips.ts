import { ownValue } from '#shared/lib/records';

interface PipColors {
  color: string;
  /** Colour of the letter. */
  ink: string;
}

/** A coloured disc with a letter, drawn in place of a symbol of the game. */
export interface EnergyPip extends PipColors {
  name: string;
  letter: string;
  /** False if the game has no such symbol. */
  known: boolean;
}

type EnergyType = Omit<EnergyPip, 'known'>;

export const ENERGY_TYPES: Readonly<Record<string, EnergyType>> = {
  Grass: { name: 'Grass', letter: 'G', color: '#43A047', ink: '#06210A' },
  Fire: { name: 'Fire', letter: 'R', color: '#E4572E', ink: '#2A0A02' },
  Water: { name: 'Water', letter: 'W', color: '#1E88E5', ink: '#FFFFFF' },
  Lightning: { name: 'Lightning', letter: 'L', color: '#FBC02D', ink: '#2B2000' },
  Psychic: { name: 'Psychic', letter: 'P', color: '#AB47BC', ink: '#FFFFFF' },
  Fighting: { name: 'Fighting', letter: 'F', color: '#A1572B', ink: '#FFFFFF' },
  Darkness: { name: 'Darkness', letter: 'D', color: '#455A64', ink: '#FFFFFF' },
  Metal: { name: 'Metal', letter: 'M', color: '#90A4AE', ink: '#10181C' },
  Dragon: { name: 'Dragon', letter: 'N', color: '#D4A017', ink: '#2B2000' },
  Fairy: { name: 'Fairy', letter: 'Y', color: '#EC7FB6', ink: '#2E0A1C' },
  Colorless: { name: 'Colorless', letter: 'C', color: '#E0E0E0', ink: '#14161A' },
};

/** Letter → name of the energy. */
export const ENERGY_LETTERS: Readonly<Record<string, string>> = Object.fromEntries(
  Object.values(ENERGY_TYPES).map(({ letter, name }) => [letter, name]),
);

export const UNKNOWN_ENERGY: PipColors = { color: '#6B7280', ink: '#FFFFFF' };
export const ENERGY_NAME_MAX = 24;

/** Finds an energy by its letter or name, ignoring case. */
export function energyType(symbol: string): EnergyType | null {
  const text = symbol.trim();
  const capitalised = text.slice(0, 1).toUpperCase() + text.slice(1).toLowerCase();
  return ownValue(ENERGY_TYPES, ownValue(ENERGY_LETTERS, capitalised) ?? capitalised) ?? null;
}

export function energyPip(symbol: string): EnergyPip {
  const type = energyType(symbol);
  if (type) return { ...type, known: true };
  const name = symbol.slice(0, ENERGY_NAME_MAX);
  // Spread the string, because a character may consist of two code units.
  const [letter = ''] = [...name];
  return { name, letter: letter.toUpperCase(), ...UNKNOWN_ENERGY, known: false };
}

export const MANA_COLORS: Readonly<Record<string, PipColors>> = {
  W: { color: '#EDE7C8', ink: '#2B2614' },
  U: { color: '#2F7FD8', ink: '#FFFFFF' },
  B: { color: '#4B4256', ink: '#FFFFFF' },
  R: { color: '#D8472F', ink: '#FFFFFF' },
  G: { color: '#2F9150', ink: '#FFFFFF' },
  C: { color: '#B9BDC4', ink: '#14161A' },
  S: { color: '#9ED8EA', ink: '#10262E' },
};

export const GENERIC_MANA: PipColors = { color: '#8A929B', ink: '#10141A' };

/** An amount, a variable, a colour, or a choice of two of them. */
export const MANA_SYMBOL_PATTERN =
  /^(?:[0-9]{1,2}|[XYZ]|[WUBRGCS]|(?:[WUBRG2]\/[WUBRG](?:\/P)?|[WUBRG]\/P))$/;

export function manaPip(symbol: string): EnergyPip | null {
  if (!MANA_SYMBOL_PATTERN.test(symbol)) return null;
  const letter = symbol.length > 2 ? symbol.slice(0, 1) : symbol;
  return { name: symbol, letter, ...(ownValue(MANA_COLORS, symbol) ?? GENERIC_MANA), known: true };
}

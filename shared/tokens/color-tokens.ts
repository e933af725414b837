/** A colour of the client, with its names in CSS. */
export interface ColorToken {
  /** The colour in the dark theme: "#" and six upper-case digits, or "rgba(r, g, b, a)". */
  value: string;
  /** Omitted if the light theme uses the same colour. */
  light?: string;
  /** Names of the properties with separate channels: "qv-bg" makes `--qv-bg-rgb`. */
  tw: readonly string[];
  /** Names of the CSS custom properties. */
  css: readonly string[];
  /** For designers; not used by any code. */
  note?: string;
}

/** Only needed for tokens whose CSS names differ from their key. */
type TokenColor = Pick<ColorToken, 'value'> & Partial<ColorToken>;

const FRAME = {
  bg: { value: '#0D1424', light: '#F5F7FB' },
  surface: { value: '#172338', light: '#FFFFFF' },
  surface2: { value: '#202E47', light: '#E9EFF6', tw: ['qv-surface-hover'] },
  input: { value: '#101A2C', light: '#F0F4F9' },
  border: { value: '#3A5078', light: '#D5DEE8' },
  borderHi: { value: 'rgba(102, 227, 241, 0.45)', light: 'rgba(0, 106, 120, 0.45)', tw: ['qv-border-hover'] },
} satisfies Record<string, TokenColor>;

/** Cards that are drawn as text because they have no image. */
const TEXT_CARDS = {
  cardPaper: { value: '#FFFFFF' },
  cardInk: { value: '#161B26' },
  cardInkDim: { value: '#566072' },
  cardRule: { value: '#C9D1DC' },
  cardChip: { value: '#EEF2F7' },
} satisfies Record<string, TokenColor>;

/** Page sections that are light in both themes. */
const LIGHT_SECTIONS = {
  sectionLight: { value: '#F3F6FB' },
  sectionLightInk: { value: '#15203A' },
  sectionLightInkDim: { value: '#4C5A73' },
  sectionLightAccent: { value: '#A51D74' },
  sectionLightRule: { value: '#CBD5E3' },
} satisfies Record<string, TokenColor>;

const ACCENTS = {
  cyan: {
    value: '#1FEAFF',
    light: '#006A78',
    tw: ['qv-cyan', 'qv-purple', 'qv-text-accent'],
    css: ['--cyan', '--purple'],
    note: 'Purple is an old name of this colour, not a hue of its own.',
  },
  cyanDim: { value: '#66B9C6', light: '#2F6670' },
  magenta: { value: '#FF4FC1', light: '#A51D74' },
  green: { value: '#2FEF98', light: '#0B6B3F' },
  greenDim: { value: '#5FBF92', light: '#3A6651' },
  gold: { value: '#FFD233', light: '#7A5600', tw: ['qv-gold', 'qv-yellow'], css: ['--gold', '--yellow'] },
  orange: { value: '#FF7A2E', light: '#9C4500' },
  red: { value: '#FF6B7A', light: '#B3202F' },
  coral: { value: '#FF9A85', light: '#A33B25' },
  chrome: { value: '#C9D4E0', light: '#4B5B70' },
} satisfies Record<string, TokenColor>;

const TEXT = {
  blueLink: { value: '#85B8FF', light: '#1D57B0' },
  text: { value: '#F6F8FC', light: '#182335' },
  textDim: { value: '#B9C6D9', light: '#43536B', tw: ['qv-text-secondary'], css: ['--text-dim', '--dim'] },
  muted: { value: '#94A4BC', light: '#5A6A81' },
} satisfies Record<string, TokenColor>;

const PARCHMENT = {
  parchment: { value: '#F4E9D0' },
  parchmentInk: { value: '#2E2212' },
  parchmentDim: { value: '#64523A' },
  parchmentLink: { value: '#1F4F8F' },
  parchmentFill: { value: 'rgba(0, 0, 0, 0.05)' },
  parchmentGold: { value: '#7A5200' },
  parchmentOrange: { value: '#94400B' },
  parchmentMagenta: { value: '#9A1B66' },
  parchmentGreen: { value: '#2C6128' },
  parchmentRed: { value: '#A3221D' },
  parchmentTierD: { value: '#545D69' },
} satisfies Record<string, TokenColor>;

const HERO_SETS = {
  setMarvel: { value: '#F87171', light: '#B32318' },
  setXMen: { value: '#C084FC', light: '#6A3FC4' },
  setOutcasts: { value: '#4ADE80', light: '#3C6A10' },
  setSantaKrampus: { value: '#34D399', light: '#0B6A4B' },
  setStandalone: { value: '#FBBF24', light: '#874F00' },
  setVanguard: { value: '#2DD4BF', light: '#0A6770' },
} satisfies Record<string, TokenColor>;

/** Medium brightness, because the same colour must be visible on dark and light surfaces. */
const GAME_BRANDS = {
  gameDiceThrone: { value: '#FF5A1F' },
  gameMtg: { value: '#B97339' },
  gamePokemon: { value: '#B78802' },
  gameLorcana: { value: '#9163D5' },
  gameYugioh: { value: '#B94DB8' },
  gameOnePiece: { value: '#E23532' },
  gameStarWars: { value: '#168DD9' },
  gameRiftbound: { value: '#069E98' },
  gameAlphaStrike: { value: '#78914B' },
  gameHeavyGear: { value: '#9D6546' },
  gameWarhammer40k: { value: '#386BE2' },
  gameStarcraft: { value: '#089BBF' },
  gameStargrave: { value: '#7F77B2' },
  gameStarWarsLegion: { value: '#618699' },
  gameKapow: { value: '#E8477C' },
  gameDiceMasters: { value: '#C33D59' },
  gameSummonerWars: { value: '#6D61EB' },
  gameSkulkHollow: { value: '#349E54' },
  gameUnmatched: { value: '#AD6689' },
  gameOther: { value: '#94A3B8' },
} satisfies Record<string, TokenColor>;

const COLORS = {
  ...FRAME,
  ...TEXT_CARDS,
  ...LIGHT_SECTIONS,
  ...ACCENTS,
  ...TEXT,
  ...PARCHMENT,
  ...HERO_SETS,
  ...GAME_BRANDS,
};

export type ColorTokenName = keyof typeof COLORS;

/** Converts "gameWarhammer40k" to "game-warhammer-40k". */
function hyphenated(name: string): string {
  return name.replace(/[A-Z]|\d+/g, (start) => `-${start.toLowerCase()}`);
}

function named(name: string, color: TokenColor): ColorToken {
  return { tw: [`qv-${hyphenated(name)}`], css: [`--${hyphenated(name)}`], ...color };
}

export const COLOR_TOKENS = Object.fromEntries(
  Object.entries(COLORS).map(([name, color]) => [name, named(name, color)]),
) as Readonly<Record<ColorTokenName, ColorToken>>;

/*
 * Measures the contrast of colour tokens in both themes and checks their CSS names. `colorIn`
 * picks a token's colour for a theme, `luminance` turns it into a brightness from 0 to 1, and
 * `contrast` compares two of these. Text needs a higher ratio than game brands.
 */
import { expect, test } from 'vitest';
import { TABLE } from '#shared/games/catalog';
import { COLOR_TOKENS, type ColorToken, type ColorTokenName } from './color-tokens';

type Theme = 'value' | 'light';

function colorIn(theme: Theme, name: ColorTokenName): string {
  const token: ColorToken = COLOR_TOKENS[name];
  return token[theme] ?? token.value;
}

/**
 * Relative luminance as WCAG defines it. The colour must be "#" and six digits: an rgba value
 * would give NaN.
 */
function luminance(hex: string): number {
  const [red = 0, green = 0, blue = 0] = [1, 3, 5].map((start) => {
    const channel = Number.parseInt(hex.slice(start, start + 2), 16) / 255;
    return channel <= 0.04045 ? channel / 12.92 : ((channel + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}

function contrast(a: string, b: string): number {
  // Sorting makes the order of the arguments irrelevant. White and black give 1.05 / 0.05 = 21,
  // equal colours 1.
  const [dark = 0, light = 0] = [luminance(a), luminance(b)].sort((x, y) => x - y);
  return (light + 0.05) / (dark + 0.05);
}

const FRAME: ColorTokenName[] = ['bg', 'surface', 'surface2', 'input'];

/**
 * Each text is measured on each ground of its row, so the first row stands for 16 pairs.
 */
const READABLE: [texts: ColorTokenName[], grounds: ColorTokenName[]][] = [
  [['text', 'textDim', 'muted', 'blueLink'], FRAME],
  [['cyan', 'cyanDim', 'magenta', 'green', 'greenDim'], FRAME],
  [['gold', 'orange', 'red', 'coral', 'chrome'], FRAME],
  [['setMarvel', 'setXMen', 'setOutcasts', 'setSantaKrampus', 'setStandalone', 'setVanguard'], FRAME],
  [
    ['cardInk', 'cardInkDim'],
    ['cardPaper', 'cardChip'],
  ],
  [['sectionLightInk', 'sectionLightInkDim', 'sectionLightAccent'], ['sectionLight']],
  [['parchmentInk', 'parchmentDim', 'parchmentLink', 'parchmentTierD'], ['parchment']],
  [['parchmentGold', 'parchmentOrange', 'parchmentMagenta', 'parchmentGreen', 'parchmentRed'], ['parchment']],
];

test.each(['value', 'light'] as const)('text has enough contrast on its background: %s', (theme) => {
  const tooFaint = READABLE.flatMap(([texts, grounds]) =>
    texts.flatMap((text) =>
      grounds
        .filter((ground) => contrast(colorIn(theme, text), colorIn(theme, ground)) < 4.5)
        .map((ground) => `${text} on ${ground}`),
    ),
  );
  expect(tooFaint).toEqual([]);
});

test('every game has a brand colour with enough contrast in both themes', () => {
  const tokenOf = new Map(
    Object.values(COLOR_TOKENS).flatMap((t) => t.css.map((name) => [`var(${name})`, t])),
  );
  for (const [game, { brandVar }] of Object.entries(TABLE)) {
    // A variable that belongs to no token becomes "", which the pattern below rejects before any
    // contrast is measured.
    const brand = tokenOf.get(brandVar)?.value ?? '';
    expect(brand, game).toMatch(/^#[\dA-F]{6}$/);
    if (game === 'OTHER') continue; // Grey on purpose.
    expect(contrast(brand, COLOR_TOKENS.surface.value), game).toBeGreaterThan(3);
    expect(contrast(brand, colorIn('light', 'surface')), game).toBeGreaterThan(3);
  }
});

// A capital or a run of digits starts a new part of the name. Lists set in a token replace the
// derived ones separately: `surface2` sets `tw` but keeps the derived "--surface-2".
test.each<[ColorTokenName, string[], string[]]>([
  ['setXMen', ['qv-set-x-men'], ['--set-x-men']],
  ['gameWarhammer40k', ['qv-game-warhammer-40k'], ['--game-warhammer-40k']],
  ['surface2', ['qv-surface-hover'], ['--surface-2']],
  ['borderHi', ['qv-border-hover'], ['--border-hi']],
  ['textDim', ['qv-text-secondary'], ['--text-dim', '--dim']],
])('the CSS names of %s', (name, tw, css) => {
  expect(COLOR_TOKENS[name]).toMatchObject({ tw, css });
});

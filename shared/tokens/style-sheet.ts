import { COLOR_TOKENS, type ColorToken } from './color-tokens';

/** The channels as "13 20 36", so that CSS can add an opacity: `rgb(var(--qv-bg-rgb) / 40%)`. */
function channels(color: string): string {
  const parts = color.startsWith('#')
    ? color.match(/[\dA-F]{2}/g)?.map((digits) => Number.parseInt(digits, 16))
    : color.match(/\d+/g)?.slice(0, 3);
  return (parts ?? []).join(' ');
}

function declarations({ css, tw }: ColorToken, color: string): string[] {
  return [
    ...css.map((property) => `${property}: ${color};`),
    ...tw.map((utility) => `--${utility}-rgb: ${channels(color)};`),
  ];
}

/** Repeated for each `data-theme` region: inherited values would use the colours of the outer theme. */
const ACCENTS = [
  '--p-arena: var(--orange);',
  '--p-library: var(--cyan);',
  '--p-colosseum: var(--magenta);',
  '--p-community: var(--chrome);',
  '--grad-primary: linear-gradient(135deg, #A51D74, #9C4500);',
];

function rule(selector: string, lines: readonly string[]): string {
  return `${selector} {\n${lines.map((line) => `  ${line}\n`).join('')}}\n`;
}

/**
 * The colours as CSS custom properties. The dark theme is the default; `data-theme` sets it for the page or a part of
 * it.
 */
export function colorStyleSheet(): string {
  const tokens = Object.values(COLOR_TOKENS);
  const dark = tokens.flatMap((token) => declarations(token, token.value));
  const light = tokens.flatMap((token) => (token.light ? declarations(token, token.light) : []));
  return [
    rule(':root, [data-theme="dark"]', dark),
    rule('[data-theme="light"]', light),
    rule(':root, [data-theme]', ACCENTS),
  ].join('\n');
}

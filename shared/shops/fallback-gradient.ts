import { textOf } from '#shared/lib/texts';
import { COLOR_TOKENS, type ColorTokenName } from '#shared/tokens/color-tokens';

export const FALLBACK_GRADIENT_PAIRS = [
  ['magenta', 'orange'],
  ['cyan', 'magenta'],
  ['orange', 'gold'],
  ['cyan', 'green'],
  ['gold', 'magenta'],
  ['green', 'cyan'],
  ['magenta', 'cyan'],
  ['orange', 'magenta'],
] as const satisfies readonly (readonly [ColorTokenName, ColorTokenName])[];

/** 32-bit FNV-1a hash of the UTF-16 code units. */
function hashOf(text: string): number {
  let hash = 2166136261;
  for (let index = 0; index < text.length; index += 1) {
    hash = Math.imul(hash ^ text.charCodeAt(index), 16777619);
  }
  return hash >>> 0;
}

function colorOf(name: ColorTokenName): string {
  return COLOR_TOKENS[name].value.toUpperCase();
}

/** A CSS gradient that replaces a missing picture. The same text always gets the same colours. */
export function fallbackGradient(text: unknown): string {
  const [from, to] =
    FALLBACK_GRADIENT_PAIRS[hashOf(textOf(text)) % FALLBACK_GRADIENT_PAIRS.length] ??
    FALLBACK_GRADIENT_PAIRS[0];
  return `linear-gradient(135deg, ${colorOf(from)} 0%, ${colorOf(to)} 55%, ${colorOf('bg')} 100%)`;
}

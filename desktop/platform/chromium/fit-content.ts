import type { Size } from '../platform';

interface Limits {
  least?: Size | undefined;
  /** The screen's work area less the window's frame. */
  most?: Size | undefined;
}

/** The size nearest to the wanted one. Where the limits contradict each other, the least size holds. */
export function fitContent(wanted: Size, { least, most }: Limits): Size {
  const nearest = (side: keyof Size) =>
    Math.max(least?.[side] ?? 0, Math.min(most?.[side] ?? Infinity, wanted[side]));
  return { width: nearest('width'), height: nearest('height') };
}

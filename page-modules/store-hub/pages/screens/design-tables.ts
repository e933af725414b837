import { library } from '#modules/kit/frame/libraries';
import { DISPLAY_LAYOUTS, type DisplayLayout } from '#shared/displays/draw/display-layouts';
import { SCREEN_BLOCK_KEYS, SCREEN_THEMES, type ScreenBlockKey } from '#shared/displays/screen-choices';
import { listOf } from '#shared/lib/lists';

/** The available designs: those of the installed `storeDisplays` library, which a host may have replaced. */

interface ScreenTheme {
  id: string;
  name: string;
  vibe?: string;
}

function given<Row>(rows: readonly Row[] | undefined, usual: readonly Row[]): readonly Row[] {
  const known = listOf(rows);
  return known.length > 0 ? known : usual;
}

export function screenThemes(): readonly ScreenTheme[] {
  return given<ScreenTheme>(library('storeDisplays').THEMES, SCREEN_THEMES);
}

const allLayouts = () => given(library('storeDisplays').LAYOUTS, DISPLAY_LAYOUTS);

export function layoutsOf(theme: string): DisplayLayout[] {
  return allLayouts().filter((row) => row.theme === theme);
}

export function findLayout(theme: string, layout: string): DisplayLayout | undefined {
  return layoutsOf(theme).find((row) => row.layout === layout);
}

/** The layout to draw. Unknown ones are drawn as the first of all layouts. */
export function layoutDrawn(theme: string, layout: string): DisplayLayout {
  return findLayout(theme, layout) ?? (allLayouts()[0] as DisplayLayout);
}

export function blockKeys(): readonly ScreenBlockKey[] {
  return given(library('storeDisplays').BLOCK_KEYS, SCREEN_BLOCK_KEYS);
}

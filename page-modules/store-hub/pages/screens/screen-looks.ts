import type { DisplayModel } from '#shared/api/display-model';
import { AREA_KEYS } from '#shared/displays/draw/display-layouts';
import type { ScreenBlockKey } from '#shared/displays/screen-choices';
import type { ScreenBlocks, ScreenDesign } from '#shared/displays/screen-view';
import { blockKeys, findLayout, screenThemes } from './design-tables';

/** Names of the designs, and the blocks that they have. */

export function themeName(theme: string): string {
  return screenThemes().find(({ id }) => id === theme)?.name ?? theme;
}

/** "Neon Arcade · Layout A" */
export function lookLabel({ theme, layout }: { theme: string; layout: string }): string {
  return `${themeName(theme)} · Layout ${layout}`;
}

export interface LayoutBlock {
  key: ScreenBlockKey;
  /** Whether the block is a list whose length can be limited. */
  hasMax: boolean;
}

/**
 * The blocks in the areas of a layout. Empty for layouts that are drawn as a whole. For an unknown layout all blocks
 * are returned, since it could have any of them.
 */
export function layoutBlocks(theme: string, layout: string): LayoutBlock[] {
  const areas = findLayout(theme, layout)?.areas;
  if (!areas) return blockKeys().map((key) => ({ key, hasMax: false }));
  return AREA_KEYS.flatMap((area) => {
    const [key, options] = areas[area] ?? [];
    return key ? [{ key, hasMax: options?.max !== undefined }] : [];
  });
}

/** Returns the block settings with one block changed. */
export function withBlock(
  blocks: ScreenBlocks | undefined,
  key: ScreenBlockKey,
  change: NonNullable<ScreenBlocks[ScreenBlockKey]>,
): ScreenBlocks {
  return { ...blocks, [key]: { ...blocks?.[key], ...change } };
}

/** The content that staff switch most often, with the function that counts it. */
export const WHAT_PLAYS_ROWS = [
  { key: 'event_list', label: 'Events', listOf: (model) => model.events },
  { key: 'announcement_feed', label: 'News & messages', listOf: (model) => model.announcements },
  { key: 'ad_playlist', label: 'Ad slides', listOf: (model) => model.ads?.items },
  { key: 'new_releases', label: 'New releases', listOf: (model) => model.releases },
  { key: 'store_hours', label: 'Store hours', listOf: () => undefined },
] as const satisfies readonly {
  key: ScreenBlockKey;
  label: string;
  listOf(model: DisplayModel): readonly unknown[] | undefined;
}[];

export type ContentKey = (typeof WHAT_PLAYS_ROWS)[number]['key'];

export interface Content {
  key: ContentKey;
  label: string;
  isOn: boolean;
  /** Whether the layout has an area for it. */
  isUsed: boolean;
  /** Null if unknown, or if the content can't be counted. */
  count: number | null;
}

export function contentOf(
  { theme, layout, blocks }: ScreenDesign,
  model: DisplayModel | undefined,
): Content[] {
  const used = layoutBlocks(theme, layout).map(({ key }) => key);
  return WHAT_PLAYS_ROWS.map(({ key, label, listOf }) => ({
    key,
    label,
    isOn: blocks[key]?.enabled !== false,
    isUsed: used.includes(key),
    count: (model && listOf(model)?.length) ?? null,
  }));
}

import type { DisplayModel } from '#shared/api/display-model';
import type { ScreenRecord } from '#shared/api/screens';
import {
  AREA_KEYS,
  displayLayoutOf,
  showsBlock,
  switchableBlocks,
} from '#shared/displays/draw/display-layouts';
import {
  SCREEN_THEMES,
  type ScreenBlockKey,
  type ScreenLayoutLetter,
  type ScreenThemeId,
} from '#shared/displays/screen-choices';
import type { ScreenBlocks } from '#shared/displays/screen-view';

/** What the designs of screens are called, and what they have room for. */

function themeName(theme: ScreenThemeId): string {
  return SCREEN_THEMES.find(({ id }) => id === theme)?.name ?? theme;
}

/** "Neon Arcade · Layout A" */
export function lookLabel({ theme, layout }: { theme: ScreenThemeId; layout: ScreenLayoutLetter }): string {
  return `${themeName(theme)} · Layout ${layout}`;
}

export interface LayoutBlock {
  key: ScreenBlockKey;
  /** Whether it shows a list, which can be told to be shorter. */
  hasMax: boolean;
}

/** The blocks that a layout has a place for. Those that are drawn as a whole have none. */
export function layoutBlocks(theme: ScreenThemeId, layout: ScreenLayoutLetter): LayoutBlock[] {
  const { areas } = displayLayoutOf(theme, layout);
  return AREA_KEYS.flatMap((area) => {
    const [key, options] = areas[area] ?? [];
    return key ? [{ key, hasMax: options?.max !== undefined }] : [];
  });
}

/** The blocks of a screen after one of them was changed. */
export function withBlock(
  blocks: ScreenBlocks | undefined,
  key: ScreenBlockKey,
  change: NonNullable<ScreenBlocks[ScreenBlockKey]>,
): ScreenBlocks {
  return { ...blocks, [key]: { ...blocks?.[key], ...change } };
}

/** What staff switches on and off most often, with how much there is of it. */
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
  /** Whether the screen's layout has a place for it. */
  isUsed: boolean;
  /** It belongs to the layout, and can't be switched off. */
  isFixed: boolean;
  /** Null as long as nobody knows, and for what isn't counted. */
  count: number | null;
}

export function contentOf(screen: ScreenRecord, model: DisplayModel | undefined): Content[] {
  const switchable = switchableBlocks(screen);
  return WHAT_PLAYS_ROWS.map(({ key, label, listOf }) => {
    const list = model && listOf(model);
    const isFixed = showsBlock(screen, key) && !switchable.includes(key);
    return {
      key,
      label,
      isOn: isFixed || screen.blocks[key]?.enabled !== false,
      isUsed: isFixed || switchable.includes(key),
      isFixed,
      count: list ? list.length : null,
    };
  });
}

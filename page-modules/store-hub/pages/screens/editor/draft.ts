import type { ScreenRecord } from '#shared/api/screens';
import { SCREEN_BLOCK_KEYS } from '#shared/displays/screen-choices';

/** The settings that can be edited and previewed before they are published to the TV. */
export type ScreenDraft = Pick<
  ScreenRecord,
  'name' | 'orientation' | 'textSize' | 'theme' | 'layout' | 'blocks' | 'playlistId' | 'takeoverAllowed'
>;

export function draftFromScreen(screen: ScreenRecord): ScreenDraft {
  const { name, orientation, textSize, theme, layout, blocks, playlistId, takeoverAllowed } = screen;
  return { name, orientation, textSize, theme, layout, blocks, playlistId, takeoverAllowed };
}

/** Equal for drafts that look the same on a TV: blocks without a setting are on by default. */
function draftSignature({ blocks, ...rest }: ScreenDraft): string {
  const told = SCREEN_BLOCK_KEYS.map((key) => [blocks[key]?.enabled !== false, blocks[key]?.max ?? 0]);
  return JSON.stringify([rest, told]);
}

export function isSameDraft(a: ScreenDraft, b: ScreenDraft): boolean {
  return draftSignature(a) === draftSignature(b);
}

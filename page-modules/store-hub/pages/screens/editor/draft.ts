import type { ScreenRecord } from '#shared/api/screens';
import { SCREEN_BLOCK_KEYS } from '#shared/displays/screen-choices';

/** What is tried out in the editor before a TV shows it. */
export type ScreenDraft = Pick<
  ScreenRecord,
  'name' | 'orientation' | 'textSize' | 'theme' | 'layout' | 'blocks' | 'playlistId' | 'takeoverAllowed'
>;

export function draftFromScreen(screen: ScreenRecord): ScreenDraft {
  const { name, orientation, textSize, theme, layout, blocks, playlistId, takeoverAllowed } = screen;
  return { name, orientation, textSize, theme, layout, blocks, playlistId, takeoverAllowed };
}

/** The same for all drafts that make a TV look the same: a block that nothing is said about is on. */
function draftSignature({ blocks, ...rest }: ScreenDraft): string {
  const told = SCREEN_BLOCK_KEYS.map((key) => [blocks[key]?.enabled !== false, blocks[key]?.max ?? 0]);
  return JSON.stringify([rest, told]);
}

export function isSameDraft(a: ScreenDraft, b: ScreenDraft): boolean {
  return draftSignature(a) === draftSignature(b);
}

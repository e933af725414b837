import type { ScreenChanges, ScreenRecord } from '#shared/api/screens';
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

/** Only what was changed here: others of the staff may have changed the rest since it was loaded. */
export function changesOf(draft: ScreenDraft, published: ScreenDraft): Partial<ScreenChanges> {
  const changed = Object.entries(draft).filter(
    ([key, value]) => JSON.stringify(value) !== JSON.stringify(published[key as keyof ScreenDraft]),
  );
  const changes: Partial<ScreenChanges> = Object.fromEntries(changed);
  return changes.name === undefined ? changes : { ...changes, name: changes.name.trim() };
}

/** The draft after a part of its history was published: what was changed meanwhile stays changed. */
export function afterPublishing(draft: ScreenDraft, sent: ScreenDraft, published: ScreenDraft): ScreenDraft {
  const isUntouched = (key: keyof ScreenDraft) => JSON.stringify(draft[key]) === JSON.stringify(sent[key]);
  const touched = Object.entries(draft).filter(([key]) => !isUntouched(key as keyof ScreenDraft));
  return { ...published, ...Object.fromEntries(touched) };
}

import type { ScreenChanges, ScreenRecord } from '#shared/api/screens';
import { SCREEN_BLOCK_KEYS } from '#shared/displays/screen-choices';

/** What is tried out in the editor before a TV shows it. */
export type Draft = Pick<
  ScreenRecord,
  'name' | 'orientation' | 'textSize' | 'theme' | 'layout' | 'blocks' | 'playlistId' | 'takeoverAllowed'
>;

export function draftOf(screen: ScreenRecord): Draft {
  const { name, orientation, textSize, theme, layout, blocks, playlistId, takeoverAllowed } = screen;
  return { name, orientation, textSize, theme, layout, blocks, playlistId, takeoverAllowed };
}

/** The same for all drafts that make a TV look the same: a block that nothing is said about is on. */
function signatureOf({ blocks, ...rest }: Draft): string {
  const told = SCREEN_BLOCK_KEYS.map((key) => [blocks[key]?.enabled !== false, blocks[key]?.max ?? 0]);
  return JSON.stringify([rest, told]);
}

export function isSameDraft(a: Draft, b: Draft): boolean {
  return signatureOf(a) === signatureOf(b);
}

/** Only what was changed here: others of the staff may have changed the rest since it was loaded. */
export function changesOf(draft: Draft, published: Draft): Partial<ScreenChanges> {
  const changed = Object.entries(draft).filter(
    ([key, value]) => JSON.stringify(value) !== JSON.stringify(published[key as keyof Draft]),
  );
  const changes: Partial<ScreenChanges> = Object.fromEntries(changed);
  return changes.name === undefined ? changes : { ...changes, name: changes.name.trim() };
}

/** The draft after a part of its history was published: what was changed meanwhile stays changed. */
export function afterPublishing(draft: Draft, sent: Draft, published: Draft): Draft {
  const isUntouched = (key: keyof Draft) => JSON.stringify(draft[key]) === JSON.stringify(sent[key]);
  const touched = Object.entries(draft).filter(([key]) => !isUntouched(key as keyof Draft));
  return { ...published, ...Object.fromEntries(touched) };
}

/*
 * Lays a draft over what a TV shows now, for the preview. It returns a new model and leaves the
 * given one untouched, so the same model can be reused for the next version of the draft.
 */
import type { DisplayModel } from '#shared/api/display-model';
import type { PostDraft } from './composer';
import { normalizeMessage } from './message-text';

/** What a TV would show with the draft. */
export function injectDraft(model: DisplayModel, draft: PostDraft): DisplayModel {
  const [title, body] = [draft.title.trim(), draft.body.trim()];
  if (draft.type === 'message') {
    const { text } = normalizeMessage(draft.message);
    return { ...model, message: { text: text ?? 'Your message', expiresAt: null } };
  }
  // Types other than message and news add nothing; they get a plain copy.
  if (draft.type !== 'news') return { ...model };
  if (draft.isRelease) {
    const release = { name: title || 'Your release', date: draft.releaseDate };
    return { ...model, releases: [release, ...model.releases] };
  }
  const announcement = { title: title || 'Your announcement', body, pinned: false };
  // The draft stands first, ahead of what is already shown, with a sample title while its own is
  // blank.
  return { ...model, announcements: [announcement, ...model.announcements] };
}

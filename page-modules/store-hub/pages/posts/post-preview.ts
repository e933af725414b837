/*
 * Computes what a TV would show if the draft were posted, without sending anything. `injectDraft`
 * returns a changed copy of the display model, and `postRules` offers the same logic for drafts of
 * another shape.
 */
import type { DisplayModel } from '#shared/api/display-model';
import { listOf } from '#shared/lib/lists';
import { recordOf, type UnknownRecord } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import type { PostDraft } from './composer';
import { expiryFor, normalizeMessage } from './message-text';

type ShownDraft = Pick<PostDraft, 'type' | 'title' | 'body' | 'isRelease' | 'releaseDate' | 'message'>;

/** Adds the draft to the content of a TV. */
export function injectDraft(model: DisplayModel, draft: ShownDraft): DisplayModel {
  const [title, body] = [draft.title.trim(), draft.body.trim()];
  if (draft.type === 'message') {
    // A message that is empty or too long has no `value`, so 141 characters preview as "Your
    // message".
    const { value } = normalizeMessage(draft.message);
    return { ...model, message: { text: value ?? 'Your message', expiresAt: null } };
  }
  if (draft.type !== 'news') return { ...model };
  if (draft.isRelease) {
    const release = { name: title || 'Your release', date: draft.releaseDate };
    // The draft goes first, before existing releases, and the given model stays unchanged.
    return { ...model, releases: [release, ...listOf(model.releases)] };
  }
  const announcement = { title: title || 'Your announcement', body, pinned: false };
  return { ...model, announcements: [announcement, ...listOf(model.announcements)] };
}

/** Published for other surfaces, whose drafts have separate fields for each type. */
export const postRules = {
  normalizeMessage,
  expiryFor,
  // Flattens the nested draft, in which missing parts read as empty text and so get the
  // placeholders above. The result differs slightly: messages carry only their text, and the
  // drafted release gains an `imageUrl` of null.
  injectDraft(model: DisplayModel, type: PostDraft['type'], draft?: UnknownRecord | null) {
    const news = recordOf(draft?.news);
    const shown = injectDraft(model, {
      type,
      title: textOf(news.title),
      body: textOf(news.body),
      isRelease: Boolean(news.release),
      releaseDate: textOf(news.relDate),
      message: textOf(recordOf(draft?.msg).text),
    });
    if (type === 'message') return { ...shown, message: { text: shown.message?.text } };
    if (type !== 'news' || !news.release) return shown;
    const [release, ...others] = listOf(shown.releases);
    return { ...shown, releases: [{ ...release, imageUrl: null }, ...others] };
  },
};

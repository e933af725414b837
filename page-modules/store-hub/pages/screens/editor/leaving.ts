import { askToLeave } from '#modules/kit/frame/ask-before-leaving';
import type { StoreVisit } from '#modules/store-hub/store-page';
import type { StoreHubParams } from '#shared/links/store-hub-routes';
import { currentEditor, dropEditor, followEditor, isDirty } from './editor';

const QUESTION = 'Leave without publishing? Your changes to this screen will be lost.';

/** Returns the question to ask before unpublished changes are lost, or null if there are none. */
export function questionBeforeLeaving(visit: StoreVisit): string | null {
  const editor = currentEditor(visit);
  return editor && isDirty(editor) ? QUESTION : null;
}

/** Closes the editor, after a confirmation if there are unpublished changes. */
export function closeEditor(visit: StoreVisit, next: StoreHubParams): void {
  const leave = () => {
    if (!visit.alive()) return;
    const id = currentEditor(visit)?.screen.id;
    dropEditor(visit);
    visit.nav.setParams(next);
    // Focus the "Edit" button of the screen in the list.
    const from = `[data-action="edit"][data-sid="${CSS.escape(id ?? '')}"]`;
    visit.frame.root.querySelector<HTMLElement>(from)?.focus();
  };
  if (!askToLeave(visit, questionBeforeLeaving(visit), leave)) leave();
}

/**
 * Called when the URL changes, e.g. by the browser's Back. Restores the old parameters until the user has confirmed to
 * lose unpublished changes.
 */
export function followParams(visit: StoreVisit): void {
  const editor = currentEditor(visit);
  const wanted = visit.params;
  if (editor && wanted.id !== editor.screen.id && questionBeforeLeaving(visit)) {
    visit.nav.setParams({ id: editor.screen.id, step: editor.step });
    closeEditor(visit, wanted);
    return;
  }
  followEditor(visit);
  visit.frame.redraw();
}

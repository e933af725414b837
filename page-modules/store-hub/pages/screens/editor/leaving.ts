import { askToLeave } from '#modules/kit/frame/ask-before-leaving';
import type { StoreVisit } from '#modules/store-hub/store-page';
import type { StoreHubParams } from '#shared/links/store-hub-routes';
import { currentEditor, dropEditor, followEditor, isDirty } from './editor';

const QUESTION = 'Leave without publishing? Your changes to this screen will be lost.';

/** What is asked before the editor is left; null when nothing would be lost. */
export function questionBeforeLeaving(visit: StoreVisit): string | null {
  const editor = currentEditor(visit);
  return editor && isDirty(editor) ? QUESTION : null;
}

/** Goes on to another part of the page, unless something unpublished is to stay. */
export function closeEditor(visit: StoreVisit, next: StoreHubParams): void {
  const leave = () => {
    if (!visit.alive()) return;
    const id = currentEditor(visit)?.screen.id;
    dropEditor(visit);
    visit.nav.setParams(next);
    // Back in the list, where they came from.
    const from = `[data-action="edit"][data-sid="${CSS.escape(id ?? '')}"]`;
    visit.frame.root.querySelector<HTMLElement>(from)?.focus();
  };
  if (!askToLeave(visit, questionBeforeLeaving(visit), leave)) leave();
}

/** The address was changed, as by going back. It is taken back until it's clear that nothing unpublished is to stay. */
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

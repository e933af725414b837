/** By the elements that modules were opened in: their handles are for their hosts, and hold no more than was agreed on. */
const questions = new WeakMap<Element, () => string | null>();

/** Lets pages of ours that embed a module ask before they end it. `unsaved` answers the question, or null. */
export function tellUnsaved(root: Element, unsaved: () => string | null): void {
  questions.set(root, unsaved);
}

/** What to ask before the module in an element is ended, or null when nothing unsaved would be lost. */
export function unsavedIn(root: Element): string | null {
  return questions.get(root)?.() ?? null;
}

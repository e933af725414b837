/**
 * Element of a module → its `unsaved` function. It isn't on the module's handle, because that is a fixed interface for
 * hosts.
 */
const questions = new WeakMap<Element, () => string | null>();

/**
 * Registers the question to ask before the module in `root` is closed. `unsaved` returns null if nothing would be lost.
 */
export function tellUnsaved(root: Element, unsaved: () => string | null): void {
  questions.set(root, unsaved);
}

/** The question to ask before the module in `root` is closed, or null if it has no unsaved input. */
export function unsavedIn(root: Element): string | null {
  return questions.get(root)?.() ?? null;
}

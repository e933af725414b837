// Updates the page by comparing the last drawing with the new one. Libraries that morph the live page, such as
// idiomorph, compare the new markup with the page itself. That would undo what the user typed, chose or opened and what
// scripts added (embedded modules, open dialogs, classes), and could turn a button into another one while the user is
// about to click it.
import type { Markup } from '#shared/lib/markup';
import { isSameThing, matchNodes } from './match-nodes';
import { patchField } from './patch-field';

interface Drawing {
  text: string;
  /** The nodes as they were last drawn. The page has copies of them, which users and scripts change. */
  drawn: DocumentFragment;
}

const drawings = new WeakMap<Element, Drawing>();

/** Drawn node → its copy in the page. */
const inPage = new WeakMap<Node, Node>();

/** Node in the page → the drawn node. */
const asDrawn = new WeakMap<Node, Node>();

/**
 * Draws markup into an element that nothing else draws into. Only differences from the last drawing are applied.
 * Everything else stays: typed text, choices, the focus, the caret, scroll positions, open lists, details and dialogs,
 * and whatever scripts have added, removed or marked.
 */
export function redraw(host: Element, markup: Markup): void {
  const text = markup.toString();
  const last = drawings.get(host);
  if (last?.text === text) return;

  const template = document.createElement('template');
  template.innerHTML = text;
  if (last) {
    last.text = text;
    patchChildren(last.drawn, template.content, host);
  } else {
    host.replaceChildren(copyForPage(template.content));
    drawings.set(host, { text, drawn: template.content });
  }
}

/** Resets an attribute that a script has changed to its drawn value. */
export function restoreAttribute(element: Element, name: string): void {
  const drawn = asDrawn.get(element);
  setAttribute(element, name, drawn instanceof Element ? drawn.getAttribute(name) : null);
}

export function erase(host: Element): void {
  drawings.delete(host);
  host.replaceChildren();
}

function copyForPage(drawn: Node): Node {
  const copy = document.importNode(drawn, true);
  remember(drawn, copy);
  return copy;
}

function remember(drawn: Node, copy: Node): void {
  inPage.set(drawn, copy);
  asDrawn.set(copy, drawn);
  let [child, copiedChild] = [drawn.firstChild, copy.firstChild];
  while (child && copiedChild) {
    remember(child, copiedChild);
    [child, copiedChild] = [child.nextSibling, copiedChild.nextSibling];
  }
}

function patch(old: Node, next: Node): void {
  if (old.isEqualNode(next)) return;
  const live = inPage.get(old);
  if (!(old instanceof Element && next instanceof Element && live instanceof Element)) {
    const text = next.nodeValue;
    old.nodeValue = text;
    if (live) live.nodeValue = text;
    return;
  }
  const finishField = patchField(live, old, next);
  patchAttributes(live, old, next);
  patchChildren(old, next, live);
  finishField?.();
}

function patchAttributes(live: Element, old: Element, next: Element): void {
  for (const name of new Set([...old.getAttributeNames(), ...next.getAttributeNames()])) {
    const value = next.getAttribute(name);
    if (old.getAttribute(name) === value) continue;
    if (name === 'class') patchClasses(live, old, next);
    else setAttribute(live, name, value);
    setAttribute(old, name, value);
  }
}

function setAttribute(element: Element, name: string, value: string | null): void {
  if (value === null) element.removeAttribute(name);
  else element.setAttribute(name, value);
}

/** Only touches drawn classes. Scripts add others, for example to tab rows that can scroll. */
function patchClasses(live: Element, old: Element, next: Element): void {
  live.classList.remove(...[...old.classList].filter((name) => !next.classList.contains(name)));
  live.classList.add(...[...next.classList].filter((name) => !old.classList.contains(name)));
}

function patchChildren(old: Node, next: Node, live: Node): void {
  if (patchInPlace(old.firstChild, next.firstChild)) return;
  const [olds, news] = [[...old.childNodes], [...next.childNodes]];
  const matches = matchNodes(olds, news);
  const goingOn = new Set([...matches.values()].map((match) => match.old));

  // Insert before the nodes that scripts have appended, so that those stay last.
  const lastLive = olds.findLast((node) => inPage.get(node)?.parentNode === live);
  let following: Node | null = (lastLive && inPage.get(lastLive)?.nextSibling) ?? null;
  for (const node of olds) {
    if (goingOn.has(node)) continue;
    const gone = inPage.get(node);
    if (gone === following) following = gone?.nextSibling ?? null;
    if (gone?.parentNode === live) live.removeChild(gone);
    old.removeChild(node);
  }

  let followingDrawn: Node | null = null;
  for (const node of news.reverse()) {
    const match = matches.get(node);
    if (match) patch(match.old, node);
    const drawn = match?.old ?? node;
    const standing = match ? inPage.get(drawn) : copyForPage(node);
    if (!match?.stays) {
      old.insertBefore(drawn, followingDrawn);
      if (standing) place(live, standing, following);
    }
    followingDrawn = drawn;
    if (standing?.parentNode === live) following = standing;
  }
}

/** Fast path for when no node was added, removed or moved. Returns false if it doesn't apply. */
function patchInPlace(firstOld: Node | null, firstNext: Node | null): boolean {
  let old = firstOld;
  let next = firstNext;
  for (; old && next && isSameThing(old, next); next = next.nextSibling) old = old.nextSibling;
  if (old || next) return false;

  old = firstOld;
  for (next = firstNext; old && next; next = next.nextSibling) {
    patch(old, next);
    old = old.nextSibling;
  }
  return true;
}

/** `moveBefore` keeps the focus and other state of an element; removing and inserting it loses them. */
function place(parent: Node, node: Node, following: Node | null): void {
  if (node.isConnected && parent instanceof Element && 'moveBefore' in parent) {
    (parent as Element & { moveBefore: Node['insertBefore'] }).moveBefore(node, following);
  } else {
    parent.insertBefore(node, following);
  }
}

// Changes in the page only what differs between the last drawing and the new one. A library that morphs the live page,
// such as idiomorph, can't do that: it compares the new markup with the page itself, so it takes back what the user
// typed, chose or opened and what scripts added (embedded modules, open dialogs, marks), and it turns a button into
// another one while the user is about to press it.
import type { Markup } from '#shared/lib/markup';
import { isSameThing, matchNodes } from './match-nodes';
import { patchField } from './patch-field';

interface Drawing {
  text: string;
  /** What was drawn last. The page's own elements have gone on living since. */
  drawn: DocumentFragment;
}

const drawings = new WeakMap<Element, Drawing>();

/** What became of a drawn node in the page. */
const inPage = new WeakMap<Node, Node>();

/** As what a node of the page was drawn last. */
const asDrawn = new WeakMap<Node, Node>();

/**
 * Draws markup into an element that nothing else draws into. Only what differs from the last drawing is changed in
 * the page. Whatever happened to the rest meanwhile stays: what was typed or chosen, the focus, the caret, scroll
 * positions, open lists, details and dialogs, and all that scripts added, removed or marked.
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

/** Takes back what a script has made of an attribute. */
export function restoreAttribute(element: Element, name: string): void {
  const drawn = asDrawn.get(element);
  setAttribute(element, name, drawn instanceof Element ? drawn.getAttribute(name) : null);
}

/** Empties an element that was drawn into. */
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

/** Scripts mark elements by classes of their own, as a row of tabs that has more to scroll to. */
function patchClasses(live: Element, old: Element, next: Element): void {
  live.classList.remove(...[...old.classList].filter((name) => !next.classList.contains(name)));
  live.classList.add(...[...next.classList].filter((name) => !old.classList.contains(name)));
}

function patchChildren(old: Node, next: Node, live: Node): void {
  if (patchInPlace(old.firstChild, next.firstChild)) return;
  const [olds, news] = [[...old.childNodes], [...next.childNodes]];
  const matches = matchNodes(olds, news);
  const goingOn = new Set([...matches.values()].map((match) => match.old));

  // What scripts appended stays at the end.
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

/** As a rule the same things stand there as before, and some of them say something else. */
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

/** Moving an element as a whole keeps its focus and all else, which taking it out and putting it in again loses. */
function place(parent: Node, node: Node, following: Node | null): void {
  if (node.isConnected && parent instanceof Element && 'moveBefore' in parent) {
    (parent as Element & { moveBefore: Node['insertBefore'] }).moveBefore(node, following);
  } else {
    parent.insertBefore(node, following);
  }
}

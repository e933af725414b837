import { longestRise } from '#shared/lib/lists';

/** Says which existing node is updated to become a new one. */
export interface Match {
  old: Node;
  /** False if the node has to be moved. */
  stays: boolean;
}

/** A node with the values that are compared often. */
interface Candidate {
  node: Node;
  /** Identifies the node among its siblings: its `data-key` or id. */
  key: string | null;
  /** A node can only be updated to one of the same kind. */
  kind: string;
}

type Pair = [old: Candidate, next: Candidate];

/** Above this number of comparisons, nodes are paired in order instead, which is fast but less exact. */
const MOST_COMPARED = 100_000;

/**
 * Finds for each new node the existing node to update. Nodes with a key match wherever they have moved; the others are
 * aligned so that an inserted or removed node leaves its siblings untouched.
 */
export function matchNodes(olds: readonly Node[], news: readonly Node[]): Map<Node, Match> {
  const [before, after] = [olds.map(candidate), news.map(candidate)];
  const places = new Map(before.map((old, place) => [old.key, place]));
  const keyed: { place: number; next: Candidate; nextPlace: number }[] = [];
  after.forEach((next, nextPlace) => {
    const place = next.key === null ? undefined : places.get(next.key);
    if (place === undefined || before[place]?.kind !== next.kind) return;
    places.delete(next.key);
    keyed.push({ place, next, nextPlace });
  });

  const matches = new Map<Node, Match>();
  const add = (pairs: readonly Pair[]) => {
    for (const [old, next] of pairs) matches.set(next.node, { old: old.node, stays: true });
  };
  for (const { place, next } of keyed) {
    const old = before[place];
    if (old) matches.set(next.node, { old: old.node, stays: false });
  }
  let [oldFrom, newFrom] = [0, 0];
  const end = { place: before.length, nextPlace: after.length, next: null };
  for (const { place, next, nextPlace } of [...longestRise(keyed), end]) {
    const isUnkeyed = ({ key }: Candidate) => key === null;
    add(
      alike(
        before.slice(oldFrom, place).filter(isUnkeyed),
        after.slice(newFrom, nextPlace).filter(isUnkeyed),
      ),
    );
    const old = before[place];
    if (old && next) add([[old, next]]);
    [oldFrom, newFrom] = [place + 1, nextPlace + 1];
  }
  return matches;
}

/** Whether the nodes have the same key and kind, so that the old one can be updated in place. */
export function isSameThing(old: Node, next: Node): boolean {
  if (!(old instanceof Element && next instanceof Element)) return old.nodeType === next.nodeType;
  return old.localName === next.localName && keyOf(old) === keyOf(next) && kindOf(old) === kindOf(next);
}

function candidate(node: Node): Candidate {
  if (!(node instanceof Element)) return { node, key: null, kind: String(node.nodeType) };
  return { node, key: keyOf(node), kind: kindOf(node) };
}

function keyOf(element: Element): string | null {
  return element.getAttribute('data-key') || element.id || null;
}

/**
 * Element name, first class (which names the component) and action. Inputs only match the same input, or typed text
 * would end up in another field; buttons only match the same action, or a user about to click would trigger another
 * one.
 */
function kindOf(element: Element): string {
  const classes = element.getAttribute('class') ?? '';
  const action = ['data-action-in', 'data-action'].map((name) => element.getAttribute(name));
  const kind = `${element.localName} ${classes.split(' ', 1)} ${action}`;
  const isField = element instanceof HTMLInputElement || element instanceof HTMLSelectElement;
  return isField ? `${kind} ${element.getAttribute('type')} ${element.name}` : kind;
}

/** Aligns two lists in order, for the highest total likeness. */
function alike(olds: readonly Candidate[], news: readonly Candidate[]): Pair[] {
  const pairs: Pair[] = [];
  let start = 0;
  for (let pair = equalPair(olds[0], news[0]); pair; pair = equalPair(olds[start], news[start])) {
    pairs.push(pair);
    start += 1;
  }
  const [oldRest, newRest] = [olds.slice(start), news.slice(start)];
  const width = newRest.length + 1;
  const cells = (oldRest.length + 1) * width;
  if (cells > MOST_COMPARED) return [...pairs, ...inTurn(oldRest, newRest)];

  /** The highest total likeness of the rest of both lists from this row and column on. */
  const best = new Uint32Array(cells);
  const likenesses = new Uint8Array(cells);
  const at = (list: Uint32Array | Uint8Array, row: number, column: number) => list[row * width + column] ?? 0;
  for (let row = oldRest.length - 1; row >= 0; row -= 1) {
    for (let column = newRest.length - 1; column >= 0; column -= 1) {
      const likeness = likenessOf(oldRest[row], newRest[column]);
      likenesses[row * width + column] = likeness;
      best[row * width + column] = Math.max(
        likeness && likeness + at(best, row + 1, column + 1),
        at(best, row + 1, column),
        at(best, row, column + 1),
      );
    }
  }

  let [row, column] = [0, 0];
  while (row < oldRest.length && column < newRest.length) {
    const [old, next, likeness] = [oldRest[row], newRest[column], at(likenesses, row, column)];
    if (old && next && likeness && at(best, row, column) === likeness + at(best, row + 1, column + 1)) {
      pairs.push([old, next]);
      row += 1;
      column += 1;
    } else if (at(best, row + 1, column) >= at(best, row, column + 1)) {
      row += 1;
    } else {
      column += 1;
    }
  }
  return pairs;
}

function equalPair(old: Candidate | undefined, next: Candidate | undefined): Pair | null {
  return old && next && old.node.isEqualNode(next.node) ? [old, next] : null;
}

function inTurn(olds: readonly Candidate[], news: readonly Candidate[]): Pair[] {
  return olds.flatMap((old, place): Pair[] => {
    const next = news[place];
    return next?.kind === old.kind ? [[old, next]] : [];
  });
}

/** 0 if one can't be updated to the other. */
function likenessOf(old: Candidate | undefined, next: Candidate | undefined): number {
  if (!old || !next || old.kind !== next.kind) return 0;
  if (!(old.node instanceof Element && next.node instanceof Element)) return 1;
  if (old.node.isEqualNode(next.node)) return 9;
  const [oldHead, head] = [old.node.firstElementChild, next.node.firstElementChild];
  return oldHead && head && oldHead.isEqualNode(head) ? 5 : 3;
}

/** Which of the nodes that stand in a place goes on as which of those that are to stand there. */
export interface Match {
  old: Node;
  /** Whether it needn't move, because it follows what it followed before. */
  stays: boolean;
}

/** More comparisons than this take longer than they are worth: then nodes go on in the order in which they come. */
const MOST_COMPARED = 500_000;

/**
 * Finds for each new node the old one that it is a newer state of. What was inserted or removed between the others
 * leaves them as they are, and what has a key (`data-key`, or an id) is recognised wherever it went.
 */
export function matchNodes(olds: readonly Node[], news: readonly Node[]): Map<Node, Match> {
  const matches = new Map<Node, Match>();
  const pair = (old: Node | undefined, next: Node | undefined, stays = true) => {
    if (old && next) matches.set(next, { old, stays });
  };

  let start = 0;
  while (isCertain(olds[start], news[start])) {
    pair(olds[start], news[start]);
    start += 1;
  }
  let [oldEnd, newEnd] = [olds.length, news.length];
  while (oldEnd > start && newEnd > start && isCertain(olds[oldEnd - 1], news[newEnd - 1])) {
    oldEnd -= 1;
    newEnd -= 1;
    pair(olds[oldEnd], news[newEnd]);
  }

  const [oldRest, newRest] = [olds.slice(start, oldEnd), news.slice(start, newEnd)];
  for (const [old, next] of bestOrder(oldRest, newRest)) pair(old, next);

  const placed = new Set([...matches.values()].map(({ old }) => old));
  const movable = new Map(oldRest.filter((node) => !placed.has(node)).map((node) => [keyOf(node), node]));
  for (const next of newRest) {
    const key = matches.has(next) ? null : keyOf(next);
    if (!key || likeness(movable.get(key), next) === 0) continue;
    pair(movable.get(key), next, false);
    movable.delete(key);
  }
  return matches;
}

function isCertain(old: Node | undefined, next: Node | undefined): boolean {
  if (!old || !next) return false;
  const key = keyOf(next);
  return key ? keyOf(old) === key && likeness(old, next) > 0 : old.isEqualNode(next);
}

/** The pairs that are most alike as a whole without any crossing another. */
function bestOrder(olds: readonly Node[], news: readonly Node[]): [Node, Node][] {
  if (olds.length * news.length > MOST_COMPARED) return inTurn(olds, news);
  const width = news.length + 1;
  const sums = new Uint32Array((olds.length + 1) * width);
  const likenesses = new Uint8Array(sums.length);
  const at = (list: Uint8Array | Uint32Array, row: number, column: number) => list[row * width + column] ?? 0;
  for (let row = olds.length - 1; row >= 0; row -= 1) {
    for (let column = news.length - 1; column >= 0; column -= 1) {
      const alike = likeness(olds[row], news[column]);
      likenesses[row * width + column] = alike;
      sums[row * width + column] = Math.max(
        alike && alike + at(sums, row + 1, column + 1),
        at(sums, row + 1, column),
        at(sums, row, column + 1),
      );
    }
  }

  const pairs: [Node, Node][] = [];
  let [row, column] = [0, 0];
  while (row < olds.length && column < news.length) {
    const [old, next] = [olds[row], news[column]];
    const alike = at(likenesses, row, column);
    if (old && next && alike && at(sums, row, column) === alike + at(sums, row + 1, column + 1)) {
      pairs.push([old, next]);
      row += 1;
      column += 1;
    } else if (at(sums, row + 1, column) >= at(sums, row, column + 1)) {
      row += 1;
    } else {
      column += 1;
    }
  }
  return pairs;
}

function inTurn(olds: readonly Node[], news: readonly Node[]): [Node, Node][] {
  const pairs: [Node, Node][] = [];
  let next = 0;
  for (const old of olds) {
    const found = news.findIndex((candidate, index) => index >= next && likeness(old, candidate) > 0);
    const match = news[found];
    if (!match || found > next + 50) continue;
    pairs.push([old, match]);
    next = found + 1;
  }
  return pairs;
}

/** 0 for nodes of which one can't become the other. */
function likeness(old: Node | undefined, next: Node | undefined): number {
  if (!old || !next || old.nodeType !== next.nodeType) return 0;
  if (!(old instanceof Element && next instanceof Element)) return 1;
  if (old.nodeName !== next.nodeName || keyOf(old) !== keyOf(next) || kindOf(old) !== kindOf(next)) return 0;
  if (old.isEqualNode(next)) return 9;
  const [oldHead, head] = [old.firstElementChild, next.firstElementChild];
  return oldHead && head && oldHead.isEqualNode(head) ? 5 : 3;
}

function keyOf(node: Node): string | null {
  return node instanceof Element ? node.getAttribute('data-key') || node.id || null : null;
}

/** A field goes on only as the same field, or it would take what was entered along; the first class names the piece. */
function kindOf(element: Element): string {
  return `${element.classList[0]} ${element.getAttribute('name')} ${element.getAttribute('type')}`;
}

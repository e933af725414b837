import { numberOr } from './numbers';

export const TILES_PER_ROW = 4;

/** Spreads groups of tiles over two columns of about equal height. Each group has a heading that is one row high. */
export function balanceColumns<G extends { count: number }>(
  groups: readonly G[],
  { tilesPerRow = TILES_PER_ROW }: { tilesPerRow?: number } = {},
): [left: G[], right: G[]] {
  const rowLength = Math.max(1, Math.floor(numberOr(tilesPerRow, 1)));
  const left: G[] = [];
  const right: G[] = [];
  let leftLead = 0;
  for (const group of groups) {
    const height = 1 + Math.ceil(Math.max(0, group.count) / rowLength);
    const goesLeft = leftLead <= 0;
    (goesLeft ? left : right).push(group);
    leftLead += goesLeft ? height : -height;
  }
  return [left, right];
}

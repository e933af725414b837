import type { CardSet } from './card-sets';

/** How many sets can be added at once: each chosen code travels with every search. */
export const SET_SELECTION_MAX = 200;

/** The codes of the chosen sets; an empty selection means all sets. */
export type SetSelection = readonly string[];

export function toggleInList<T>(list: readonly T[], value: T): T[] {
  return list.includes(value) ? list.filter((other) => other !== value) : [...list, value];
}

export function addSetCodes(selection: SetSelection, sets: readonly CardSet[]): string[] {
  return [...new Set([...selection, ...sets.map((set) => set.code)])].slice(0, SET_SELECTION_MAX);
}

export function removeSetCodes(selection: SetSelection, sets: readonly CardSet[]): string[] {
  const removed = new Set(sets.map((set) => set.code));
  return selection.filter((code) => !removed.has(code));
}

export function setSelectionState(
  selection: SetSelection,
  sets: readonly CardSet[],
): 'none' | 'some' | 'all' {
  const selected = new Set(selection);
  const count = sets.filter((set) => selected.has(set.code)).length;
  if (count === 0) return 'none';
  return count === sets.length ? 'all' : 'some';
}

export function toggleSetGroup(selection: SetSelection, sets: readonly CardSet[]): string[] {
  return setSelectionState(selection, sets) === 'all'
    ? removeSetCodes(selection, sets)
    : addSetCodes(selection, sets);
}

export function setSelectionLabel(selection: SetSelection, allSets: readonly CardSet[]): string {
  const [first] = selection;
  if (first === undefined || setSelectionState(selection, allSets) === 'all') return 'All sets';
  if (selection.length === 1) return allSets.find((set) => set.code === first)?.name || first;
  if (selection.length >= SET_SELECTION_MAX && allSets.length > SET_SELECTION_MAX) {
    return `${SET_SELECTION_MAX} of ${allSets.length} sets (max)`;
  }
  return `${selection.length} sets`;
}

/*
 * Changes and describes the selection of card sets in a search. The functions return new lists and
 * work on set codes, so they need no lookup of the sets themselves except for a label. Toggling a
 * group first asks for its state and then adds or removes the whole group.
 */
import { differenceLists, unionLists } from '#shared/lib/lists';
import type { CardSet } from './card-sets';

/** The codes of all selected sets are part of every search request, so limit their number. */
export const SET_SELECTION_MAX = 200;

/** The codes of the chosen sets; an empty selection means all sets. */
export type SetSelection = readonly string[];

function codesOf(sets: readonly CardSet[]): string[] {
  return sets.map((set) => set.code);
}

export function addSetCodes(selection: SetSelection, sets: readonly CardSet[]): string[] {
  // The union puts the existing selection first, so the cut at the limit drops newly added codes
  // and not earlier ones.
  return unionLists(selection, codesOf(sets)).slice(0, SET_SELECTION_MAX);
}

export function removeSetCodes(selection: SetSelection, sets: readonly CardSet[]): string[] {
  return differenceLists(selection, codesOf(sets));
}

export function setSelectionState(
  selection: SetSelection,
  sets: readonly CardSet[],
): 'none' | 'some' | 'all' {
  const missing = differenceLists(codesOf(sets), selection).length;
  // Must come before the test for 0: an empty group has 0 missing sets of 0, and would otherwise
  // count as "all".
  if (missing === sets.length) return 'none';
  return missing === 0 ? 'all' : 'some';
}

export function toggleSetGroup(selection: SetSelection, sets: readonly CardSet[]): string[] {
  // A group that is partly selected is completed, not cleared.
  return setSelectionState(selection, sets) === 'all'
    ? removeSetCodes(selection, sets)
    : addSetCodes(selection, sets);
}

export function setSelectionLabel(selection: SetSelection, allSets: readonly CardSet[]): string {
  const [first] = selection;
  if (first === undefined || setSelectionState(selection, allSets) === 'all') return 'All sets';
  // Uses || and not ??, because the name of a set may be an empty string.
  if (selection.length === 1) return allSets.find((set) => set.code === first)?.name || first;
  if (selection.length >= SET_SELECTION_MAX && allSets.length > SET_SELECTION_MAX) {
    return `${SET_SELECTION_MAX} of ${allSets.length} sets (max)`;
  }
  return `${selection.length} sets`;
}

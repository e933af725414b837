/*
 * Feeds the filter toolbar with two lists of values and one number range, and keeps what it
 * reports back. The facets are rebuilt on each render from the two states, so the toolbar shows
 * the choice just made.
 */
import { useState } from 'react';
import type { FilterFacet, NumberRange } from '../../core/kit/filters/filter-facet';
import { FilterToolbar } from '../../core/kit/filters/filter-toolbar';

const COLOURS = ['Amber', 'Amethyst', 'Emerald', 'Ruby', 'Sapphire', 'Steel'];
/**
 * Shared by the first render and by clearing, with null standing for an end that is not set.
 */
const NO_RANGE = { min: null, max: null };

export function Filters() {
  // Keyed by filter id. An id without an entry, such as owned at the start, falls back to an empty
  // list below.
  const [selected, setSelected] = useState<Readonly<Record<string, string[]>>>({ ink: ['Ruby'] });
  const [cost, setCost] = useState<NumberRange>(NO_RANGE);
  // The ink counts are the list positions, so Amber gets 0 and Steel gets 5.
  const filters: FilterFacet[] = [
    {
      spec: {
        id: 'ink',
        label: 'Ink',
        kind: 'enum',
        values: COLOURS.map((value, count) => ({ value, count })),
      },
      state: { selected: selected.ink ?? [] },
    },
    {
      spec: {
        id: 'owned',
        label: 'Collection',
        kind: 'enum',
        single: true,
        values: [{ value: 'Owned' }, { value: 'Missing' }],
      },
      state: { selected: selected.owned ?? [] },
    },
    { spec: { id: 'cost', label: 'Cost', kind: 'range', min: 0, max: 10 }, state: cost },
  ];
  return (
    <FilterToolbar
      searchSlot={<input type="search" placeholder="Search cards…" aria-label="Search cards" />}
      filters={filters}
      onEnumChange={(id, values) => setSelected({ ...selected, [id]: values })}
      onRangeChange={(_, range) => setCost(range)}
      showClear
      onClear={() => {
        // Clears the preset Ruby too, so this is an empty choice and not a return to the first
        // one.
        setSelected({});
        setCost(NO_RANGE);
      }}
    />
  );
}

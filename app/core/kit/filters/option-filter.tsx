/*
 * Shows a filter whose options can be searched and chosen, as radio buttons if `spec.single` is
 * set and as check boxes otherwise. The search text is local and narrows the list; the selection
 * belongs to the screen. Each choice reports the complete new selection through `onEnumChange`, so
 * chosen options that the search hides are kept.
 */
import { useId, useState } from 'react';
import { differenceLists, unionLists } from '#shared/lib/lists';
import { filterOptionsByQuery } from '#shared/lib/search';
import type { FacetChanges, OptionFacet } from './filter-facet';
import { FilterPopover, type OpenState } from './filter-popover';
import { ManyOptions, OneOption } from './options';

/** These buttons only affect the options that match the search. */
const FOR_ALL = [
  { role: 'select-all', label: 'Select all', change: unionLists<string> },
  { role: 'deselect-all', label: 'Deselect all', change: differenceLists<string> },
];

type OptionFilterProps = OptionFacet & OpenState & Pick<FacetChanges, 'onEnumChange'>;

/**
 * The count covers only what is in `selected`. If that is empty, `spec.otherwise` appears as
 * checked in a single choice, but the button shows no number.
 */
export function OptionFilter({ spec, state: { selected }, onEnumChange, ...openState }: OptionFilterProps) {
  const uid = useId();
  // Kept here and not inside the panel, which is removed on closing. The search is therefore still
  // there when the filter opens again.
  const [query, setQuery] = useState('');
  const options = filterOptionsByQuery(spec.values, query);
  // With Red selected and the search "dr", these are Draw and Adrift: "Select all" adds them to
  // Red, and "Deselect all" removes just them.
  const values = options.map(({ value }) => value);
  const choose = (next: string[]) => onEnumChange(spec.id, next);
  return (
    <FilterPopover
      uid={uid}
      spec={spec}
      count={selected.length}
      firstControl={spec.kind === 'enum' ? '.fb-option input:not([tabindex="-1"])' : undefined}
      {...openState}
    >
      <input
        type="text"
        className="fb-search"
        data-role="search"
        placeholder={`Search ${spec.label}`}
        aria-label={`Search ${spec.label}`}
        value={query}
        onChange={({ target }) => setQuery(target.value)}
      />
      {spec.single ? (
        <OneOption
          uid={uid}
          options={options}
          selected={selected[0] ?? spec.otherwise}
          onChoose={(value) => choose([value])}
        />
      ) : (
        <>
          <div className="fb-bulk">
            {FOR_ALL.map(({ role, label, change }) => (
              <button
                key={role}
                type="button"
                className={`qlmr-btn qlmr-btn--sm fb-${role}`}
                data-role={role}
                onClick={() => choose(change(selected, values))}
              >
                {label}
              </button>
            ))}
          </div>
          <ManyOptions options={options} selected={selected} onChoose={choose} />
        </>
      )}
    </FilterPopover>
  );
}

/*
 * Lets the player narrow the cards to some sets, with a button that opens a searchable, sortable
 * list of checkboxes. The selection belongs to the parent: it comes in as a list of set codes, and
 * a change hands a whole new list to `onChange`. The outer component keeps only whether the panel
 * is open and what was searched. The inner one derives its groups and the state of "Select All"
 * from these values on every render.
 */
import { useId, useRef, useState } from 'react';
import type { TcgSet } from '#shared/api/cards';
import { CARD_SET_SORTS, type CardSetSort, groupCardSets } from '#shared/cards/card-sets';
import { setSelectionLabel, setSelectionState, toggleSetGroup } from '#shared/cards/set-selection';
import { toggleInList } from '#shared/lib/lists';
import { FilterPanel } from '../../../core/kit/filters/filter-popover';
import './card-set-picker.css';

/**
 * An empty `selectedSets` stands for no restriction and is shown as "All sets", not as nothing
 * selected.
 */
interface CardSetPickerProps {
  sets: readonly TcgSet[];
  selectedSets: readonly string[];
  onChange: (codes: string[]) => void;
}

export function CardSetPicker({ sets, selectedSets, onChange }: CardSetPickerProps) {
  const uid = useId();
  const picker = useRef<HTMLDivElement>(null);
  const trigger = useRef<HTMLButtonElement>(null);
  const [isOpen, setOpen] = useState(false);
  // Kept here and not in `SetChoice`, which is unmounted when the panel closes. The query and the
  // sort order are therefore still there when it is opened again.
  const [search, setSearch] = useState<SetSearch>({ query: '', sort: 'newest' });
  // There is nothing to choose with a single set. This return must stay below the hooks, since
  // React needs the same hooks in the same order on every render.
  if (sets.length <= 1) return null;
  return (
    <div ref={picker}>
      <button
        ref={trigger}
        type="button"
        className="qlmr-btn qlmr-btn--opens qlmr-setpicker__trigger"
        data-accent={selectedSets.length > 0 ? 'cyan' : undefined}
        aria-haspopup="dialog"
        aria-expanded={isOpen}
        onClick={() => setOpen(!isOpen)}
      >
        <span>Set: {setSelectionLabel(selectedSets, sets)}</span>
      </button>
      {isOpen && (
        <FilterPanel
          uid={uid}
          filter={picker}
          trigger={trigger}
          label="Choose sets"
          onClose={() => setOpen(false)}
        >
          <SetChoice {...{ sets, selectedSets, onChange, search }} onSearch={setSearch} />
        </FilterPanel>
      )}
    </div>
  );
}

interface SetSearch {
  query: string;
  sort: CardSetSort;
}

interface SetChoiceProps extends CardSetPickerProps {
  search: SetSearch;
  onSearch: (search: SetSearch) => void;
}

function SetChoice({ sets, selectedSets, onChange, search, onSearch }: SetChoiceProps) {
  const groups = groupCardSets(sets, search);
  // Just the sets that match the search. "Select All" works on these, so with a query for one
  // series it toggles that series and not the whole catalog.
  const listed = groups.flatMap((group) => group.sets);
  const state = setSelectionState(selectedSets, listed);
  return (
    <div className="qlmr-setpicker">
      <div className="qlmr-setpicker__head">
        <input
          type="search"
          placeholder="Search sets by name or code..."
          aria-label="Search sets"
          value={search.query}
          onChange={({ target }) => onSearch({ ...search, query: target.value })}
        />
        <select
          aria-label="Sort sets"
          value={search.sort}
          onChange={({ target }) => {
            // The value of a select is a plain string. Looking it up in the list yields a properly
            // typed id without a cast, and an unknown value is ignored.
            const chosen = CARD_SET_SORTS.find(({ id }) => id === target.value);
            if (chosen) onSearch({ ...search, sort: chosen.id });
          }}
        >
          {CARD_SET_SORTS.map(({ id, label }) => (
            <option key={id} value={id}>
              {label}
            </option>
          ))}
        </select>
      </div>
      {listed.length === 0 ? (
        <p className="fb-none">No sets match.</p>
      ) : (
        <div className="qlmr-setpicker__list">
          <label className="qlmr-check">
            <input
              ref={(box) => {
                // `indeterminate` exists only as a DOM property, so it can't be set as an
                // attribute in JSX. This inline ref is a new function on each render, so React
                // calls it again each time and the box follows `state`. The check is for the call
                // with null when the old ref is detached.
                if (box) box.indeterminate = state === 'some';
              }}
              type="checkbox"
              checked={state === 'all'}
              onChange={() => onChange(toggleSetGroup(selectedSets, listed))}
            />
            (Select All)
          </label>
          {groups.map((group) => (
            <fieldset key={group.key}>
              {group.label && <legend>{group.label}</legend>}
              {group.sets.map(({ code, name, count }) => (
                <label key={code} className="qlmr-check">
                  <input
                    type="checkbox"
                    checked={selectedSets.includes(code)}
                    onChange={() => onChange(toggleInList(selectedSets, code))}
                  />
                  <span className="qlmr-setpicker__name">{name}</span>
                  <span className="qlmr-setpicker__code">{code}</span>
                  <span className="fb-option__count">{count}</span>
                </label>
              ))}
            </fieldset>
          ))}
        </div>
      )}
      <output className="qlmr-setpicker__foot" aria-live="polite">
        {selectedSets.length > 0 ? `${selectedSets.length} selected` : 'All sets'}
      </output>
    </div>
  );
}

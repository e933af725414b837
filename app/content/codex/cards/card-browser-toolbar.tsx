/*
 * Connects the controls above the card list to the card browser store. Each control shows a value
 * from the store and hands changes to a store action, which updates the state and starts a search
 * if one is needed. The sort options and filters are derived from the loaded facets, so they can
 * change with the chosen sets.
 */
import { SearchField } from '../../../core/kit/fields/search-field';
import { FilterToolbar } from '../../../core/kit/filters/filter-toolbar';
import { Panel } from '../../../core/kit/layout/panel';
import { isFiltered, useCardBrowserStore } from './card-browser-store';
import { cardSortOptions, facetFilterSpecs } from './card-filters';
import { CardSetPicker } from './card-set-picker';
import './card-browser-toolbar.css';

/** Search, sets, sorting and filters of the card browser. */
export function CardBrowserToolbar() {
  // Without a selector, the component renders after every change of the store. This keeps
  // `showClear` current, which reads the state through `getState()` and doesn't subscribe by
  // itself.
  const { sets, selectedSets, facets, enumSelection, rangeSelection, searchText, sort, ...store } =
    useCardBrowserStore();
  return (
    <Panel accent="library" contentClassName="qlmr-cardtools">
      <CardSetPicker sets={sets} selectedSets={selectedSets} onChange={store.selectSets} />
      <FilterToolbar
        searchSlot={
          <SearchField
            name="q"
            label="Search cards"
            placeholder="Search cards..."
            value={searchText}
            onChange={store.search}
          />
        }
        sortSlot={
          <select aria-label="Sort cards" value={sort} onChange={({ target }) => store.sortBy(target.value)}>
            <option value="">Default order</option>
            {cardSortOptions(facets).map(({ value, label }) => (
              <option key={value} value={value}>
                {label}
              </option>
            ))}
          </select>
        }
        filters={facetFilterSpecs(facets, enumSelection, rangeSelection)}
        onEnumChange={store.selectValues}
        onRangeChange={store.selectRange}
        showClear={isFiltered(useCardBrowserStore.getState())}
        onClear={store.clearFilters}
        clearLabel="Clear filters"
      />
    </Panel>
  );
}

import { type ReactNode, useState } from 'react';
import { flushSync } from 'react-dom';
import { hasContent } from '../has-content';
import { FilterButton } from './filter-button';
import type { FacetChanges, FilterFacet } from './filter-facet';
import './filter-toolbar.css';

interface FilterToolbarProps extends FacetChanges {
  searchSlot?: ReactNode;
  sortSlot?: ReactNode;
  trailingSlot?: ReactNode;
  filters: readonly FilterFacet[];
  showClear?: boolean;
  onClear?: () => void;
  clearLabel?: string;
}

/**
 * Search, sorting and filters of a list. The screen holds the chosen values; the toolbar only knows which filter is
 * open.
 */
export function FilterToolbar({
  searchSlot,
  sortSlot,
  trailingSlot,
  filters,
  showClear = false,
  onClear,
  clearLabel = 'Clear',
  ...changes
}: FilterToolbarProps) {
  const [openId, setOpenId] = useState<string | null>(null);

  const clear = () => {
    // Closing a filter reports a range that is still being typed. That must happen before `onClear`, or the range would
    // be set again afterwards.
    flushSync(() => setOpenId(null));
    onClear?.();
  };

  return (
    <div className="fb-bar" data-role="bar">
      <div className="fb-bar-search" data-role="bar-search">
        {searchSlot}
      </div>
      <div className="fb-bar-sort" data-role="bar-sort">
        {sortSlot}
      </div>
      <div className="fb-bar-filters" data-role="bar-filters">
        {filters.map((facet) => (
          <FilterButton
            key={facet.spec.id}
            {...facet}
            {...changes}
            isOpen={openId === facet.spec.id}
            onOpenChange={(open) => setOpenId(open ? facet.spec.id : null)}
          />
        ))}
      </div>
      {showClear && (
        <button
          type="button"
          className="qlmr-btn qlmr-btn--ghost fb-bar-clear"
          data-role="bar-clear"
          onClick={clear}
        >
          {clearLabel}
        </button>
      )}
      {hasContent(trailingSlot) && (
        <div className="fb-bar-trailing" data-role="bar-trailing">
          {trailingSlot}
        </div>
      )}
    </div>
  );
}
